using System.Collections;
using Engine;

namespace BobbleRally;

// The winner stands in the picture, and so does the wreck.
public sealed partial class UIEndOfRunScreen
{
    private const int k_shots = 3;
    private const float k_firstShot = 0.2f, k_shotGap = 0.8f;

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
            Confetti.ShootBeside(World, truck.m_artShell!.Position);
            yield return Wait.RealSeconds(k_shotGap);
        }
    }
}
