/*
 * Tests how a truck dies, what remains of it and what follows. Deaths are caused by triggers, by
 * breaking the mascot's antenna, by lying on the body or by a developer's key, and the game then
 * runs on until the result can be read. The player and a ghost differ: a ghost's death has no
 * cause and leaves the player alone, and lying without wheels on the ground doesn't end its run.
 * Resets must undo the death and whatever was due to follow it.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class DeathTests
{
    [Theory]
    [InlineData(Tags.k_ravineDeathTrigger, "Fell", false)]
    [InlineData(Tags.k_explosionDeathTrigger, "Exploded", true)]
    [InlineData("", "Mascot", true)]
    public void Each_death_has_its_cause_and_only_a_ravine_swallows_the_vehicle_whole(string trigger, string cause, bool explodes)
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        game.Run(1);
        // The truck has to move before it dies, as the wreck's speed is checked below.
        truck.RigidBodyNear.Velocity = truck.RigidBodyFar.Velocity = new Vector2(6, 0);
        // Without a trigger's tag the mascot is lost instead. Otherwise the trigger appears right
        // at the truck.
        if (trigger == "") truck.ForceAntennaBreak(1);
        else game.AddTrigger(trigger, truck.RigidBodyNear.Position);
        game.Run(0.2);
        Assert.Equal((true, cause), (truck.IsDead, truck.CauseOfDeath));
        // An explosion takes the body out of the simulation and puts the debris in its place. In a
        // ravine the body stays simulated and the debris inactive.
        Assert.Equal(explodes, !truck.RigidBodyNear.IsSimulated);
        var wreck = truck.DebrisGroundDetectors[0].Rbody!;
        Assert.Equal(explodes, wreck.Owner.IsActive);
        if (explodes) Assert.InRange(wreck.Velocity.Length(), 3, 40);

        // Far from the trigger, so that the revived truck can't die of it again.
        truck.Drop(50);
        game.Run(0.5);
        Assert.False(truck.IsDead || wreck.Owner.IsActive);
        Assert.True(truck.RigidBodyNear.IsSimulated && truck.m_artShell!.Child("Body")!.Require<ModelView>().IsEnabled);
    }

    [Theory]
    [InlineData(TruckController.k_playerName, true)]
    [InlineData(TruckController.k_opponentName, false)]     // a ghost drives until its recording ends
    public void Who_lies_on_his_body_without_a_wheel_on_the_ground_has_lost_after_a_moment(string name, bool isLost)
    {
        using var game = HeadlessGame.Open();
        // One unit wide and two high around y = 1, its top is at 2: the truck is dropped onto it
        // with its wheels hanging free.
        game.World.Create("Block", block => block.Add<BoxCollider>().Size = new Vector2(1, 2), localPose: Pose.At(5, 1));
        var truck = game.AddVehicle(name: name);
        truck.Drop(5, ground: 2);
        // After 1.5 seconds the player must still be alive, and only after 3.5 in all is he stuck.
        game.Run(1.5);
        Assert.True(truck is { AreWheelsGrounded: false, AreShellsGrounded: true, IsDead: false });
        game.Run(2);
        Assert.Equal((isLost, isLost ? "Stuck" : "None"), (truck.IsDead, truck.CauseOfDeath));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]      // the player restarts between the death and the results
    public void The_results_come_after_a_death_but_never_into_the_next_run(bool restarts)
    {
        using var game = Races.Open();
        game.Hold(Key.Right);
        game.Run(0.5);
        game.Release(Key.Right);
        var truck = Game.Player.Truck!.TruckController!;
        truck.ForceAntennaBreak(0);
        game.Run(0.5);
        Assert.True(truck.IsDead);
        // The restart falls half a second after the death, before the results are due. They must
        // not appear in the two seconds that follow.
        if (restarts) Game.Level!.Reset();
        game.Run(2);
        Assert.Equal(!restarts, Game.ScreenManager.TopScreen is UIEndOfRunScreen);
    }

    [Fact]
    public void A_ghost_explodes_on_its_own_layers_and_ends_nothing()
    {
        using var game = HeadlessGame.Open();
        var player = game.AddVehicle();
        var ghost = game.AddVehicle(name: TruckController.k_opponentName);
        ghost.SetCollisionLayers(Truck.PlayerType.Opponent);
        Assert.Equal("Opponent Near", ghost.m_nearPhysicsShell!.Layer);
        // Inactive parts are included, since the debris wakes up only in an explosion and must not
        // hit the player then.
        Assert.DoesNotContain(ghost.Owner.FindAllBelow<Collider>(withInactive: true), part => part.Owner.Layer.Contains("Player", StringComparison.Ordinal));
        game.Run(0.5);
        Vector2 place = player.RigidBodyNear.Position;
        ghost.ForceAntennaBreak(0);
        game.Run(2);
        Assert.True(ghost.IsDead && !player.IsDead);
        Assert.Equal("None", ghost.CauseOfDeath);
        // The player stands close enough to notice a push, so hardly any movement proves that the
        // layers keep the two apart.
        Assert.InRange(Vector2.Distance(place, player.RigidBodyNear.Position), 0, 0.02f);
    }

    [Fact]
    public void The_keys_that_refuel_and_kill_are_for_developers_only()
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        game.Hold(Key.B);
        game.Run(0.5);
        // The expected value follows the build, so the test holds in both kinds: the key kills in
        // one and does nothing in the other.
        Assert.Equal(BraskCore.IsDevelopmentBuild, truck.IsDead);
    }
}
