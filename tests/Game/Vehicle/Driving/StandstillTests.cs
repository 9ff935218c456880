using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class StandstillTests
{
    private const float k_runUp = 60, k_halfMinute = 30;

    [Theory]
    [InlineData("Vossik")]
    [InlineData("BigRig")]
    public void Who_never_thinks_of_the_brake_stays_in_a_hairpin_for_a_few_seconds(string vehicle)
    {
        using var game = HeadlessGame.Open();
        var truck = Open(game, "zigzag", vehicle);
        truck.Drop(20);
        truck.RightInput = true;
        float rests = 0, place = 0;
        for (float time = 0; time < k_halfMinute && !truck.IsDead; time += World.FrameSeconds)
        {
            game.World.Frame();
            rests += World.FrameSeconds;
            if (MathF.Abs(truck.PlayerPosition - place) < 1) continue;
            place = truck.PlayerPosition;
            rests = 0;
        }
        Assert.Equal((true, "Stuck"), (truck.IsDead, truck.CauseOfDeath));
        Assert.InRange(rests, 5, 10);
    }

    [Theory]
    [InlineData("road 24", 10)]
    [InlineData("lift", 7)]
    [InlineData("drawbridge up", -6)]
    [InlineData("halves medium", -6)]
    [InlineData("dominoes medium", -4)]
    [InlineData("seesaw", 6)]
    [InlineData("catapult", 4)]
    public void Who_only_waits_loses_nothing(string piece, float place)
    {
        using var game = HeadlessGame.Open();
        var truck = Open(game, piece, "Micro");
        truck.Drop(k_runUp + place);
        game.Run(k_halfMinute);
        Assert.False(truck.IsDead);
        truck.RightInput = true;
        float start = truck.PlayerPosition;
        game.Run(3);
        Assert.True(truck.PlayerPosition > start + 2);
    }

    [Theory]
    [InlineData(-90)]
    [InlineData(90)]
    public void Who_is_caught_upright_in_a_shaft_needs_no_pedal_to_be_out(float angle)
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        truck.Drop(50, ground: 2);
        var middle = truck.RigidBodyNear.Position;
        foreach (var body in truck.Owner.FindAllBelow<Body>())
            body.Place(middle + Vector2.Transform(body.Position - middle, Matrix3x2.CreateRotation(float.DegreesToRadians(angle))), body.Angle + angle);
        foreach (float side in (float[])[-1, 1])
            game.World.Create("Side", wall => wall.Add<BoxCollider>().Size = new Vector2(2, 20), localPose: Pose.At(middle.X + side * 2.1f, 10));
        game.Run(6);
        Assert.True(truck.IsDead);
    }

    private static TruckController Open(HeadlessGame game, string piece, string vehicle) => game.AddVehicle(
        game.AddLevel(new LevelData("")
        {
            Environment = EnvironmentType.Forest,
            Sections = [Tracks.Hill(k_runUp), .. new Piece(piece).Lay(), Tracks.Hill(80)],
        }), vehicle: vehicle);
}
