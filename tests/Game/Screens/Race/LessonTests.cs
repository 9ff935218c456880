/*
 * Checks the hints that teach driving: a finger at the gas pedal (m_airFinger), one at the brake
 * (m_brakeFinger), their texts and the slow motion that goes with them. A test sets what the
 * player has already learnt in Game.Player, brings about a situation with keys, Throw, Turn or a
 * built course, and then reads fingers, time scale and counters. A held key stays down until it is
 * released, so the order of Hold, Release and Run decides which hint is due. HasFlipped and
 * SavedJumps are often set first to keep other lessons away.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class LessonTests
{
    [Fact]
    public void A_high_jump_teaches_the_flip_until_one_is_done()
    {
        // Nothing is set in Game.Player here, so the lesson goes through all its steps: let go,
        // hold, and let go again.
        using var game = Races.Open();
        var race = game.Find<UIHudScreen>();
        game.Hold(Key.Right);
        game.Run(0.5);
        Assert.Equal((false, true), (race.m_airFinger.IsThere(), race.m_gasPedal.IsAside));
        Throw(game);
        Assert.Equal(("LET GO!", true), (race.m_airFinger.Text.Text, game.World.Time.Scale < 1));
        Assert.False(race.m_gasPedal.IsAside);          // the finger points at it
        game.Release(Key.Right);
        game.Run(0.5);
        Assert.False(race.m_airFinger.IsThere());       // the player sees what that has done
        game.Run(0.5);
        Assert.Equal(("NOW HOLD!", true), (race.m_airFinger.Text.Text, game.World.Time.Scale < 1));
        // The wrong pedal moves the hint: the finger at the gas goes, and the one at the brake
        // asks for its release.
        game.Hold(Key.Left);
        game.Run(0.1);
        Assert.Equal((false, "LET GO!"), (race.m_airFinger.IsThere(), race.m_brakeFinger.Text.Text));
        game.Release(Key.Left);
        game.Run(1);
        game.Hold(Key.Right);
        game.Run(0.2);
        Assert.Equal((true, 1), (race.m_airFinger.IsThere(), game.World.Time.Scale));
        // The start of a flip is reported by hand, so nothing here depends on how far the vehicle
        // has really turned.
        EventRouter.Global.RouteEvent(UIEventCode.StuntStart, "StuntBackFlip");
        Assert.Equal(("YOUR FIRST FLIP!", "LET GO!"), (race.m_news.Headline.Text, race.m_airFinger.Text.Text));
        game.Release(Key.Right);
        game.Run(1);
        Assert.Equal((true, 1), (race.m_airFinger.IsThere(), game.World.Time.Scale));        // the text stays until the wheels touch the ground
        Assert.True(UITutorialPopup.IsShown(0));        // this popup isn't needed any more
        // After the reset, a second jump just as high shows nothing, because the flip has been
        // done.
        Game.Level!.Reset();
        game.Run(0.5);
        Throw(game);
        Assert.False(race.m_airFinger.IsThere());
    }

    [Fact]
    public void A_flip_that_is_broken_off_needs_no_finger_any_more()
    {
        using var game = Races.Open();
        var race = game.Find<UIHudScreen>();
        game.Hold(Key.Right);
        game.Run(0.5);
        Throw(game);
        game.Release(Key.Right);
        game.RunUntil(() => race.m_airFinger.IsThere() && race.m_airFinger.Text.Text == "NOW HOLD!");
        // Half a second of gas begins the turn. Letting go after that must neither bring back a
        // finger nor keep time slow.
        game.Hold(Key.Right);
        game.Run(0.5);
        game.Release(Key.Right);
        game.Run(0.2);
        Assert.Equal((false, 1), (race.m_airFinger.IsThere(), game.World.Time.Scale));
    }

    /// <summary>On a ramp that turns over whoever holds the gas, with somebody who has ignored the flip twice and knows how to land elsewhere.</summary>
    [Theory]
    [InlineData(0, 3)]
    [InlineData(6, 1.5)]        // told at the last moment
    public void Before_a_landing_that_would_end_the_run_the_finger_never_gives_up(int savedJumps, double hesitation)
    {
        using var game = Races.OpenOn("road 60", "kicker 13 1.1", "road 40", "finish");
        var race = game.Find<UIHudScreen>();
        Game.Player.SavedJumps = savedJumps;
        game.Hold(Key.Right);
        game.Run(0.5);
        // Each round uses up one request for a flip: the hint runs out within 2.6 seconds, and a
        // low throw puts the vehicle back on the road. The kicker further on then gives a jump
        // where only the landing matters.
        for (int jump = 1; jump <= 2; jump++)
        {
            Throw(game);
            game.Run(2.6);
            Throw(game, height: 5);
            game.Run(0.5);
        }
        game.RunUntil(() => race.m_airFinger.IsThere());
        Assert.Equal("LET GO!", race.m_airFinger.Text.Text);
        // The row with six saved jumps gets its hint late, so it hesitates for 1.5 seconds and not
        // for 3. Both must still come down alive once the gas is released.
        game.Run(hesitation);
        Assert.True(race.m_airFinger.IsThere());
        game.Release(Key.Right);
        game.Run(4);
        Assert.Equal((false, savedJumps + 1), (Game.Player.Truck!.TruckController!.IsDead, Game.Player.SavedJumps));
    }

    [Fact]
    public void Whoever_falls_into_a_gap_with_the_gas_held_need_not_watch_it_in_slow_motion()
    {
        using var game = Races.OpenOn("road 40", "jump 18 5", "road 40", "finish");
        var truck = Game.Player.Truck!.TruckController!;
        Game.Player.HasFlipped = true;
        game.Hold(Key.Right);
        game.Run(0.5);
        // The first x over water, plus 8, is meant to lie well inside the gap. First throws if the
        // course has no water in this range. The truck is then put 1 below the line of the course,
        // so it is already falling in.
        float gap = Enumerable.Range(0, 200).First(x => Game.Course!.WaterAt(x) != null) + 8;
        truck.ResetPosition(gap, Game.Course!.Line.HeightAt(gap) - 1, isReplay: false);
        truck.RigidBodyNear.Motion = truck.RigidBodyFar.Motion = BodyMotion.Dynamic;
        Turn(game, 200);
        var time = game.World.Time;
        // Waits for whichever comes first, so the check below fails if time slows down before the
        // vehicle is lost.
        game.RunUntil(() => truck.IsDead || time.Scale < 1);
        Assert.True(truck.IsDead);
    }

    [Fact]
    public void Whoever_stands_where_the_way_leads_back_is_told_so_until_he_goes()
    {
        using var game = Races.OpenOn("road 20", "zigzag", "road 40", "finish");
        var race = game.Find<UIHudScreen>();
        game.Hold(Key.Right);
        game.Run(8);
        Assert.False(race.m_brakeFinger.IsThere());
        // The hint is patient: there is none after 8 seconds of gas, but one after 8 + 9 = 17.
        game.Run(9);
        Assert.Equal((true, "←", "GO BACKWARDS!"), (race.m_brakeFinger.IsThere(), race.m_brakePedal.Key, race.m_brakeFinger.Text.Text));
        game.Release(Key.Right);
        game.Hold(Key.Left);
        game.Run(1.5);
        Assert.False(race.m_brakeFinger.IsThere());
    }

    public static TheoryData<string> Vehicles => [.. BobbleRally.Studio.Drive.Vehicles];

    // The race itself starts with either pedal.
    [Theory]
    [MemberData(nameof(Vehicles))]
    public void Whoever_begins_with_the_brake_is_shown_the_gas_for_as_long_as_he_needs(string vehicle)
    {
        // Opened without Races.Open, because stage and vehicle have to be chosen before the player
        // is let in.
        using var game = HeadlessGame.Open(prepare: world =>
        {
            world.Own<DeveloperStart>().Stage = "Forest1";
            world.Own<DeveloperStart>().Vehicle = vehicle;
        });
        game.LetPlayerIn();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
        var race = game.Find<UIHudScreen>();
        var truck = Game.Player.Truck!.TruckController!;
        // Four seconds without a pedal bring no finger. Holding the brake does, and the finger has
        // to outlast 5 + 15 = 20 seconds of it.
        game.Run(4);
        Assert.False(race.m_airFinger.IsThere());
        game.Hold(Key.Left);
        game.Run(5);
        Assert.Equal((vehicle, true, "GAS"), (Game.Player.Truck.Name, race.m_airFinger.IsThere(), race.m_airFinger.Text.Text));
        game.Run(15);
        Assert.Equal((false, true), (truck.IsDead, race.m_airFinger.IsThere()));
        game.Release(Key.Left);
        game.Hold(Key.Right);
        game.Run(2);
        Assert.Equal((true, false), (truck.PlayerPosition > 0, race.m_airFinger.IsThere()));
    }

    [Fact]
    public void Whoever_comes_too_fast_to_the_first_raised_bridge_is_shown_the_brake_until_he_obeys()
    {
        using var game = Races.OpenOn("road 60", "drawbridge up", "road 40", "finish");
        var race = game.Find<UIHudScreen>();
        var (level, truck) = (Game.Level!, Game.Player.Truck!.TruckController!);
        game.Hold(Key.Right);
        game.RunUntil(() => race.m_brakeFinger.IsThere());
        // The finger must leave room to stop without coming far too early: the stop is still 30 to
        // 80 ahead when it appears.
        Assert.InRange(level.StopAfter(truck.PlayerPosition)!.Value.Way, 30, 80);
        game.Release(Key.Right);
        game.Hold(Key.Left);
        game.RunUntil(() => truck.RigidBodyNear.Velocity.X < 1);
        game.Release(Key.Left);
        // Braking hides the finger, but the stop isn't counted yet. SeenStops is 0 here and 1
        // after the finish.
        Assert.Equal((false, 0), (race.m_brakeFinger.IsThere(), Game.Player.SeenStops));
        // No stop ahead means that the way is free and gas can be given again.
        game.RunUntil(() => level.StopAfter(truck.PlayerPosition) == null);
        game.Hold(Key.Right);
        game.RunUntil(() => level.PlayerHasFinished);
        Assert.Equal((false, false, 1), (race.m_brakeFinger.IsThere(), truck.IsDead, Game.Player.SeenStops));
    }

    [Theory]
    [InlineData("powder 4")]
    [InlineData("drawbridge up 0.8")]
    public void Whoever_does_only_what_the_screen_says_gets_past(string danger)
    {
        using var game = Races.OpenOn("road 60", danger, "road 40", "finish");
        var race = game.Find<UIHudScreen>();
        var (level, truck) = (Game.Level!, Game.Player.Truck!.TruckController!);
        var signs = new List<string>();
        // This driver knows nothing but the sign. No sign means gas, BRAKE means the brake, and
        // any other text, such as WAIT!, means neither pedal.
        while (!level.PlayerHasFinished)
        {
            Assert.False(truck.IsDead, $"{truck.CauseOfDeath} after {string.Join(", ", signs)}");
            string sign = race.m_brakeFinger.IsThere() ? race.m_brakeFinger.Text.Text : race.m_airFinger.IsThere() ? race.m_airFinger.Text.Text : "";
            // Comparing with the last entry, or with an empty text at first, keeps the opening
            // stretch without a sign out of the list. The blank that ends the list therefore comes
            // after the danger.
            if (sign != signs.LastOrDefault("")) signs.Add(sign);
            if (sign == "") game.Hold(Key.Right);
            else game.Release(Key.Right);
            if (sign == "BRAKE") game.Hold(Key.Left);
            else game.Release(Key.Left);
            game.World.Frame();
        }
        Assert.Equal(["BRAKE", "WAIT!", ""], signs);
    }

    /// <summary>He has got past enough of them, but forgets about one.</summary>
    [Theory]
    [InlineData("powder 4")]
    [InlineData("drawbridge up 0.8")]
    public void Whoever_loses_where_he_should_have_braked_is_told_again(string danger)
    {
        using var game = Races.OpenOn("road 60", danger, "road 40", "finish");
        // With five stops behind him, the player holds the gas until he is lost. The count must
        // then have fallen from 5 to 3, so that the lesson is due again.
        Game.Player.SeenStops = 5;
        game.Hold(Key.Right);
        game.RunUntil(() => Game.Player.Truck!.TruckController!.IsDead);
        game.Run(0.1);
        Assert.Equal(3, Game.Player.SeenStops);
    }

    [Fact]
    public void A_jump_before_a_raised_bridge_has_its_own_finger_and_then_the_brake_is_shown_again()
    {
        using var game = Races.OpenOn("road 60", "drawbridge up", "road 40", "finish");
        var race = game.Find<UIHudScreen>();
        var truck = Game.Player.Truck!.TruckController!;
        game.Hold(Key.Right);
        game.RunUntil(() => race.m_brakeFinger.IsThere());
        // Each body gets the same push, so that the parts of the vehicle leave the ground
        // together. The turn then makes the landing dangerous enough for a hint.
        foreach (var body in truck.Owner.FindAllBelow<Body>()) body.Velocity += new Vector2(4, 9);
        Turn(game, 90);
        game.RunUntil(() => race.m_airFinger.IsThere());
        Assert.False(race.m_brakeFinger.IsThere());
        game.Release(Key.Right);
        game.RunUntil(() => truck.AreWheelsGrounded);
        game.Run(0.2);
        Assert.Equal((false, true), (race.m_airFinger.IsThere(), race.m_brakeFinger.IsThere()));
    }

    /// <summary>The player fears for the mascot, and lets go as soon as the nose rises a little. A longer run-up wouldn't help.</summary>
    [Fact]
    public void Whoever_slides_back_into_a_hanging_bridge_again_and_again_is_told_to_hold_the_gas()
    {
        using var game = Races.OpenOn("road 30", "bridge droopy 19", "road 40", "finish");
        var race = game.Find<UIHudScreen>();
        var truck = Game.Player.Truck!.TruckController!;
        // The angle of the nose, in degrees, at which this player lets go. It rises from 25 to 45
        // only when the finger at the gas says NOW HOLD!, so the 45 at the end proves that the
        // hint was shown.
        float courage = 25;
        while (truck.PlayerPosition < 65)
        {
            Assert.False(truck.IsDead);
            if (race.m_airFinger.IsThere() && race.m_airFinger.Text.Text == "NOW HOLD!") courage = 45;
            // The angle can go beyond a full turn. The remainder brings it into the range from
            // -180 to 180, so 350 counts as -10 and the gas is held.
            if (MathF.IEEERemainder(truck.RigidBodyNear.Angle, 360) < courage) game.Hold(Key.Right);
            else game.Release(Key.Right);
            game.World.Frame();
        }
        Assert.Equal((45, false), (courage, race.m_airFinger.IsThere()));
    }

    /// <summary>There, the same pedal is needed next. In the air, it would only lower the nose.</summary>
    [Fact]
    public void Before_a_raised_bridge_the_finger_leaves_the_brake_as_soon_as_it_is_let_go()
    {
        using var game = Races.OpenOn("road 30", "drawbridge up", "road 40", "finish");
        var race = game.Find<UIHudScreen>();
        var truck = Game.Player.Truck!.TruckController!;
        // Having flipped before keeps the flip lesson out of this jump.
        Game.Player.HasFlipped = true;
        game.Hold(Key.Right);
        game.RunUntil(() => race.m_brakeFinger.IsThere());
        game.Release(Key.Right);
        game.Hold(Key.Left);
        // The brake that was pressed for the bridge is still held in the air, where its finger has
        // to ask for the opposite.
        Throw(game, height: 20, turn: 90);
        Assert.Equal((true, "LET GO!"), (race.m_brakeFinger.IsThere(), race.m_brakeFinger.Text.Text));
        game.Release(Key.Left);
        game.Run(0.2);
        // The truck must still be flying, or the finger could have gone because of the landing.
        Assert.Equal((false, false), (race.m_brakeFinger.IsThere(), truck.AreWheelsGrounded));
    }

    [Fact]
    public void Whoever_has_backed_against_the_wall_behind_the_start_is_shown_the_gas_in_time()
    {
        using var game = Races.Open();
        var race = game.Find<UIHudScreen>();
        game.Hold(Key.Left);
        game.RunUntil(() => race.m_airFinger.IsThere());
        Assert.Equal("GAS", race.m_airFinger.Text.Text);
        // Two more seconds against the wall must not cost the run.
        game.Run(2);
        game.Release(Key.Left);
        game.Hold(Key.Right);
        game.Run(4);
        Assert.Equal((false, false), (race.m_airFinger.IsThere(), Game.Player.Truck!.TruckController!.IsDead));
        Assert.True(Game.Player.Truck.TruckController.PlayerPosition > 0);
    }

    [Theory]
    [InlineData(Key.Right, true, true)]
    [InlineData(Key.Right, true, false)]
    [InlineData(Key.Right, false, true)]
    [InlineData(Key.Left, true, true)]
    public void Whoever_would_come_down_on_his_roof_is_told_to_let_go_of_what_he_holds(Key pedal, bool isHeld, bool hasFlipped)
    {
        using var game = Races.Open();
        var race = game.Find<UIHudScreen>();
        Game.Player.HasFlipped = hasFlipped;
        game.Hold(pedal);
        game.Run(0.5);
        // Only a held pedal can be let go of. With the gas released beforehand, no finger appears
        // and SavedJumps stays 0.
        if (!isHeld) game.Release(pedal);
        Throw(game, height: 20, turn: 90);
        // The finger belongs to the pedal that does the harm: the gas for Right, the brake for
        // Left.
        Assert.Equal((isHeld && pedal == Key.Right, isHeld && pedal == Key.Left), (race.m_airFinger.IsThere(), race.m_brakeFinger.IsThere()));
        game.Release(pedal);
        game.Run(4);
        Assert.Equal((false, false, isHeld ? 1 : 0), (race.m_airFinger.IsThere(), race.m_brakeFinger.IsThere(), Game.Player.SavedJumps));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void What_has_been_done_in_a_jump_needs_no_explaining(bool letsGo, bool brakes)
    {
        using var game = Races.Open();
        Game.Player.HasFlipped = true;
        // A flip and twenty saved jumps silence the other lessons, so the popups marked as shown
        // depend on the keys alone: 2 stands for letting go in the air, 1 for braking there.
        Game.Player.SavedJumps = 20;
        game.Hold(Key.Right);
        game.Run(0.5);
        Throw(game, height: 6);
        if (letsGo) game.Release(Key.Right);
        if (brakes) game.Tap(Key.Left);
        game.Run(3);
        Assert.Equal((brakes, letsGo), (UITutorialPopup.IsShown(1), UITutorialPopup.IsShown(2)));
    }

    [Theory]
    [InlineData(4, true, true)]
    [InlineData(5, false, true)]
    [InlineData(20, false, false)]
    public void Whoever_has_been_told_before_may_think_of_it_himself(int savedJumps, bool isToldAtOnce, bool isTold)
    {
        using var game = Races.Open();
        Game.Player.HasFlipped = true;
        Game.Player.SavedJumps = savedJumps;
        game.Hold(Key.Right);
        game.Run(0.5);
        // Throw takes 11 frames and the Turn below another 11. With 4 saved jumps the hint is
        // there after the first, with 5 only after the second, and with 20 after neither.
        Throw(game, height: 15, turn: 90);
        Assert.Equal(isToldAtOnce, game.Find<UIHudScreen>().m_airFinger.IsThere());
        Turn(game, 90);
        Assert.Equal(isTold, game.Find<UIHudScreen>().m_airFinger.IsThere());
    }

    [Theory]
    [InlineData(2, 0, true)]
    [InlineData(1, 0, false)]       // other lessons come first
    [InlineData(2, 8, false)]
    public void Whoever_lets_go_with_the_nose_up_learns_what_the_brake_is_good_for(int savedJumps, int loweredNoses, bool isTold)
    {
        using var game = Races.Open();
        var race = game.Find<UIHudScreen>();
        Game.Player.HasFlipped = true;
        Game.Player.SavedJumps = savedJumps;
        Game.Player.LoweredNoses = loweredNoses;
        game.Hold(Key.Right);
        game.Run(0.5);
        game.Release(Key.Right);
        Throw(game, height: 20, turn: 90);
        Assert.Equal((isTold, isTold), (race.m_brakeFinger.IsThere(), game.World.Time.Scale < 1));
        // The other two rows end here: one has too few saved jumps for this lesson, the other has
        // lowered the nose often enough.
        if (!isTold) return;
        Assert.Equal(("←", "NOSE DOWN!"), (race.m_brakePedal.Key, race.m_brakeFinger.Text.Text));
        game.Hold(Key.Left);
        while (race.m_brakeFinger.Text.Text != "LET GO!") game.World.Frame();
        game.Release(Key.Left);
        game.Run(0.2);
        // Time is normal again and the lowered nose is counted once the brake is released, without
        // waiting for the landing.
        Assert.Equal((false, 1, 1), (race.m_brakeFinger.IsThere(), game.World.Time.Scale, Game.Player.LoweredNoses));
        while (!Game.Player.Truck!.TruckController!.AreWheelsGrounded) game.World.Frame();
        // Obeying both hints must bring the vehicle down nearly level, within 12 degrees either
        // way.
        Assert.InRange(MathF.IEEERemainder(Game.Player.Truck.TruckController.RigidBodyNear.Angle, 360), -12, 12);
    }

    /// <summary>A pedal that is pressed just after the take-off is still meant for the road, and hardly turns the vehicle.</summary>
    [Theory]
    [InlineData(false, Key.Right, 300)]
    [InlineData(true, Key.Left, -40)]
    public void Whoever_takes_off_without_a_pedal_and_does_at_once_what_a_lesson_says_turns_the_vehicle(bool hasFlipped, Key pedal, float least)
    {
        using var game = Races.Open();
        var race = game.Find<UIHudScreen>();
        Game.Player.HasFlipped = hasFlipped;
        Game.Player.SavedJumps = 2;
        game.Hold(Key.Right);
        game.Run(0.5);
        game.Release(Key.Right);
        game.Run(0.2);
        // The two lessons need different jumps: high and level for the flip, lower and already
        // turning for the brake.
        Throw(game, height: hasFlipped ? 20 : 60, turn: hasFlipped ? 90 : 0);
        game.RunUntil(() => race.m_airFinger.Text.Text == "NOW HOLD!" || race.m_brakeFinger.Text.Text == "NOSE DOWN!");
        var body = Game.Player.Truck!.TruckController!.RigidBodyNear;
        float angle = body.Angle, furthest = 0;
        game.Hold(pedal);
        while (!Game.Player.Truck.TruckController.AreWheelsGrounded && !Game.Player.Truck.TruckController.IsDead)
        {
            game.World.Frame();
            // MaxMagnitude keeps the sign of the larger swing, so -50 stays when 20 follows. The
            // check below compares sizes only: -40 asks for more than 40 degrees in either
            // direction.
            furthest = MathF.MaxMagnitude(furthest, body.Angle - angle);
        }
        Assert.True(MathF.Abs(furthest) > MathF.Abs(least), $"It turns by {furthest:F0} degrees.");
    }

    [Fact]
    public void Who_ignores_the_flip_is_asked_once_more_and_then_left_alone()
    {
        using var game = Races.Open();
        Game.Player.SavedJumps = 20;        // needs no help to land
        game.Hold(Key.Right);
        game.Run(0.5);
        // A jump is ignored when the hint runs out with the gas still held. The low throw ends it
        // on the ground, and after two such rounds the third jump must show nothing.
        for (int jump = 1; jump <= 2; jump++)
        {
            Throw(game);
            Assert.True(game.Find<UIHudScreen>().m_airFinger.IsThere());
            game.Run(2.6);
            Assert.False(game.Find<UIHudScreen>().m_airFinger.IsThere());
            Throw(game, height: 5);
            game.Run(0.5);          // the vehicle has landed on its wheels
        }
        Throw(game);
        Assert.False(game.Find<UIHudScreen>().m_airFinger.IsThere());
    }

    [Fact]
    public void Time_runs_on_for_who_ignores_the_flip_or_leaves_in_the_middle_of_it()
    {
        using var game = Races.Open();
        Game.Player.SavedJumps = 20;        // needs no help to land
        game.Hold(Key.Right);
        game.Run(0.5);
        Throw(game);
        game.Run(2.6);
        Assert.Equal((false, 1), (game.Find<UIHudScreen>().m_airFinger.IsThere(), game.World.Time.Scale));
        // One request for a flip is still left, so the next throw slows time again and Quit comes
        // in the middle of the lesson.
        Game.Level!.Reset();
        game.Run(0.5);
        Throw(game);
        Assert.True(game.World.Time.Scale < 1);
        Game.Level!.Quit();
        game.Run(0.5);
        Assert.True(game.World.Time.Scale is 0 or 1);       // time stands still in the garage
    }

    /// <summary>However long the pause is, and although the pedal is still held.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Time_is_still_slow_after_a_pause_in_the_middle_of_a_lesson(bool hasFlipped)
    {
        using var game = Races.Open();
        var race = game.Find<UIHudScreen>();
        Game.Player.HasFlipped = hasFlipped;
        game.Hold(Key.Right);
        game.Run(0.5);
        Throw(game, height: hasFlipped ? 20 : 60, turn: hasFlipped ? 90 : 0);
        // The pause stops time altogether, and resuming must bring back the slow scale of the
        // lesson and not 1.
        race.OnPausedClicked();
        game.Run(5);
        Assert.Equal(0, game.World.Time.Scale);
        game.Find<UIPauseScreen>().OnResumeClicked();
        game.Run(0.3);
        Assert.Equal(("LET GO!", true, true), (race.m_airFinger.Text.Text, race.m_airFinger.IsThere(), game.World.Time.Scale < 1));
    }

    [Fact]
    public void The_next_race_says_once_what_a_new_part_does()
    {
        using var game = Races.Open();
        var news = game.Find<UIHudScreen>().m_news;
        Game.Player.Truck!.UpgradeComponents[0].AwardUpgrade(fromAd: false);
        game.Run(0.5);
        // The news is held back until a pedal starts the race.
        Assert.Equal("", news.Headline.Text);
        game.Hold(Key.Right);
        game.Run(0.5);
        Assert.Equal("SPEED 2", news.Headline.Text);
        // Emptied by hand, so that a repeated message would be noticed after the reset.
        news.Headline.Text = "";
        Game.Level!.Reset();
        game.Run(0.5);
        Assert.Equal("", news.Headline.Text);
    }

    // Throws the vehicle into the air. Without a height, it is high enough for a flip.
    private static void Throw(HeadlessGame game, float height = 60, float turn = 0)
    {
        var truck = Game.Player.Truck!.TruckController!;
        truck.ResetPosition(20, height, isReplay: false);
        // Bodies have to be dynamic to fall, so both are set after the move. Turn then lets 11
        // frames pass even for a turn of 0, so callers see the hints as they are shortly after the
        // take-off.
        truck.RigidBodyNear.Motion = truck.RigidBodyFar.Motion = BodyMotion.Dynamic;
        Turn(game, turn);
    }

    // Turns the vehicle for about a third of a second.
    private static void Turn(HeadlessGame game, float turn)
    {
        var truck = Game.Player.Truck!.TruckController!;
        for (int i = 0; i < 11; i++)
        {
            // Set anew in each frame, so that pedals and physics can't wear the turn down
            // meanwhile. With 0, the rotation is left to the game.
            if (turn != 0) truck.RigidBodyNear.AngularVelocity = truck.RigidBodyFar.AngularVelocity = turn;
            game.World.Frame();
        }
    }
}
