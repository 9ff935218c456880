/*
 * Drives three vehicles over a switchback between two hills, in two phases in one world. First the
 * gas is held until the truck has come to rest against the wall, and the advice flag is switched
 * on and off to see the sign vanish. Then a Driver takes over the same truck from where it stands,
 * and the signs are collected frame by frame until the truck is 20 past the end. The second phase
 * needs the first, as it starts with the truck at the wall and the advice flag off.
 */
using BobbleRally.Studio;
using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

public sealed class SwitchbackTests
{
    /// <summary>
    /// The hill before the switchback is 60 long, so the switchback starts at 60. It is taken to be
    /// 25 long, which puts its end at 85.
    /// </summary>
    private const float k_start = 60, k_end = k_start + 25;

    private static readonly string[] s_signs = ["models/switchpedal_forest", "models/switcharrow"];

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
        Assert.Equal([s_signs[0]], SignsShown(game));
        level.IsPlayerAdvised = true;
        game.Run(1);
        Assert.Empty(SignsShown(game));
        level.IsPlayerAdvised = false;
        Assert.False(truck.IsDead);
        Assert.InRange(truck.PlayerPosition, k_start + 10, k_end);
        var driver = new Driver(level, truck, new Power(vehicle));
        var told = new List<string>();
        // The 15 seconds are a limit for a truck that gets stuck; the position check after the
        // loop then fails.
        for (float time = 0; time < 15 && truck.PlayerPosition < k_end + 20; time += World.FrameSeconds)
        {
            driver.Drive();
            game.World.Frame();
            string[] signs = SignsShown(game);
            Assert.InRange(signs.Length, 0, 1);
            // Except adds a sign the first time it is shown, so the list keeps the order of first
            // appearance, which is compared at the end.
            told.AddRange(signs.Except(told));
        }
        Assert.False(truck.IsDead);
        Assert.InRange(truck.PlayerPosition, k_end + 20, k_end + 40);
        Assert.Equal(s_signs, told);
        Assert.Empty(SignsShown(game));
    }

    /// <summary>The signs that stand beside the ramps.</summary>
    private static string[] SignsShown(HeadlessGame game) =>
        [.. game.World.FindAll<ModelView>().OfType<ModelView>().Where(view => view.IsRunning).Select(view => view.Model).Intersect(s_signs)!];
}
