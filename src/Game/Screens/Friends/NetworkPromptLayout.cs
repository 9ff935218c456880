using Engine;

namespace BobbleRally;

/// <summary>
/// A leaderboard with friends on it, in the place where results are shown after a race. The button for logging
/// in is as large as the main button there.
/// </summary>
internal static class NetworkPromptLayout
{
    private const float k_width = 372, k_pitch = 80, k_height = 58 + 3 * k_pitch, k_reward = 76;

    private static readonly AnimationController s_motion = ScreenMotion.Screen(
        null, ("Title", new(0, 140)), ("Card", new(480, 0)), ("Yes", new(0, -220)), ("No", new(-260, 0)));

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIFacebookPromptScreen>(s_motion);
        screen.DisableGameRendering = true;
        screen.m_versus = DuelParts.Versus(112).In(screen);
        Kit.Title("NETWORK_TITLE", 76, Styles.Shout).In(screen).At(Corner.TopLeft, 34, 18, 820, 92).Align = Align.Start;
        var card = screen.m_card = Kit.Panel("Card", Styles.Board).In(screen);
        AddBoard(card);
        var note = Kit.Panel("Note", Styles.Glass).In(screen).At(Corner.BottomRight, 496, 16, 474, 96);
        screen.m_explanation = Kit.Text("", name: "Explanation").In(note).At(Corner.Middle, 0, 0, 438, 92);
        screen.m_incentiveInfo = FriendPopups.Reward(Styles.Groove with { Radius = 28 }, Styles.Display, out screen.m_incentiveAmountText)
            .In(card).At(Corner.Bottom, 0, 42, 210, 56);

        var yes = Kit.MainButton("Yes", "NETWORK_YES", 54).In(screen).At(Corner.BottomRight, 30, 24, 404, 118);
        var no = Kit.Button("No", Styles.Blue, "NETWORK_NOT_NOW", 28).In(screen).At(Corner.BottomLeft, 30, 26, 230, 76);
        yes.Clicked += () => screen.OnClicked(login: true);
        no.Clicked += () => screen.OnClicked(login: false);
        screen.FirstSelectedUIObject = yes;
    }

    public static void Fit(UIFacebookPromptScreen screen, bool hasReward) =>
        screen.m_card.At(Corner.BottomRight, 46, 117, k_width, hasReward ? k_height + k_reward : k_height);

    /// <summary>The player between two of the ghosts that everybody knows.</summary>
    private static void AddBoard(Panel card)
    {
        for (int i = 0; i < 3; i++)
        {
            bool isPlayer = i == 1;
            var style = isPlayer ? Styles.Yellow with { Lip = 0, Edge = 0xffffff } : Styles.Card with { Lip = 0 };
            var row = Kit.Panel($"Row {i + 1}", style).In(card).At(Corner.Top, 0, 22 + i * k_pitch, k_width - 44, k_pitch - 8);
            Kit.Title($"{i + 1}", 32, Styles.On(style), "Place").In(row).At(Corner.Left, 14, 0, 30, 40);
            DuelParts.Face("Frame", 58, out var picture).In(row).At(Corner.Left, 56, 0, 58, 58);
            Kit.Title(isPlayer ? "MP_YOU" : Game.GhostName(i) ?? "", 32, Styles.On(style), "Name").In(row).At(Corner.Left, 130, 0, 180, 40).Align = Align.Start;
            if (isPlayer) picture.Owner.Add<PlayerFace>();
            else picture.Sprite = Game.GhostAvatar(i);
        }
    }
}
