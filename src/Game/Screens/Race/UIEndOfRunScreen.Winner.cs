using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally;

// The winner stands in the picture, and so does the wreck.
public sealed partial class UIEndOfRunScreen
{
    private const int k_shots = 3;
    private const float k_firstShot = 0.2f, k_shotGap = 0.8f;

    // Seen from the vehicle. Paper never comes before the mascot's face.
    private static readonly Vector3 s_cannon = new(2.6f, 0.2f, 3), s_aim = new(1.2f, 6, 4.4f);

    private float FreeShare => 1 - EndOfRunLayout.Covered / Owner.Require<Box>().Size.X;

    private void LookAtVehicle()
    {
        if (Game.Player.Truck?.TruckController is not { } truck || !truck.IsAlive()) return;
        Game.GameCamera?.Owner.Get<ResultsView>()?.Enter(truck, isWinner: m_causeOfDeath == CauseOfDeath.None, () => FreeShare);
    }

    private IEnumerator Cheer()
    {
        yield return Wait.RealSeconds(k_firstShot);
        for (int shot = 0; shot < k_shots; shot++)
        {
            if (Game.Player.Truck?.TruckController is not { } truck || !truck.IsAlive()) yield break;
            var vehicle = truck.m_artShell!.Position;
            foreach (float side in (ReadOnlySpan<float>)[-1, 1])
                Confetti.Shoot(World, Pose.Looking(vehicle + s_cannon with { X = side * s_cannon.X }, vehicle + s_aim with { X = side * s_aim.X }));
            yield return Wait.RealSeconds(k_shotGap);
        }
    }
}
