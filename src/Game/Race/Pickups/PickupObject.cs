using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Something on the track that the player's vehicle picks up by touching it, once in a run. It sways, or it would be overlooked, but never so far that
/// only its edge is seen.
/// </summary>
public abstract class PickupObject : Component
{
    private const float k_swaySeconds = 1.6f, k_swayPerUnit = 0.15f, k_sway = 0.6f;     // to either side, in radians

    // The race's instruments: what comes near them shrinks, and is gone before it would slide behind them. In shares of the picture from above.
    private const float k_gone = 0.11f, k_whole = 0.19f;

    private const float k_leaving = 0.12f;       // seconds

    private float m_presence = 1;

    /// <summary>What it stands for on the track; none while it waits for its place.</summary>
    internal LevelSection.Pickup? Record { get; private set; }

    /// <summary>What the player sees of it.</summary>
    internal SceneObject Visible { get; set; } = null!;

    /// <summary>How large its model is shown.</summary>
    private protected abstract float Size { get; }

    internal virtual bool IsHeard => false;

    /// <summary>Shrinks away, so that it doesn't hang between vehicle and viewer, and comes back when the driver does.</summary>
    internal bool IsMissed { get; set; }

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

    protected override void OnFrame()
    {
        if (!World.Screen.HasWindow || !Visible.IsSwitchedOn || Camera.Main is not { } camera) return;
        var way = Owner.Position - camera.Owner.Position;
        Visible.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(way.X, way.Z) + Sway);
        float height = camera.ToScreen(Owner.Position).Y / World.Screen.Size.Y;
        m_presence = Math.Clamp(m_presence + (IsMissed ? -1 : 1) * Time.Delta / k_leaving, 0, 1);
        Visible.LocalScale = new Vector3(Size * m_presence * Ease.CubicOut(Math.Clamp((height - k_gone) / (k_whole - k_gone), 0, 1)));
    }

    // Each a little later than the one before it, so a row of coins is a wave.
    private float Sway => k_sway * (float)Math.Sin(Math.Tau * (Time.Now / k_swaySeconds - Owner.Position.X * k_swayPerUnit));
}
