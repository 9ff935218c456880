/*
 * Runs a truck in a headless game and checks the fuse in the AntennaSection below it: what lights
 * it, how long it burns, and what a reset or supercharging does to the mascot. Each test lets the
 * game run for a moment first, then acts on the section and reads its state after a measured time.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class AntennaTests
{
    [Theory]
    [InlineData(0.03f, false)]
    [InlineData(1, true)]
    public void Only_a_heavy_hit_lights_the_fuse_and_half_a_second_later_the_mascot_is_gone(float mass, bool isHeavy)
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        game.Run(1);
        var section = truck.Owner.FindBelow<AntennaSection>()!;
        var place = section.Owner.Require<Body>().ToWorld(new Vector2(0, 2.4f));
        game.World.Create("Stone", stone =>
        {
            stone.Layer = CollisionLayers.Only(CollisionLayers.k_player);
            stone.Add<CircleCollider>().Radius = 0.2f;
            stone.Add<Body>().Mass = mass;
        }, localPose: Pose.At(place.X, place.Y));
        game.Run(0.2);
        Assert.Equal(isHeavy, section.Primed);
        game.Run(0.7);
        Assert.Equal(isHeavy, truck.IsDead);
    }

    [Fact]
    public void A_fuse_burns_once_spares_nobody_and_a_reset_puts_the_mascot_back()
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        game.Run(1);
        var section = truck.Owner.FindBelow<AntennaSection>()!;
        var rest = truck.m_nearPhysicsShell!.Pose.ToLocal(section.Owner.Position);
        section.m_invincible = true;
        section.ForceBreak();
        Assert.False(section.m_broken);
        section.Primed = true;
        game.Run(0.3);
        // Priming again at 0.3 s must not restart the fuse: at 0.6 s the mascot has to be gone,
        // though only 0.3 s have passed since the second priming.
        section.Primed = true;
        game.Run(0.3);
        Assert.True(section.m_broken);

        truck.Drop(5);
        game.Run(1);
        Assert.False(section.m_broken || section.m_invincible);
        Assert.InRange(Vector3.Distance(rest, truck.m_nearPhysicsShell.Pose.ToLocal(section.Owner.Position)), 0, 0.02f);
    }

    [Fact]
    public void The_supercharged_mascot_takes_the_place_of_the_plain_one_and_is_made_once()
    {
        using var game = HeadlessGame.Open();
        game.World.Templates.Add("MascotSupercharged", _ => { });
        var truck = game.AddVehicle();
        var section = truck.Owner.FindBelow<AntennaSection>()!.Owner;
        truck.Supercharged = true;
        // The repeated setting must add no third child, which the list of exactly two states would
        // show.
        truck.Supercharged = true;
        Assert.Equal([false, true], section.Children.Select(mascot => mascot.IsActive));
        truck.Supercharged = false;
        Assert.Equal([true, false], section.Children.Select(mascot => mascot.IsActive));
    }
}
