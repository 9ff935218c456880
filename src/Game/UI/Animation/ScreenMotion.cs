// The ways in which screens and popups come and go. A new screen needs only one line:
//     Animator.Controller = ScreenMotion.Screen("Items", ("Title", new(0, 140)), ("Play", new(0, -220)));
using System.Numerics;
using Engine;

namespace BobbleRally;

public static class ScreenMotion
{
    private const float k_barIn = 0.25f, k_out = 0.14f, k_fade = 0.12f, k_itemGap = 0.04f;
    private const float k_windowIn = 0.28f, k_shadeIn = 0.15f, k_hop = 0.42f, k_nod = 0.9f, k_patience = 0.4f;

    /// <summary>The child that holds a popup's window, and the dark layer behind it.</summary>
    public const string PopupFrame = "Frame";

    /// <summary>The window springs open while everything behind it darkens.</summary>
    public static readonly AnimationController Popup = PopupAfter(0);

    /// <summary>The same after a short delay, for popups that usually close before anybody could read them.</summary>
    public static readonly AnimationController PatientPopup = PopupAfter(k_patience);

    /// <summary>The headline falls into the picture, and what stands beside it glides in.</summary>
    public static readonly AnimationController Results = Transitions(
        new AnimationClip().Fade("", 1, 0.12f, from: 0).Scale("Headline", 1, 0.25f, Ease.BackOut, from: 1.3f)
            .Move("Side", Vector2.Zero, 0.3f, Ease.CubicOut, from: new(460, 0)),
        new AnimationClip().Fade("", 0, 0.12f, at: 0.12f));

    /// <summary>A vehicle that bounces on the spot, shown while the player has to wait.</summary>
    public static readonly AnimationController Driving = new(new AnimationState("Drives", new AnimationClip()
        .Move("", new(0, 5), k_hop, Ease.Wave, from: Vector2.Zero).Move("", new(0, 3), k_hop, Ease.Wave, from: Vector2.Zero, at: k_hop)
        .Turn("", 1.5f, 2 * k_hop, Ease.Wave, from: -1).Looping()));

    /// <summary>What the wind carries crosses the picture from right to left.</summary>
    public static readonly AnimationController Rushing =
        new(new AnimationState("Rushes", new AnimationClip().Move("*", new(-1100, 0), k_nod, from: Vector2.Zero, gap: k_nod / 5).Lasting(2 * k_nod).Looping()));

    /// <summary>Something goes on, and nobody knows for how long: a wave runs along a row.</summary>
    public static readonly AnimationController Waiting = new(new AnimationState("Waits", new AnimationClip()
        .Scale("*", 1.5f, k_hop, Ease.Wave, from: 0.8f, gap: k_hop / 3).Fade("*", 1, k_hop, Ease.Wave, from: 0.6f, gap: k_hop / 3).Lasting(3 * k_hop).Looping()));

    /// <summary>A vehicle that lies on its back in the air.</summary>
    public static readonly AnimationController Flipping =
        new(new AnimationState("Flips", new AnimationClip().Turn("", 188, 2 * k_nod, Ease.Wave, from: 148).Looping()));

    /// <summary>Toys that stand about are never quite still.</summary>
    public static readonly AnimationController Swaying =
        new(new AnimationState("Sways", new AnimationClip().Turn("", 1.6f, 2 * k_nod, Ease.Wave, from: -1.6f).Looping()));

    /// <summary>Moves down and up again, to show the player what to press.</summary>
    public static readonly AnimationController Pointing = new(new AnimationState("Points", new AnimationClip()
        .Move("", new(0, -16), k_nod, Ease.Wave, from: new(0, 6)).Looping()));

    /// <summary>
    /// Bars glide in from the given directions, and the items of a list or row follow one after another. The old screen stays below until the new one
    /// covers it, so that the dark background never shows.
    /// </summary>
    public static AnimationController Screen(string? items, params (string Path, Vector2 From)[] bars)
    {
        var comesIn = new AnimationClip().Fade("", 1, k_fade, from: 0);
        var goesOut = new AnimationClip().Fade("", 0, k_fade, at: k_fade);
        foreach (var (path, from) in bars)
        {
            comesIn.Move(path, Vector2.Zero, k_barIn, Ease.CubicOut, from);
            goesOut.Move(path, from / 2, k_out, Ease.QuadIn).Fade(path, 0, k_fade);
        }
        var controller = Transitions(comesIn, goesOut);
        return items == null ? controller : controller.Layer(new AnimationState("Items", new AnimationClip()
            .Scale($"{items}/*", 1, k_barIn, Ease.BackOut, from: 0.6f, gap: k_itemGap)
            .Fade($"{items}/*", 1, k_fade, from: 0, gap: k_itemGap)));
    }

    /// <summary>Great news: a headline, then the name of what has come, and then all else.</summary>
    public static AnimationController Announcement(float headline, float name, string about) => Transitions(
        new AnimationClip()
            .Fade("Title", 1, 0.1f, from: 0, at: headline).Scale("Title", 1, 0.3f, Ease.BackOut, from: 1.8f, at: headline)
            .Fade("Name", 1, 0.08f, from: 0, at: name).Scale("Name", 1, 0.35f, Ease.BackOut, from: 2.4f, at: name)
            .Fade(about, 1, 0.2f, from: 0, at: name + 0.4f)
            .Fade("Foot", 1, 0.1f, from: 0, at: name + 0.45f).Scale("Foot", 1, 0.28f, Ease.BackOut, from: 0.6f, at: name + 0.45f),
        new AnimationClip().Fade("", 0, 0.16f));

    /// <summary>Custom transitions. They report to the screen manager when they begin and end.</summary>
    public static AnimationController Transitions(AnimationClip comesIn, AnimationClip goesOut) => new(
        new AnimationState("In", comesIn).With(Reporting(UIEventCode.Screen_WillTransitionIn, UIEventCode.Screen_HasTransitionedIn)).Then("Normal"),
        new AnimationState("Normal"),
        new AnimationState("Out", goesOut).With(Reporting(UIEventCode.Screen_WillTransitionOut, UIEventCode.Screen_HasTransitionedOut))
            .On(ScreenManager.kTransitionOutTrigger).Then("Gone"),
        new AnimationState("Gone"));

    private static AnimationController PopupAfter(float wait) => Transitions(
        new AnimationClip()
            .Fade($"{PopupFrame}/Shade", 0, 0, from: 0).Fade($"{PopupFrame}/Window", 0, 0, from: 0)
            .Fade($"{PopupFrame}/Shade", Frame.Darkness, k_shadeIn, from: 0, at: wait)
            .Scale($"{PopupFrame}/Window", 1, k_windowIn, Ease.BackOut, from: 0.7f, at: wait)
            .Fade($"{PopupFrame}/Window", 1, k_fade, from: 0, at: wait),
        new AnimationClip()
            .Fade($"{PopupFrame}/Shade", 0, k_out)
            .Scale($"{PopupFrame}/Window", 0.9f, k_out, Ease.QuadIn)
            .Fade($"{PopupFrame}/Window", 0, k_out));

    private static Func<StateBehaviour> Reporting(UIEventCode begins, UIEventCode ends) => () => new ScreenTransitionUIEventCodeBroadcast(begins, ends);
}
