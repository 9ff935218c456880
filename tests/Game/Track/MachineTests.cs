/*
 * Lays levels with moving obstacles in a headless game and drives vehicles at them, to check that
 * the obstacles act alike each time, are heard, give way and come back after a reset. Each test
 * opens its own game, builds a level with the obstacle behind a run-up hill, adds a vehicle and
 * places it with Drop. Game time passes only when a test steps it, by Frame or by Run, and an
 * input once set holds over those steps. Where a test makes several attempts in one game, Drop
 * moves the vehicle back and Track.Reset restores the obstacles.
 */
using BobbleRally.Studio;
using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

/// <summary>Rules for all obstacles with moving parts.</summary>
public sealed class MachineTests
{
    /// <summary>
    /// The obstacle begins k_runUp after the start of its piece, so a vehicle dropped at k_start
    /// has 60 - 32 = 28 left to gather speed. An attempt ends k_behind into whatever follows the
    /// piece.
    /// </summary>
    private const float k_runUp = 60, k_start = 32, k_behind = 20;      // distances
    /// <summary>
    /// Seconds of game time, not of real time, after which an attempt counts as stuck.
    /// </summary>
    private const float k_patience = 30;
    private const float k_alike = 0.04f;        // a share of the time

    private static readonly Power s_power = new("Vossik");

    /// <summary>
    /// Open = 60 is twice k_patience, so a deck that has gone up does not come down again within an
    /// attempt.
    /// </summary>
    private static readonly DrawbridgeData s_ramp = new() { Angle = 18, Trigger = -14, Opening = 1.2f, Open = 60, InstantRotate = true };

    /// <summary>
    /// This deck starts up and comes down once triggered: 0.5 s of waiting and 1.5 s of closing
    /// make it level after 2 s. Closed = 60 then keeps it down for longer than an attempt can last.
    /// </summary>
    private static readonly DrawbridgeData s_gate = new() { Angle = 80, StartOpen = true, Trigger = -25, Open = 0.5f, Closing = 1.5f, Closed = 60 };

    private static readonly SectionData s_push = new(LevelSectionType.Booster) { Force = 80 };

    /// <summary>
    /// Static fields are set in the order in which they are written, so s_push, s_ramp and s_gate
    /// have to stay above this table; below it they would still be unset when the table is filled.
    /// The keys are also the names that the theories pass in.
    /// </summary>
    private static readonly Dictionary<string, SectionData[]> s_machines = new()
    {
        ["booster"] = [s_push],
        ["loop"] = [s_push, new(LevelSectionType.Loop)],
        ["double loop"] = [s_push, new(LevelSectionType.Loop) { Loop = LoopType.Double }],
        ["quarter loop"] = [new(LevelSectionType.Loop) { Loop = LoopType.Split }],
        ["rope bridge"] = [new(LevelSectionType.Ravine) { Width = 16, Bridge = BridgeType.Slack }],
        ["drawbridge"] = [new(LevelSectionType.Drawbridge) { Drawbridge = s_ramp }],
        ["upright drawbridge"] = [new(LevelSectionType.Drawbridge) { Drawbridge = s_gate }],
        ["see-saw"] = [new(LevelSectionType.SeeSaw)],
        ["crumbling bridge"] = [new(LevelSectionType.Ravine) { Width = 20, Bridge = BridgeType.Crumble }],
        ["platform"] = [new(LevelSectionType.Ravine) { Width = 20, Offset = -2, Bridge = BridgeType.Platform }],
        ["flaps"] = [new(LevelSectionType.FlipFlaps)],
        ["lift"] = [new(LevelSectionType.PowerPulley)],
        ["parked cars"] = [new(LevelSectionType.CarCrushing)],
        ["wrecking ball"] = [new(LevelSectionType.WreckingBall)],
        ["door"] = [new(LevelSectionType.DoorDrop)],
        ["catapult"] = [new(LevelSectionType.Catapult)],
        ["boulder pit"] = [new(LevelSectionType.BoulderBash)],
        ["ladle"] = [new(LevelSectionType.SeeSawSmash)],
        ["switchback"] = [new(LevelSectionType.Switchback)],
    };

    /// <summary>
    /// These names have no entry in s_machines, and so the first test lays them as a Piece of that
    /// name.
    /// </summary>
    private static readonly string[] s_loose = ["logs", "tyres", "trailer", "bowling", "rocks", "bomb", "fan", "ramp", "raft"];

    public static TheoryData<string> Machines => [.. s_machines.Keys, .. s_loose];

