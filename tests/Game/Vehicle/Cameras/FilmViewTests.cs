/*
 * Puts two vehicles at a fixed distance, lets the film camera settle for four seconds, and checks
 * where both appear on the screen.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class FilmViewTests
{
    /// <summary>Whichever vehicle leads, and however far it is ahead.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(7)]
    [InlineData(-30)]
    [InlineData(90)]
    public void Both_vehicles_of_a_film_are_in_the_picture(float lead)
    {
        using var game = HeadlessGame.Open();
        TruckController player = game.AddVehicle(100), rival = game.AddVehicle(100 + lead, TruckController.k_opponentName);
        // Kinematic bodies stay where they were put, so the lead is still the given one when the
        // picture is checked; at -30 the rival stands at 70, behind the player.
        foreach (var truck in (TruckController[])[player, rival]) truck.RigidBodyNear.Motion = truck.RigidBodyFar.Motion = BodyMotion.Kinematic;
        game.Find<FilmView>().m_isOn = true;
        game.Run(4);
        var camera = game.Find<FilmView>().Owner.Require<Camera>();
        var size = game.World.Screen.Size;
        foreach (var truck in (TruckController[])[player, rival])
        {
            var seen = camera.ToScreen(truck.m_artShell!.Position);
            Assert.InRange(seen.X, 0.05f * size.X, 0.95f * size.X);
            Assert.InRange(seen.Y, 0.3f * size.Y, 0.9f * size.Y);
        }
    }
}
