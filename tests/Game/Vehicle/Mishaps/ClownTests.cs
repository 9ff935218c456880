using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class ClownTests
{
    [Fact]
    public void After_every_mishap_the_mascot_plays_another_scene_and_the_next_run_finds_it_whole()
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        game.Run(1);
        var mascot = truck.Owner.FindAllBelow<MascotToy>()[0].Owner;
        var toy = mascot.FindAllBelow<ModelView>()[0];
        var before = (Place: mascot.Position - truck.RigidBodyNear.Owner.Position, mascot.Pose.Scale, toy.Tint);
        for (int wreck = 0; wreck < 8; wreck++)
        {
            if (wreck % 4 == 3) truck.Strand();
            else truck.ForceAntennaBreak(1);
            game.Run(7);
            Assert.NotNull(truck.Owner.Child("Mishap"));
            truck.Drop(0);
            game.Run(1);
            Assert.Null(truck.Owner.Child("Mishap"));
            Assert.Equal((before.Scale, before.Tint), (mascot.Pose.Scale, toy.Tint));
            Assert.InRange(Vector3.Distance(before.Place, mascot.Position - truck.RigidBodyNear.Owner.Position), 0, 0.3f);
        }
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Exception", StringComparison.Ordinal) || line.StartsWith("Error", StringComparison.Ordinal));
    }

    [Fact]
    public void Whoever_looks_at_the_results_for_long_sees_no_heap_of_what_has_rained_down()
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        game.Run(1);
        truck.ForceAntennaBreak(1);
        game.Run(3.5);
        var clown = truck.Owner.FindAllBelow<Clown>()[0];
        clown.StopRoutines();
        clown.Run(Scenes.Umbrella(clown));
        game.Run(60);
        Assert.InRange(truck.Owner.Child("Mishap")!.Children.Count, 1, 15);
    }

    [Theory]
    [InlineData((int)Stage.Ground, 7)]
    [InlineData((int)Stage.Water, 3)]
    [InlineData((int)Stage.Vehicle, 3)]
    [InlineData((int)Stage.Raft, 3)]
    public void No_scene_comes_again_before_the_others_have_been_seen(int stage, int count)
    {
        var playbill = new Playbill();
        var random = new SeededRandom(5);
        var seen = Enumerable.Range(0, 4 * count).Select(_ => playbill.Choose((Stage)stage, face: 2, random)).ToList();
        Assert.Equal(count, seen.Take(count).Distinct().Count());
        Assert.DoesNotContain(seen.Zip(seen.Skip(1)), pair => pair.First == pair.Second);
        Assert.Equal(stage == (int)Stage.Ground, seen[0] == Scenes.Dizzy);
    }
}
