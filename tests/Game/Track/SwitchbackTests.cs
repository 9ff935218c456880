using System.Numerics;
using BobbleRally.Studio;
using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

public sealed class SwitchbackTests
{
    private const float k_start = 60, k_end = k_start + 25;

    [Theory]
    [InlineData("Vossik")]
    [InlineData("Micro")]
    [InlineData("BigRig")]
    public void Who_holds_the_gas_stands_at_the_wall_unharmed_and_gets_down_once_he_brakes(string vehicle)
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(
            new LevelData("") { Environment = EnvironmentType.Forest, Sections = [Tracks.Hill(k_start), new(LevelSectionType.Switchback), Tracks.Hill(80)] });
        var truck = game.AddVehicle(level, vehicle: vehicle);
        truck.Drop(20);
        truck.RightInput = true;
        game.Run(8);
        Assert.True(ArrowShown(game) < 0);
        Assert.False(truck.IsDead);
        Assert.InRange(truck.PlayerPosition, k_start + 10, k_end);
        var driver = new Driver(level, truck, new Power(vehicle));
        for (float time = 0; time < 15 && truck.PlayerPosition < k_end + 20; time += World.FrameSeconds)
        {
            driver.Drive();
            game.World.Frame();
        }
        Assert.False(truck.IsDead);
        Assert.InRange(truck.PlayerPosition, k_end + 20, k_end + 40);
        Assert.True(ArrowShown(game) > 0);
    }

    /// <summary>The way in which the only arrow beside the ramps points: above 0 ahead, below it back.</summary>
    private static float ArrowShown(HeadlessGame game)
    {
        var arrow = Assert.Single(game.World.FindAll<ModelView>().OfType<ModelView>(), view => view is { Model: "models/switcharrow", IsRunning: true });
        return Vector3.Transform(Vector3.UnitX, arrow.Owner.Pose.Rotation).X;
    }
}
