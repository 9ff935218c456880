/*
 * Pushes the mascot's body sideways in each physics step, while TouchLook names a living truck.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Keeps the mascot of the player's vehicle bobbing while nobody drives.</summary>
public sealed class Breeze : Component
{
    // Two waves that never meet at the same point again.
    private const float k_force = 13, k_wave = 1.9f, k_gust = 5.3f;

    private TruckController? m_truck;
    private Body? m_mascot;

    protected override void OnPhysicsStep(float seconds)
    {
        if (World.Find<TouchLook>()?.m_truckControllerPlayer is not { } truck || !truck.IsAlive()) return;
        if (truck != m_truck)
        {
            // The search runs once for each truck; if it finds no mascot, nothing is pushed until
            // the truck changes.
            m_truck = truck;
            m_mascot = FindMascot(truck);
        }
        // Times the mass, so a heavy mascot sways like a light one. The waves add up to 26 at
        // most.
        if (m_mascot.IsAlive()) m_mascot.AddForce(new Vector2(k_force * m_mascot.Mass * (Wave(k_wave) + Wave(k_gust)), 0));
    }

    private static Body? FindMascot(TruckController truck)
    {
        foreach (var section in truck.Owner.FindAllBelow<AntennaSection>())
            if (section.Owner.Child("Mascot") != null) return section.Owner.Get<Body>();
        return null;
    }

    private float Wave(float seconds) => MathF.Sin((float)(Time.Now / seconds % 1) * MathF.Tau);
}
