/*
 * Builds the screen that replays a duel. Build creates the screen component, stores each element
 * in the field through which the screen reaches it, connects the two buttons to the screen's
 * handlers and finally hands all elements over together. Side and Distance each make one half of a
 * mirrored pair.
 */
using Engine;

namespace BobbleRally;

/// <summary>Both players are in the upper corners, and the middle is free for the replay.</summary>
internal static class DuelReplayLayout
{
    private const float k_face = 78;

    /// <summary>
    /// Fades in over 0.2 seconds, and out a little faster.
    /// </summary>
    private static readonly AnimationController s_motion = ScreenMotion.Transitions(
        new AnimationClip().Fade("", 1, 0.2f, from: 0), new AnimationClip().Fade("", 0, 0.15f));

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIMultiplayerReplayScreen>(s_motion);
        screen.BackButtonSwitch = ScreenBase.BackButtonSwitchType.None;
        screen.m_ghostLabel = HudLayout.GhostLabel();
        screen.m_player = Side(isRival: false);
        screen.m_opponent = Side(isRival: true);
        screen.m_playerDistanceText = Distance(Corner.TopLeft);
        screen.m_opponentDistanceText = Distance(Corner.TopRight);
        screen.m_roundText = Kit.Title("", 34, name: "Round").At(Corner.Top, 0, 22, 300, 44);
        screen.m_hudMessage = Kit.Title("", 26, Styles.Display, "Message").At(Corner.Top, 0, 68, 460, 32);
        screen.m_restartButton = Kit.IconButton("Again", Styles.Blue with { Radius = 28, Border = 4, Lip = 8 }, Sign.Again, 54)
            .At(Corner.BottomLeft, 30, 26, 96, 92);
        screen.m_skipButton = Kit.Button("Skip", Styles.Blue with { Radius = 28, Border = 4, Lip = 8 }, "MP_SKIP", 30, sign: Sign.Forward)
            .At(Corner.BottomRight, 30, 26, 236, 92);
        screen.m_restartButton.Clicked += screen.OnRestartReplay;
        screen.m_skipButton.Clicked += screen.OnSkipReplay;
        screen.FirstSelectedUIObject = screen.m_skipButton;
        screen.m_news = Kit.Announcement("News", 700).At(Corner.Top, 0, 190, 700, 92);
        // The elements above were made without a parent, so a new one has to be added to this list
        // as well.
        screen.With(screen.m_news, screen.m_ghostLabel, screen.m_player, screen.m_opponent, screen.m_playerDistanceText, screen.m_opponentDistanceText,
            screen.m_roundText, screen.m_hudMessage, screen.m_restartButton, screen.m_skipButton);
    }

    /// <summary>
    /// The width repeats the factor 2.9 from DuelParts.Plate, which arranges name and cup for it: a
    /// face of 78 gives 226.2.
    /// </summary>
    private static DuelistPlate Side(bool isRival) => DuelParts.Plate(isRival ? "Rival" : "Player", k_face, isMirrored: isRival)
        .At(isRival ? Corner.TopRight : Corner.TopLeft, 24, 22, k_face * 2.9f, k_face);

    private static Label Distance(Corner corner)
    {
        // The plates end at 22 + 78 = 100, so 106 leaves a small gap below them. The text is
        // aligned to the outer edge on both sides.
        var distance = Kit.Title("", 36, Styles.Display, "Distance").At(corner, 26, 106, 200, 44);
        distance.Align = corner == Corner.TopLeft ? Align.Start : Align.End;
        return distance;
    }
}
