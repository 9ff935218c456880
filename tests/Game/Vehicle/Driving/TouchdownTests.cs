using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class TouchdownTests
{
    [Theory]
    [InlineData("Vossik")]
    [InlineData("Tank")]        // its last wheels hang above the ground
    public void Dust_streams_behind_a_good_landing_and_ends_with_the_run(string vehicle)
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle(vehicle: vehicle);
        truck.EnvironmentType = "Forest";
        game.Run(0.5);
        var band = game.World.FindObject("Band")!.Require<Trail>();
        float worth = 0;
        truck.TouchedDown += value => worth = value;
        truck.Drop(5, ground: 5);
        foreach (var body in truck.AllRigidbodies) body.Velocity = new Vector2(12, 0);
        game.RunUntil(() => worth != 0);
        Assert.InRange(worth, 0.3f, 1);
        game.RunUntil(() => band.IsEmitting);

        truck.ResetPosition(5, truck.m_spawnHeight, isReplay: false);
        for (int frame = 0; frame < 20; frame++)
        {
            game.World.Frame();
            Assert.False(band.IsEmitting);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]      // the body strikes something first, as when the vehicle lands on its roof and tips over
    public void Only_a_vehicle_that_comes_down_on_its_wheels_first_wins_speed(bool isOnBodyFirst)
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        float? worth = null;
        truck.TouchedDown += value => worth = value;
        truck.Drop(5, ground: 8);
        game.Run(0.3);
        if (isOnBodyFirst)
        {
            var anvil = game.World.Create("Anvil", thing => thing.Add<BoxCollider>().Size = new(0.2f, 0.2f), localPose: truck.TransformNear!.Pose);
            game.World.Frame();
            anvil.Destroy();
        }
        foreach (var body in truck.AllRigidbodies)
        {
            body.Velocity = new Vector2(12, 0);
            body.AngularVelocity = 0;
        }
        game.RunUntil(() => worth != null);
        if (isOnBodyFirst) Assert.InRange(worth!.Value, -1, 0);
        else Assert.InRange(worth!.Value, 0.3f, 1);
    }

    [Fact]
    public void A_ball_in_the_air_is_no_ground()
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        int landings = 0;
        truck.TouchedDown += _ => landings++;
        truck.Drop(5, ground: 12);
        foreach (var part in truck.AllRigidbodies) part.Velocity = new Vector2(12, 0);
        game.Run(0.6);
        var ball = game.World.Create("Ball");
        ball.Position = truck.TransformNear!.Position + new Vector3(2, -3, 0);
        var body = ball.Add<Body>();
        ball.Add<CircleCollider>().Radius = 1;
        body.Mass = 0.07f;
        game.Run(0.3);
        Assert.Equal(0, landings);
        game.RunUntil(() => landings > 0);
    }
}
