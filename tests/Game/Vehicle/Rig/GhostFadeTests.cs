using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class GhostFadeTests
{
    [Fact]
    public void A_ghost_is_gone_when_half_of_it_has_left_the_picture_and_comes_back()
    {
        const float Lane = 3.9f;
        using var game = HeadlessGame.Open();
        var player = game.AddVehicle(20);
        var ghost = game.AddVehicle(20, TruckController.k_opponentName);
        foreach (var truck in (TruckController[])[player, ghost]) truck.RigidBodyNear.Motion = truck.RigidBodyFar.Motion = BodyMotion.Kinematic;
        GhostLook.Apply(ghost.Owner);
        game.Run(1);
        var body = ghost.SeenBody.FindBelow<ModelView>()!;
        foreach (var (ahead, alpha) in ((float, float)[])[(6, GhostLook.Color.A), (-12, 0), (6, GhostLook.Color.A), (180, 0)])
        {
            ghost.Owner.Position = new Vector3(ahead, 0, Lane);
            game.Run(0.2);
            Assert.Equal(alpha, body.Tint.A, 0.001f);
        }
    }
}
