using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// A burst where something was picked up. What coins are worth stands beside the vehicle, in one sum. The burst of a stunt stays behind the mascot, who
/// is never covered.
/// </summary>
[Order(TouchLook.k_order + 50)]      // when the camera has taken its place
public sealed class PickupFX : PoolItem
{
    private const float k_duration = 1, k_behind = 1.5f;

    private double m_startTime;

    internal ParticleSystem Burst { get; set; } = null!;

    public void SetCoinData(string truckType)
    {
        if (Game.SetLibrary.GetTruck(truckType)?.CoinColours is not { } colours) return;
        Burst.Heart = Color.Blend(colours.Ring, Color.White, 0.6f);
        Burst.StartColor = Burst.EndColor = colours.Ring;
    }

    protected override void OnEnabled()
    {
        m_startTime = Time.Now;
        if (Type == PoolType.StuntFX) StayBehindMascot();
        Burst.Clear();
        Burst.Play();
    }

    protected override void OnFrame()
    {
        if (Time.Now - m_startTime > k_duration) Return();
    }

    protected override void OnAfterFrame()
    {
        if (Type == PoolType.StuntFX) StayBehindMascot();
    }

    private void StayBehindMascot()
    {
        if (Level.PlayerTruck?.TruckController is not { } truck || Camera.Main is not { } camera) return;
        var mascot = truck.PlaceOfMascot ?? truck.SeenBody.Position;
        Owner.Position = mascot + Vector3.Normalize(mascot - camera.Owner.Position) * k_behind;
    }
}
