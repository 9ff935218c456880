using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Something on the track that the player's vehicle picks up by touching it, once in a run. It turns, or it would be overlooked.
/// </summary>
public abstract class PickupObject : Component
{
    private const float k_turnSeconds = 1.6f, k_turnPerUnit = 0.15f;

    /// <summary>What it stands for on the track; none while it waits for its place.</summary>
    internal LevelSection.Pickup? Record { get; private set; }

    /// <summary>What the player sees of it.</summary>
    internal SceneObject Visible { get; set; } = null!;

    internal virtual bool IsHeard => false;

    // The vehicle may still roll behind the results, which have counted everything.
    private static bool IsRunOver => Level.PlayerTruck?.TruckController is { HasFinished: true };

    internal virtual void Lay(LevelSection.Pickup record, Vector3 place)
    {
        Record = record;
        Owner.SetActive(false);
        Owner.Position = place;
        Visible.SetActive(true);
        Owner.SetActive(true);
    }

    internal void PutAway()
    {
        Record = null;
        Owner.SetActive(false);
    }

    protected abstract void Collect();

    protected override void OnTrigger(in Overlap overlap)
    {
        if (Record is not { m_collected: false } || overlap.Other.Owner.Tag != Tags.k_truckCollider || IsRunOver) return;
        Record.m_collected = true;
        Visible.SetActive(false);
        Collect();
    }

    // Each a little later than the one before it, so a row of coins is a wave.
    protected override void OnFrame()
    {
        if (!World.Screen.HasWindow || !Visible.IsSwitchedOn) return;
        float turns = (float)(Time.Now / k_turnSeconds) - Owner.Position.X * k_turnPerUnit;
        Visible.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, (turns - MathF.Floor(turns)) * MathF.Tau);
    }
}