    /// <summary>
    /// Five equal copies stand in a row, and the first and the last are each driven three times,
    /// which gives six times to compare. A difference between copies shows state that depends on
    /// the place along the track; a difference between runs shows something that the reset did not
    /// restore.
    /// </summary>
    [Theory]
    [MemberData(nameof(Machines))]
    public void The_first_and_the_fifth_behave_alike_in_every_run_and_leave_no_garbage(string name)
    {
        using var game = HeadlessGame.Open();
        SectionData[] piece = [Tracks.Hill(k_runUp), .. s_machines.GetValueOrDefault(name) ?? new Piece(name).Lay()];
        // The hill of 100 behind the fifth copy is needed because that attempt ends k_behind after
        // the copy.
        var level = game.AddLevel(new LevelData("")
        {
            Environment = EnvironmentType.Forest, PreBuild = false, Sections = [.. Enumerable.Repeat(piece, 5).SelectMany(part => part), Tracks.Hill(100)],
        });
        var truck = game.AddVehicle(level);
        // The section after the first copy starts where that copy ends. As the track starts at 0,
        // this is the length of one copy.
        float length = level.m_levelSections[piece.Length].m_startPos.X;
        var times = new List<float>();
        for (int run = 0; run < 3; run++)
        {
            foreach (int machine in (int[])[0, 4])
            {
                // With copies 200 long, the first attempt would go from 32 to 220 and the fifth
                // from 832 to 1020: both cover the length less 12, so their times can be compared.
                float start = machine * length + k_start, end = (machine + 1) * length + k_behind;
                // The road may be higher or lower by the fifth copy, so the drop is made from the
                // height of the line there.
                truck.Drop(start, level.Line!.HeightAt(start));
                // One frame passes with the vehicle in its new place before the reset, so whatever
                // that frame sets off on the track is undone before the clock starts.
                game.World.Frame();
                level.Track.Reset();
                var driver = new Driver(level, truck, s_power);
                float time = 0;
                // The loop also ends when time runs out or the vehicle is dead. The check of the
                // position behind it tells these cases from a success.
                for (; time < k_patience && truck.PlayerPosition < end && !truck.IsDead; time += World.FrameSeconds)
                {
                    // Full gas is enough for the others; the switchback alone is left to the
                    // Driver, which may use both inputs.
                    if (name == "switchback") driver.Drive();
                    else truck.RightInput = true;
                    game.World.Frame();
                }
                Assert.True(truck.PlayerPosition >= end, $"It ended at {truck.PlayerPosition - machine * length:F0}.");
                times.Add(time);
                // Otherwise the gas would still be held in the frame after the next Drop, before
                // that attempt is timed.
                truck.RightInput = truck.LeftInput = false;
            }
        }
        // The spread is measured against the slowest attempt: if that took 10 s, the fastest may
        // not be below 9.6 s.
        Assert.InRange(times.Max() - times.Min(), 0, k_alike * times.Max());
        game.Run(2);
        Assert.InRange(Garbage.OfFrames(game.World, 10), 0, 500);
    }

    /// <summary>
    /// The vehicle halts at one place after another, 3 apart, along the whole of the flaps, and has
    /// to get away from each. Being lost is accepted as well; only standing there alive until the
    /// time is up fails.
    /// </summary>
    [Theory]
    [InlineData("Bouncer")]
    [InlineData("OpenClassic")]
    [InlineData("BigRig")]
    public void Who_stops_on_flaps_gets_on(string vehicle)
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(new LevelData("") { Sections = [Tracks.Hill(k_runUp), .. s_machines["flaps"], Tracks.Hill(100)] });
        var truck = game.AddVehicle(level, vehicle: vehicle);
        // The hill is section 0, and the flaps are a single section behind it.
        var flaps = level.m_levelSections[1];
        for (float stop = flaps.m_startPos.X; stop < flaps.m_endPos.X; stop += 3)
        {
            truck.Drop(k_start, 0);
            game.World.Frame();
            level.Track.Reset();
            // Gas below 5 and brake above 7 keep the speed in a narrow band, with neither pressed
            // in between, so the vehicle can stop soon after the chosen place.
            for (float time = 0; time < k_patience && truck.PlayerPosition < stop; time += World.FrameSeconds)
                Press(truck.RigidBodyNear.Velocity.X < 5, truck.RigidBodyNear.Velocity.X > 7);
            // Braking ends at a speed of 0.5 because the same input drives backwards once the
            // vehicle stands.
            for (float time = 0; time < 3 && truck.RigidBodyNear.Velocity.X > 0.5f; time += World.FrameSeconds) Press(false, true);
            // Three seconds without input let the flaps and the vehicle come to rest before it
            // tries to leave.
            for (float time = 0; time < 3; time += World.FrameSeconds) Press(false, false);
            for (float time = 0; time < k_patience && truck.PlayerPosition < flaps.m_endPos.X && !truck.IsDead; time += World.FrameSeconds) Press(true, false);
            Assert.True(truck.IsDead || truck.PlayerPosition >= flaps.m_endPos.X,
                $"Who stops at {stop - flaps.m_startPos.X:F0} stays at {truck.PlayerPosition - flaps.m_startPos.X:F1}.");
        }

