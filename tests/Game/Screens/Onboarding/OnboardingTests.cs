/*
 * Plays through the first start of the game with simulated clicks, keys and pointer moves, and
 * checks the age gate and the choice of an avatar that follows it. Open deletes the stored
 * "IsChild" before the world starts and runs 45 frames, after which the age gate is on top. The
 * tests then set the wheel in different ways and compare its Chosen text. Except for fixed years,
 * expected years are counted back from the world's own clock, so they don't depend on the day on
 * which the tests run.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class OnboardingTests
{
    /// <summary>
    /// Only the year counts, not the birthday. With the clock in 2026, age 13 chooses "2013" and is
    /// a child, and age 14 chooses "2012" and isn't. So 13 and 14 are the two sides of the limit.
    /// </summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(13, true)]
    [InlineData(14, false)]
    [InlineData(60, false)]
    public void Only_who_is_grown_up_is_known_to_the_services(int age, bool isChild)
    {
        using var game = Open(out var gate);
        game.Click(gate.m_playButton.Owner);
        game.Run(1.5);
        Assert.Equal((gate, false), (Game.ScreenManager.TopScreen, Game.Player.HasToldAge));      // without a year, the player can't go on
        Assert.Equal(ControlTexts.HowToTurn, gate.m_question.Text);
        // The same button that led nowhere before leads on once the wheel stands on a year.
        gate.m_wheel.Choose($"{game.World.Time.UtcNow.ToLocalTime().Year - age}");
        game.Run(0.3);
        game.Click(gate.m_playButton.Owner);
        game.Run(2);
        Assert.IsType<UIChooseAvatarScreen>(Game.ScreenManager.TopScreen);
        // The player's own flag and the one that the backend passes on have to agree.
        Assert.Equal((isChild, isChild), (Game.Player.IsChild, BraskBackend.Get.IsForChildren));
    }

    [Fact]
    public void Whoever_the_player_chooses_rides_along_on_the_vehicle_which_waits_at_the_start()
    {
        // These are places in m_faces. The models asserted below show which mascot belongs to
        // which place.
        const int Frog = 3, Bear = 1;
        using var game = Open(out var gate);
        var truck = Game.Player.Truck!.TruckController!;
        // Taken before the gate is answered, so that the comparison below notices if the vehicle
        // rolls away behind the screens.
        float start = truck.RigidBodyNear.Position.X;
        gate.m_wheel.Choose("1990");
        game.Run(0.3);
        game.Click(gate.m_playButton.Owner);
        game.Run(3);
        var faces = (UIChooseAvatarScreen)Game.ScreenManager.TopScreen!;
        game.Click(faces.m_faces[Frog].Owner);
        game.Click(faces.m_confirmButton.Owner);
        game.Run(1.5);
        Assert.IsType<UIHomeScreen>(Game.ScreenManager.TopScreen);
        Assert.Equal(start, truck.RigidBodyNear.Position.X, 0.5f);
        var mascot = Assert.Single(truck.Owner.FindAllBelow<MascotToy>());
        Assert.Equal("models/mascot_frog", mascot.Owner.Child("Toy")!.Require<ModelView>().Model);

        // The second visit leaves with Escape instead of the confirm button, and the choice holds
        // all the same. Assert.Single also shows that the bear has replaced the frog and doesn't
        // ride beside it.
        game.Click(game.Find<UIHomeScreen>().FaceButton.Owner);
        game.Run(1.5);
        game.Click(faces.m_faces[Bear].Owner);
        game.Tap(Key.Escape);
        game.Run(1.5);
        Assert.IsType<UIHomeScreen>(Game.ScreenManager.TopScreen);
        Assert.Equal("models/mascot_bear", Assert.Single(truck.Owner.FindAllBelow<MascotToy>()).Owner.Child("Toy")!.Require<ModelView>().Model);
    }

    [Fact]
    public void The_wheel_goes_from_this_year_to_1900_and_opens_on_none()
    {
        using var game = Open(out var gate);
        Assert.Equal(UIAgeGateScreen.k_dummy, gate.m_wheel.Chosen);
        var years = UIAgeGateScreen.Years(2026).ToList();
        // From 2026 down to 1900 there are 127 years. The "----" among them makes 128, and one
        // more entry at each end makes 130. So the newest year is at index 1 and the oldest is the
        // last but one.
        Assert.Equal((130, "2026", "1900"), (years.Count, years[1], years[^2]));
        Assert.Equal(["2008", "----", "2007"], years.SkipWhile(year => year != "2008").Take(3));        // among those who just grew up
        // Far more steps than there are entries. The wheel has to stop at the newest year, not on
        // the entry before it, and not come round from the other end.
        gate.m_wheel.Turn(-500);
        game.Run(0.5);
        Assert.Equal($"{game.World.Time.UtcNow.ToLocalTime().Year}", gate.m_wheel.Chosen);
    }

    /// <summary>
    /// The wheel starts on "----", between the ages 18 and 19. One step down gives 19 and one step
    /// up 18. A key held for three frames still makes one step, while after 40 frames it has
    /// repeated: ten steps down lead to 28.
    /// </summary>
    [Theory]
    [InlineData(Key.Down, 1, 19)]
    [InlineData(Key.Down, 3, 19)]
    [InlineData(Key.PadUp, 1, 18)]
    [InlineData(Key.Down, 40, 28)]
    public void The_first_key_turns_the_wheel_for_whoever_comes_from_the_mouse(Key key, int frames, int age)
    {
        using var game = Open(out var gate, movesMouse: true);
        game.Hold(key);
        for (int i = 0; i < frames; i++) game.World.Frame();
        game.Release(key);
        game.Run(0.5);
        Assert.Equal($"{game.World.Time.UtcNow.ToLocalTime().Year - age}", gate.m_wheel.Chosen);
    }

    [Fact]
    public void A_turn_isn_t_lost_when_the_wheel_shows_in_the_same_moment_that_it_turns()
    {
        // No frame runs between the two calls, so the wheel has to keep the step while it is
        // nudged. One step down from "----" is the year of those who are 19.
        using var game = Open(out var gate);
        gate.m_wheel.Turn(1);
        gate.m_wheel.Nudge();
        game.Run(0.5);
        Assert.Equal($"{game.World.Time.UtcNow.ToLocalTime().Year - 19}", gate.m_wheel.Chosen);
    }

    [Fact]
    public void Typed_digits_lead_to_the_year()
    {
        using var game = Open(out var gate);
        foreach (var digit in (Key[])[Key.Digit1, Key.Digit9, Key.Digit5, Key.Digit4]) game.Tap(digit);
        game.Run(0.5);
        Assert.Equal("1954", gate.m_wheel.Chosen);
        Assert.Contains("1954", gate.m_question.Text, StringComparison.Ordinal);
    }

    /// <param name="speed">Units of the canvas per frame.</param>
    [Theory]
    [InlineData(4, 20, 24)]
    [InlineData(24, 29, 41)]
    [InlineData(50, 44, 64)]
    public void One_pull_leads_to_any_year_if_the_hand_is_quick(int speed, int youngest, int oldest)
    {
        // The pointer goes up from 540 towards 240 in each case. At speed 4 that takes 75 frames,
        // at 24 it takes 13 and at 50 only 6. The way is about the same, so the higher ages come
        // from the speed of the pull.
        using var game = Open(out var gate);
        float y = 540;
        game.World.Input.FeedPointer(new(1040, y));
        game.Hold(Key.MouseLeft);
        game.World.Frame();
        for (; y > 240; y -= speed)
        {
            game.World.Input.FeedPointer(new(1040, y));
            game.World.Frame();
        }
        // The hand rests for five frames before it lets go, and the ranges have to be reached
        // nevertheless.
        for (int frame = 0; frame < 5; frame++) game.World.Frame();
        game.Release(Key.MouseLeft);
        game.Run(1);
        int year = int.Parse(gate.m_wheel.Chosen, System.Globalization.CultureInfo.InvariantCulture);
        Assert.InRange(game.World.Time.UtcNow.ToLocalTime().Year - year, youngest, oldest);
    }

    private static HeadlessGame Open(out UIAgeGateScreen gate, bool movesMouse = false)
    {
        var game = HeadlessGame.Open(GameScenes.First, prepare: world => world.Preferences.Delete("IsChild"));
        for (int frame = 0; frame < 45; frame++)
        {
            // The pointer moves on in each frame, so the game has last heard from the mouse when a
            // test presses its first key.
            if (movesMouse) game.World.Input.FeedPointer(new(100 + 5 * frame, 300));
            game.World.Frame();
        }
        gate = (UIAgeGateScreen)Game.ScreenManager.TopScreen!;
        return game;
    }
}
