/*
 * Checks that switching objects off and on leaves nothing behind from before. One test runs a
 * toppling pile four times from the same start and demands identical ends; the other changes a
 * collider's place or size while it is off and checks the height at which the body then comes to
 * rest. AddPart makes the boxes of the pile.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class RestartTests
{
    [Fact]
    public void A_machine_switched_off_and_on_does_exactly_what_it_did_before()
    {
        using var world = new World(new WorldSetup());
        world.AddFlatGround();
        var machine = world.Create("Machine", machine =>
        {
            machine.Add<Body>().Motion = BodyMotion.Static;
            var hinge = machine.Add<HingeJoint>();
            hinge.Connected = AddPart(machine, 1, new Vector2(4, 0.4f));
            // The boxes start with gaps between them and lean sideways as they go up, so the pile
            // collapses with many contacts, where any difference in order would soon show.
            for (int i = 0; i < 6; i++) AddPart(machine, 3 + i * 1.1f, new Vector2(1.3f, 1));
        });
        var parts = machine.Children.Select(part => part.Require<Body>()).ToList();
        var starts = parts.ConvertAll(part => part.Owner.Pose);
        var ends = new List<string>();
        for (int run = 0; run < 4; run++)
        {
            world.Run(3);
            // As text, a float is written with as many digits as tell it from its neighbours, so
            // equal strings mean equal positions.
            ends.Add(string.Join(' ', parts.Select(part => part.Position)));
            // The poses and speeds are reset while the machine is off, so that it wakes up
            // complete in its starting state and no part meets another halfway through.
            machine.SetActive(false);
            for (int i = 0; i < parts.Count; i++) parts[i].Owner.Pose = starts[i];
            parts.ForEach(part => part.Stop());
            machine.SetActive(true);
        }
        Assert.Equal(ends[1], ends[0]);
        Assert.Single(ends.Distinct());
    }

    [Fact]
    public void A_part_that_is_moved_or_grows_while_it_is_off_stands_on_its_new_shape()
    {
        using var world = new World(new WorldSetup());
        world.AddFlatGround();
        var table = world.Create("Table", table => table.Add<Body>(), localPose: Pose.At(0, 5)).Require<Body>();
        // The foot has only a collider and no body, so its shape belongs to the body of the table
        // above it.
        var foot = world.Create("Foot", foot => foot.Add<BoxCollider>(), table.Owner);
        world.Run(2);
        Assert.Equal(0.5f, table.Position.Y, 0.05f);

        table.Owner.SetActive(false);
        foot.LocalPosition = new Vector3(0, -2, 0);
        table.Owner.Position = new Vector3(0, 5, 0);
        table.Owner.SetActive(true);
        world.Run(2);
        // The foot's middle is now 2 below the table and its lower edge another 0.5.
        Assert.Equal(2.5f, table.Position.Y, 0.05f);

        // This time only the foot is switched off, while the table stays active.
        foot.SetActive(false);
        foot.Require<BoxCollider>().Size = new Vector2(2);
        table.Owner.Position = new Vector3(0, 5, 0);
        foot.SetActive(true);
        world.Run(2);
        // The offset of 2 plus half the new height of 2.
        Assert.Equal(3, table.Position.Y, 0.05f);
    }

    /// <summary>
    /// The sideways shift grows with the height, by 0.13 for each unit.
    /// </summary>
    private static Body AddPart(SceneObject machine, float height, Vector2 size) => machine.World.Create("Part", part =>
    {
        part.Add<Body>();
        part.Add<BoxCollider>().Size = size;
    }, machine, Pose.At(height * 0.13f, height)).Require<Body>();
}
