/*
 * Checks what trigger areas set off, when they do so and how they come to rest again. The first
 * two tests build an area by hand, add the thing under test to it and let a visitor appear at the
 * same place; the third uses real props on a level with a truck. Each lets the world run for a set
 * time and then looks at the state, so the checks depend on the order and length of the runs
 * before them.
 */
using System.Numerics;
using Engine;
using static BobbleRally.LevelSection.Prop;

namespace BobbleRally.Tests;

public sealed class TriggerTests
{
    [Fact]
    public void Hidden_things_show_when_something_comes_and_are_back_at_rest_in_the_next_run()
    {
        using var game = HeadlessGame.Open();
        var hidden = game.World.Create("Hidden", thing => thing.Add<Body>(), localPose: Pose.At(5, 8));
        AddArea(game).Add<EnableOnTrigger>().m_objectsToEnable = [hidden];
        game.Run(0.1);
        Assert.False(hidden.IsActive);

        var visitor = AddVisitor(game);
        game.Run(0.5);
        // Having fallen by more than 0.5 from its height of 8 shows that its body moves too, and
        // not just that it is switched on.
        Assert.True(hidden.IsActive && hidden.Position.Y < 7.5f);
        // The visitor has to be gone before the reset, or it could set off the area again.
        visitor.Destroy();
        game.Run(0.1);
        EventRouter.Global.RouteEvent(GameEventCode.Level_Reset);
        game.Run(2 / 30.0);
        Assert.False(hidden.IsActive);
        Assert.Equal(8, hidden.Position.Y, 0.1f);
    }

    [Fact]
    public void A_spring_mine_springs_a_moment_after_a_vehicle_came_and_then_waits_for_the_next()
    {
        using var game = HeadlessGame.Open();
        var area = AddArea(game);
        area.Add<Body>().Motion = BodyMotion.Static;
        var spring = area.Add<SpringJoint>();
        var light = game.World.Create("Light").Add<ParticleSystem>();
        var mine = area.Add<SpringMineController>();
        // With these delays the spring is expected from about 0.5 to 1.5 seconds after the visitor
        // came. The checks fall at 0.4, 0.9 and 1.7 seconds: the light flashes, then the spring is
        // on, then it is off again.
        mine.m_deployDelay = 0.5f;
        mine.m_resetDelay = 1;
        mine.m_flashingLights = [light];
        Assert.False(spring.IsEnabled);

        AddVisitor(game).Tag = Tags.k_truckCollider;
        game.Run(0.4);
        Assert.True(light.IsEmitting && !spring.IsEnabled);
        game.Run(0.5);
        Assert.True(spring.IsEnabled && !light.IsEmitting);
        game.Run(0.8);
        Assert.False(spring.IsEnabled);
    }

    [Fact]
    public void What_wakes_a_waiting_thing_sets_off_nothing_else_on_it()
    {
        using var game = HeadlessGame.Open();
        // The trigger counts from the prop's own place: 50 - 20 puts it at 30, where the truck is
        // dropped.
        PropPlace Place(PropType type) => new(type, 50) { WaitForTrigger = true, Trigger = -20 };
        var level = game.AddLevel(new LevelData("")
        {
            Environment = EnvironmentType.Forest, Sections = [Tracks.Hill(100) with { Props = [Place(PropType.SpringMine), Place(PropType.Birds)] }],
        });
        game.AddVehicle(level).Drop(30);        // exactly on the trigger
        game.Run(0.5);
        var sounds = game.World.FindAll<AudioTrigger2D>().Select(trigger => trigger.Owner.Require<AudioSource>());
        Assert.All(sounds, sound => Assert.False(sound.IsPlaying));
        // The joints are looked for below the mine's object as well, since a prop is built from
        // several objects.
        Assert.DoesNotContain(game.World.FindAll<SpringMineController>(), mine => mine.Owner.FindAllBelow<SpringJoint>().Exists(spring => spring.IsEnabled));
    }

    private static SceneObject AddArea(HeadlessGame game) => game.World.Create("Area", area =>
    {
        var box = area.Add<BoxCollider>();
        box.Size = new Vector2(2, 2);
        box.IsTrigger = true;
    });

    private static SceneObject AddVisitor(HeadlessGame game) => game.World.Create("Visitor", visitor =>
    {
        visitor.Add<Body>();
        visitor.Add<CircleCollider>();
        visitor.Add<Lift>().Share = 1;
    });
}
