/*
 * Tests what a screen does for the elements below it: passing on its calls, ending their event
 * subscriptions, translating their texts and giving buttons a sound. The first three tests build a
 * bare world with a UIParentScreen and call its methods directly, while the last needs a
 * HeadlessGame for its audio. The nested Row counts events and notes its preparation, and Faulty
 * throws, so that the tests can see who was reached.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class UIElementTests
{
    [Fact]
    public void Subscriptions_end_with_the_screen_also_those_of_elements_hidden_meanwhile()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var screen = world.Create("Screen").Add<UIParentScreen>();
        var row = world.Create("Row", screen.Owner).Add<Row>();
        for (int showing = 1; showing <= 3; showing++)
        {
            // The row must be active again before the screen comes in, because the two later
            // rounds have hidden it.
            row.Owner.SetActive(true);
            screen.BroadcastOnWillTransitionIn();
            EventRouter.Global.RouteEvent(UIEventCode.ShowHudMessage);
            // One more per round. A subscription left over from an earlier round would count the
            // same event twice.
            Assert.Equal(showing, row.Heard);
            // Stays visible in round 1 and is hidden in rounds 2 and 3 before the screen goes, so
            // both ways of ending a subscription are covered.
            row.Owner.SetActive(showing == 1);
            screen.BroadcastOnWillTransitionOut();
            EventRouter.Global.RouteEvent(UIEventCode.ShowHudMessage);
            Assert.Equal(showing, row.Heard);
        }
        // The row is still hidden from round 3. Neither this call nor the destroyed screen may
        // leave a subscription that hears the last event.
        screen.BroadcastOnWillTransitionIn();
        screen.Owner.Destroy();
        EventRouter.Global.RouteEvent(UIEventCode.ShowHudMessage);
        Assert.Equal(3, row.Heard);
    }

    [Fact]
    public void An_inactive_screen_hears_that_it_will_become_active_and_an_error_stops_nobody_else()
    {
        var log = new List<string>();
        using var world = new World(new WorldSetup { Log = (_, text) => log.Add(text) });
        using var visit = world.Enter();
        var screen = world.Create("Screen").Add<UIParentScreen>();
        world.Create("Faulty", screen.Owner).Add<Faulty>();
        var row = world.Create("Row", screen.Owner).Add<Row>();
        // The call comes while the screen and everything below it are inactive, yet it has to
        // reach the row.
        screen.Owner.SetActive(false);
        screen.BroadcastOnWillBecomeActive();
        Assert.True(row.IsPrepared);
        // The exception is caught and logged exactly once instead of reaching the caller.
        Assert.Contains("Faulty", Assert.Single(log));
    }

    /// <summary>
    /// A leading ~ is cut off and the rest shown as it is: "Name" is a key here too, and looking it
    /// up would give "Wrong". Spaces stay, and an unknown key is shown itself.
    /// </summary>
    [Theory]
    [InlineData("~Name", "Name")]
    [InlineData("~", "")]
    [InlineData(" -12 ", " -12 ")]
    [InlineData("ONE", "TWO")]          // a translation that is another text's key
    [InlineData("UNKNOWN", "UNKNOWN")]
    public void Texts_are_translated_once_however_often_they_are_met(string key, string shown)
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        // Turning off the system language keeps the result independent of the machine that runs
        // the test.
        world.Resources.Add("texts/languages", new LocalizationSettings(["Game"], ["EN"]) { UseSystemLanguagePerDefault = false });
        world.Resources.Add("texts/en", new TextSheets
        {
            ["Game"] = new() { ["ONE"] = "TWO", ["TWO"] = "THREE", ["Name"] = "Wrong" },
        });
        var screen = world.Create("Screen").Add<UIParentScreen>();
        var label = world.Create("Label", screen.Owner).Add<Label>();
        label.Text = key;
        screen.LocaliseTextComponents();
        // The second pass meets "TWO", which is the translation of "ONE" but also a key.
        // Translating again would show "THREE".
        screen.LocaliseTextComponents();
        Assert.Equal(shown, label.Text);
        // A key given explicitly is translated even if the label already shows the same text, as
        // it does in the "ONE" case.
        UIElement.LocaliseStringToTextComponent(label, "TWO");
        Assert.Equal("THREE", label.Text);
    }

    /// <summary>
    /// Null stands for a button without the component, which must sound the same as Affirmative.
    /// None keeps the button silent.
    /// </summary>
    [Theory]
    [InlineData(null, true, false)]
    [InlineData(UIOverrideButtonSound.ButtonSoundType.Affirmative, true, false)]
    [InlineData(UIOverrideButtonSound.ButtonSoundType.Negative, false, true)]
    [InlineData(UIOverrideButtonSound.ButtonSoundType.None, false, false)]
    public void Every_button_clicks_unless_it_has_a_sound_of_its_own(UIOverrideButtonSound.ButtonSoundType? own, bool clicks, bool refuses)
    {
        using var game = HeadlessGame.Open();
        Button button = null!;
        game.World.Create("Screen", screen =>
        {
            screen.Add<UIParentScreen>();
            // The button sits two levels below the screen, so the screen has to look deeper than
            // its direct children.
            button = screen.World.Create("Button", screen.World.Create("Row", screen)).Add<Button>();
            if (own is { } sound) button.Owner.Add<UIOverrideButtonSound>().ButtonSound = sound;
        });
        button.Click();
        Assert.Equal((clicks, refuses), (Game.FrontEndAudio.ButtonClicked.IsPlaying, Game.FrontEndAudio.ButtonNegative.IsPlaying));
    }

    private sealed class Row : UIElement
    {
        public int Heard { get; private set; }
        public bool IsPrepared { get; private set; }

        public override void OnWillBecomeActive() => IsPrepared = true;

        public override void OnWillTransitionIn()
        {
            base.OnWillTransitionIn();
            // Each call adds a subscription and nothing here removes it, so Heard shows whether
            // the screen has ended the earlier ones.
            SubscribeToEvent(() => Heard++, UIEventCode.ShowHudMessage);
        }
    }

    private sealed class Faulty : UIElement
    {
        public override void OnWillBecomeActive() => throw new InvalidOperationException("Faulty on purpose");
    }
}
