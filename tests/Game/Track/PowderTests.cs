/*
 * Drives vehicles at the powder piece, whose kegs burn down a fuse and burst, and checks who is
 * hit. Full gas must end in an explosion, while braking in time or standing before the kegs must
 * not. Each test places the vehicle with Drop and then sets gas and brake frame by frame or just
 * lets time pass; FuseLeft, which is null while no fuse burns, tells the braking driver when to
 * wait.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class PowderTests
{
    /// <summary>
    /// Measured from the start of the powder piece; with a road of 60 before it, the same place is
    /// at 130.
    /// </summary>
    private const float k_first = 70;

    [Theory]
    [InlineData("Vossik")]
    [InlineData("MonsterRod")]
    [InlineData("BigRig")]
    public void It_bursts_under_who_holds_the_gas_and_before_who_brakes(string vehicle)
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(new LevelData("") { Environment = EnvironmentType.Forest, Pieces = ["powder", "road 40"] });
        var truck = game.AddVehicle(level, vehicle: vehicle);
        truck.Drop(5);
        truck.RightInput = true;
        game.Run(8);
        Assert.Equal("Exploded", truck.CauseOfDeath);
        Assert.InRange(truck.PlayerPosition, k_first - 8, k_first + 40);

        level.Reset();
        truck.Drop(5);
        var kegs = game.World.FindAll<PropObject>().Cast<PropObject>().Where(prop => prop.m_powder != null).ToList();
        for (float time = 0; time < 14 && truck.PlayerPosition < k_first + 30; time += World.FrameSeconds)
        {
            bool burns = kegs.Exists(keg => keg.FuseLeft != null);
            truck.RightInput = !burns;
            // The brake is let go at a speed of 1, as holding it longer would drive the vehicle
            // backwards.
            truck.LeftInput = burns && truck.RigidBodyNear.Velocity.X > 1;
            game.World.Frame();
        }
        Assert.False(truck.IsDead);
        Assert.True(truck.PlayerPosition >= k_first + 30, $"It stands at {truck.PlayerPosition}.");
    }

    [Fact]
    public void Who_brakes_as_soon_as_he_sees_the_sign_finds_the_way_free_later()
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(new LevelData("") { Environment = EnvironmentType.Forest, Pieces = ["road 60", "powder", "road 40"] });
        var truck = game.AddVehicle(level, vehicle: "MonsterRod");
        truck.Drop(5);
        // This gives 85. The driver brakes from 25 before it, at 60, until 7 s have passed, and
        // then has 5 s to get beyond 150.
        float sign = 60 + k_first - 45;
        for (float time = 0; time < 12; time += World.FrameSeconds)
        {
            bool waits = truck.PlayerPosition > sign - 25 && time < 7;
            truck.RightInput = !waits;
            truck.LeftInput = waits && truck.RigidBodyNear.Velocity.X > 1;
            game.World.Frame();
        }
        Assert.False(truck.IsDead);
        Assert.True(truck.PlayerPosition > 60 + k_first + 20, $"It stands at {truck.PlayerPosition}.");
    }

    [Fact]
    public void Who_has_stopped_right_before_it_is_unharmed()
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(new LevelData("") { Environment = EnvironmentType.Forest, Pieces = ["powder"] });
        var truck = game.AddVehicle(level);
        truck.Drop(k_first - 5);
        game.Run(5);
        Assert.False(truck.IsDead);
        Assert.Equal(k_first - 5, truck.PlayerPosition, 0.5f);
        // The props must be gone by now; otherwise the vehicle might be unharmed only because
        // nothing had burst.
        Assert.DoesNotContain(game.World.FindAll<PropObject>().Cast<PropObject>(), keg => keg.m_master!.Owner.IsActive);
    }
}
