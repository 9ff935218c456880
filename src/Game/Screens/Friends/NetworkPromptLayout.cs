/*
 * Builds the prompt that UIFacebookPromptScreen runs: it creates the parts and hands the screen
 * those it fills in later, namely the explanation, the amount and the reward panel. Both buttons
 * lead to the screen's OnClicked, so the layout itself decides nothing.
 */
using Engine;

namespace BobbleRally;

/// <summary>The player and two friends on a podium between their vehicles, and one large button.</summary>
internal static class NetworkPromptLayout
{
    /// <summary>
    /// Note, Yes and No are the names that Build gives its parts, so a part that is renamed there
    /// has to be renamed here too.
    /// </summary>
    private static readonly AnimationController s_motion = ScreenMotion.Screen(
        null, ("Title", new(0, 140)), ("Note", new(480, 0)), ("Yes", new(0, -220)), ("No", new(-260, 0)));

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIFacebookPromptScreen>(s_motion);
        screen.DisableGameRendering = true;
        Kit.Title("NETWORK_TITLE", 84, Styles.Shout).In(screen).At(Corner.Top, 0, 12, 1200, 100);
        var note = Kit.Panel("Note", Styles.Glass).In(screen).At(Corner.BottomRight, 24, 18, 372, 106);
        screen.m_explanation = Kit.Text("", name: "Explanation").In(note).At(Corner.Middle, 0, 0, 346, 98);

        var yes = Kit.MainButton("Yes", "NETWORK_YES", 56).In(screen).At(Corner.Bottom, 0, 14, 430, 96);
        var reward = Kit.Panel("Reward", Styles.Glass with { Radius = 28, Edge = 0xffffff, Border = 4, Alpha = 1 }).In(yes).At(Corner.TopRight, -14, -42, 200, 54);
        Kit.Icon("gem").In(reward).At(Corner.Left, 18, 0, 46, 46);
        screen.m_incentiveAmountText = Kit.Title("", 34, Styles.Display, "Amount").In(reward).At(Corner.Right, 22, 0, 104, 42);
        // The screen hides this whole panel when there is no reward left to pay, which leaves the
        // plain button.
        screen.m_incentiveInfo = reward;
        var no = Kit.Button("No", Styles.Blue, "NETWORK_NOT_NOW", 28).In(screen).At(Corner.BottomLeft, 24, 18, 230, 76);
        yes.Clicked += () => screen.OnClicked(login: true);
        no.Clicked += () => screen.OnClicked(login: false);
        screen.FirstSelectedUIObject = yes;
    }
}
