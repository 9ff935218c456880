/*
 * Builds the popup UIFinale and the timeline that drives it. Build creates the controls, while
 * s_show calls the popup's methods in order: Gather, Present, OfferToGoOn and the salutes. The
 * times come from constants of UIFinale, so a change there moves the steps here too.
 */
using Engine;

namespace BobbleRally;

/// <summary>Only a headline and a button, around the stage in the middle. A timeline says what happens on it, in time with the tune.</summary>
internal static class FinaleLayout
{
    private const string k_headline = "Headline";
    private const int k_salutes = 4;
    private const float k_read = 0.6f;      // seconds until the player may go on

    private static readonly AnimationController s_motion = ScreenMotion.Transitions(
        new AnimationClip().Fade("", 1, 0.1f, from: 0), new AnimationClip().Fade("", 0, 0.16f));

    /// <summary>
    /// The first fade hides the headline at once; otherwise it would be visible before the chord.
    /// The clip is shared, so its callbacks get the popup as an argument and capture none.
    /// </summary>
    private static readonly AnimationController s_show = new(new AnimationState("Show", Salutes(new AnimationClip()
        .Fade(k_headline, 0, 0, from: 0)
        .Call<UIFinale>(UIFinale.k_landed, static popup => popup.Gather())
        .Call<UIFinale>(UIFinale.k_chord, static popup => popup.Present())
        .Fade(k_headline, 1, 0.1f, from: 0, at: UIFinale.k_chord).Scale(k_headline, 1, 0.3f, Ease.BackOut, from: 1.6f, at: UIFinale.k_chord)
        .Call<UIFinale>(UIFinale.k_chord + k_read, static popup => popup.OfferToGoOn()))));

    public static void Build(SceneObject owner)
    {
        var popup = owner.AddScreen<UIFinale>(s_motion);
        var show = popup.AddShow(s_show);
        // The timeline finds this box by name, so it must be inside the show and be called
        // k_headline.
        var headline = Interface.New<Box>(k_headline).In(show).At(Corner.Top, 0, 4, 1240, 150);
        popup.TitleText = Kit.Title("", 96, Styles.Shout, "What").In(headline).At(Corner.Top, 0, 0, 1240, 104);
        popup.BodyText = Kit.BannerText(27, Styles.Display);
        Kit.Banner("Explanation", 0xffc23c, 38, popup.BodyText).In(headline).At(Corner.Top, 0, 96, 0, 38);
        popup.m_goOnButton = Kit.MainButton("Foot", "UNLOCK_GREAT", 46).In(popup).At(Corner.Bottom, 0, 24, 380, 104);
        popup.m_goOnButton.Clicked += popup.OnGoOnClicked;
        popup.FirstSelectedUIObject = popup.m_goOnButton;
    }

    private static AnimationClip Salutes(AnimationClip clip)
    {
        // Counting starts at 1 because the chord itself belongs to Present. The salutes follow one
        // to four bars later.
        for (int bar = 1; bar <= k_salutes; bar++) clip.Call<UIFinale>(UIFinale.k_chord + bar * UIFinale.k_bar, static popup => popup.Salute());
        return clip;
    }
}
