using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>Shows the player's vehicle beside the results of a race: as the winner with confetti, or as a wreck.</summary>
internal static class ResultsPicture
{
    private const int k_shots = 3;
    private const float k_firstShot = 0.2f, k_shotGap = 0.8f;       // seconds

    /// <param name="covered">The width that the results cover at the right of the screen.</param>
    public static void Show(ScreenBase results, bool isWinner, float covered)
    {
        if (Game.Player.Truck?.TruckController is not { } truck || !truck.IsAlive()) return;
        Game.GameCamera?.Owner.Get<ResultsView>()?.Enter(truck, isWinner, results.IsBack, () => 1 - covered / results.Owner.Require<Box>().Size.X);
    }

    public static IEnumerator Cheer()
    {
        yield return Wait.RealSeconds(k_firstShot);
        for (int shot = 0; shot < k_shots; shot++)
        {
            if (Game.Player.Truck?.TruckController is not { } truck || !truck.IsAlive()) yield break;
            Confetti.ShootBeside(truck.World, truck.m_artShell!.Position);
            yield return Wait.RealSeconds(k_shotGap);
        }
    }
}