        // Steps exactly one frame per call, which is why the loops above add one
        // World.FrameSeconds for each call.
        void Press(bool gas, bool brake)
        {
            truck.RightInput = gas;
            truck.LeftInput = brake;
            level.World.Frame();
        }
    }

    /// <summary>
    /// The same sources are watched twice in one unbroken run: for 2 s while the vehicle stands on
    /// the run-up, then while it drives on with full gas.
    /// </summary>
    [Theory]
    [InlineData("see-saw", "seesaw-knock")]
    [InlineData("flaps", "flap")]
    [InlineData("lift", "lift-stop")]
    [InlineData("drawbridge", "drawbridge-boom")]
    [InlineData("platform", "bridge-solid")]
    [InlineData("parked cars", "car-crush")]
    [InlineData("wrecking ball", "ball-swing")]
    [InlineData("door", "door-break")]
    [InlineData("catapult", "catapult-fire")]
    [InlineData("boulder pit", "boulder-roll")]
    [InlineData("ladle", "smash-arm")]
    public void It_is_heard_when_somebody_drives_over_it_and_not_before(string name, string sound)
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(
            new LevelData("") { Environment = EnvironmentType.Forest, Sections = [Tracks.Hill(k_runUp), .. s_machines[name], Tracks.Hill(100)] });
        var clip = game.World.Resources.Find<AudioClip>($"sounds/{sound}");
        // Sources on inactive objects are included, since a part of the obstacle may be switched
        // on only later. If no source had the clip, the second check would fail, so a wrong sound
        // name cannot pass.
        var sources = level.Owner.FindAllBelow<AudioSource>(withInactive: true).FindAll(source => source.Clip == clip);
        var truck = game.AddVehicle(level);
        truck.Drop(k_start);
        Assert.False(IsHeardWithin(2, game.World, sources));
        truck.RightInput = true;
        Assert.True(IsHeardWithin(k_patience, game.World, sources));
    }

    /// <summary>
    /// The deck is hinged on the far side and comes down with its free end on the near bank, where
    /// the vehicle has its front. It must rest on the vehicle without pinning it, so that the
    /// vehicle can back out.
    /// </summary>
    [Fact]
    public void A_drawbridge_lets_go_whoever_it_has_caught()
    {
        using var game = HeadlessGame.Open();
        var gate = new SectionData(LevelSectionType.Drawbridge)
        {
            Drawbridge = new() { Length = DrawBridgeSection.Length.Long, HingeFromRight = true, Angle = 70, StartOpen = true, Trigger = -50, Open = 0,
                Closing = 2, Closed = 60 },
        };
        var level = game.AddLevel(new LevelData("") { Environment = EnvironmentType.Forest, Sections = [Tracks.Hill(100), gate, Tracks.Hill(60)] });
        var truck = game.AddVehicle(level, vehicle: "BigRig");
        float bank = level.m_levelSections.Find(section => section.m_type == LevelSectionType.Drawbridge)!.m_startPos.X;
        // This is the trigger distance of the gate, and with Open = 0 the deck starts to close at
        // once.
        truck.Drop(bank - 50);
        game.Run(seconds: 0.3);
        truck.Drop(bank - 1);       // the front of the vehicle is below the closing deck
        var deck = game.Find<DrawBridgeSection>().m_decks[(int)DrawBridgeSection.Length.Long].Require<Body>();
        // Together with the 0.3 s before, 2.5 s have passed, while closing takes 2 s. A deck that
        // is still 2 to 15 degrees up is therefore held by the vehicle and not on its way down.
        // Abs is needed because a deck hinged on the right has negative angles.
        game.Run(seconds: 2.2);
        Assert.InRange(MathF.Abs(deck.Angle), 2, 15);
        truck.LeftInput = true;
        game.Run(seconds: 6);
        Assert.True(truck.PlayerPosition < bank - 8, $"It is still at {truck.PlayerPosition - bank:F1}.");
    }

    [Fact]
    public void Who_stops_on_a_crumbling_bridge_is_lost_and_the_other_side_of_it_stands()
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(
            new LevelData("") { Environment = EnvironmentType.Forest, Sections = [Tracks.Hill(k_runUp), .. s_machines["crumbling bridge"], Tracks.Hill(60)] });
        var truck = game.AddVehicle(level);
        // The bridge reaches from 60 to 80, so this is its middle.
        truck.Drop(k_runUp + 10);
        game.Run(4);
        Assert.True(truck.IsDead);
        // Pieces that have fallen are either inactive or lower than 0.1 below the road. The two
        // vehicles have separate pieces, told apart by layer: the opponent's 16 must all stand,
        // while the number left to the player may vary a little.
        var standing = game.World.FindAll<CrumbleBridgeSection>().Where(piece => piece.Owner is { IsActive: true, Position.Y: > -0.1f }).ToList();
        Assert.Equal(16, standing.Count(piece => piece.Owner.Layer == CollisionLayers.Only(CollisionLayers.k_opponent)));
        Assert.InRange(standing.Count(piece => piece.Owner.Layer == CollisionLayers.Only(CollisionLayers.k_player)), 8, 14);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_drawbridge_opens_from_level_by_whichever_end_it_hangs(bool isFromRight)
    {
        using var game = HeadlessGame.Open();
        var bridge = new DrawbridgeData { HingeFromRight = isFromRight, WaitForTrigger = false, Angle = 60, Closed = 0.5f, Opening = 1 };
        var level = game.AddLevel(new LevelData("")
        {
            Environment = EnvironmentType.Forest, Sections = [Tracks.Hill(k_runUp), new(LevelSectionType.Drawbridge) { Drawbridge = bridge }, Tracks.Hill(60)],
        });
        // Without a trigger the deck waits 0.5 s and turns for 1 s, so it has been up for about a
        // second when it is measured.
        game.Run(2.5);
        var decks = level.Track.FindAssets<DrawBridgeSection>().SelectMany(side => side.m_decks).Where(deck => deck.IsActive);
        Assert.All(decks, deck => Assert.Equal(isFromRight ? -60 : 60, deck.LocalPose.Angle, 1f));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_wrecking_ball_swings_for_its_own_vehicle_alone_and_hangs_up_again_in_a_new_run(bool isPlayer)
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(
            new LevelData("") { Environment = EnvironmentType.Forest, Sections = [Tracks.Hill(k_runUp), .. s_machines["wrecking ball"], Tracks.Hill(60)] });
        var truck = game.AddVehicle(level, isPlayer);
        for (int run = 0; run < 2; run++)
        {
            // The trigger lies between 25 and 15 before the obstacle. The vehicle is moved out of
            // its reach before the reset, so the ball of the run before has to hang at -85 again
            // and stay there for a second.
            truck.Drop(k_runUp - 25);
            level.Track.Reset();
            game.Run(1);
            float[] angles = [.. level.Track.FindAssets<WreckingBallSection>().Select(ball => ball.m_wreckingBall.Angle)];
            Assert.All(angles, angle => Assert.Equal(-85, angle, 0.1f));
            truck.Drop(k_runUp - 15);
            game.Run(0.7);
            var awake = level.Track.FindAssets<WreckingBallSection>().Where(ball => ball.m_wreckingBall.Angle > -80);
            // Assert.Single returns the one ball that moves, so this line checks both that the
            // other one still hangs and that the right one fell.
            Assert.Equal(isPlayer ? CollisionLayers.k_player : CollisionLayers.k_opponent, Assert.Single(awake).Owner.Name);
        }
    }

    // The ball must not fall on vehicles that are still slow at the trigger.
    [Theory]
    [InlineData("Bouncer")]
    [InlineData("OpenClassic")]
    [InlineData("Tank")]
    [InlineData("BigRig")]
    public void Who_speeds_up_from_a_standstill_gets_past_a_wrecking_ball(string vehicle)
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(
            new LevelData("") { Environment = EnvironmentType.Forest, Sections = [Tracks.Hill(k_runUp), .. s_machines["wrecking ball"], Tracks.Hill(60)] });
        var truck = game.AddVehicle(level, vehicle: vehicle);
        truck.Drop(k_runUp - 28);
        truck.RightInput = true;
        // From 32 to beyond 90 in 5 s takes an average speed of more than 11.6, so a vehicle that
        // the ball has stopped fails even if it survives.
        game.Run(5);
        Assert.False(truck.IsDead);
        Assert.True(truck.PlayerPosition > k_runUp + 30);
    }

    /// <summary>
    /// Runs the world while it listens and stops at the first frame with a sound, so the caller
    /// goes on from that moment. It looks only after a frame, so a time of zero gives false without
    /// a look.
    /// </summary>
    private static bool IsHeardWithin(float seconds, World world, List<AudioSource> sources)
    {
        for (float time = 0; time < seconds; time += World.FrameSeconds)
        {
            world.Frame();
            if (sources.Exists(source => source.IsPlaying)) return true;
        }
        return false;
    }
}
