using Engine;

namespace BobbleRally;

/// <summary>
/// A leaderboard with friends on it, in the place where results are shown after a race. The button for logging
/// in is as large as the main button there.
/// </summary>
internal static class NetworkPromptLayout
{
    private const int k_own = 1;        // the player's row
    private const float k_width = 372, k_height = 398, k_reward = 84;

    private static readonly AnimationController s_motion = ScreenMotion.Screen(
        null, ("Title", new(0, 140)), ("Card", new(480, 0)), ("Yes", new(0, -220)), ("No", new(-260, 0)));

    private static readonly string[] s_faces = ["face-bear", "", "face-frog"];

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIFacebookPromptScreen>(s_motion);
        screen.DisableGameRendering = true;
        screen.m_versus = DuelParts.Versus(112).In(screen);
        var title = Kit.Title("NETWORK_TITLE", 76, Styles.Shout).In(screen).At(Corner.TopLeft, 34, 18, 820, 92);
        title.Align = Align.Start;
        var card = screen.m_card = Kit.Panel("Card", Styles.Board).In(screen).At(Corner.BottomRight, 46, 117, k_width, k_height);
        AddBoard(card);
        screen.m_explanation = Kit.Text("", Styles.SmallSize, Styles.Light, "Explanation").In(card).At(Corner.Top, 0, 168, 324, 122);
        screen.m_incentiveInfo = AddReward(screen, card);

        var yes = Kit.MainButton("Yes", "NETWORK_YES", 54).In(screen).At(Corner.BottomRight, 30, 24, 404, 118);
        var no = Kit.Button("No", Styles.Blue, "NETWORK_NOT_NOW", 28).In(screen).At(Corner.BottomLeft, 30, 26, 230, 76);
        yes.Clicked += () => screen.OnClicked(login: true);
        no.Clicked += () => screen.OnClicked(login: false);
        screen.FirstSelectedUIObject = yes;
    }

    public static void Fit(UIFacebookPromptScreen screen, bool hasReward) =>
        screen.m_card.Box.SizeDelta = new(k_width, hasReward ? k_height : k_height - k_reward);

    private static void AddBoard(Panel card)
    {
        for (int i = 0; i < s_faces.Length; i++)
        {
            var row = Kit.BoardRow($"Row {i + 1}").In(card).At(Corner.Top, 0, 26 + i * BoardRow.Pitch, BoardRow.Width, BoardRow.Height);
            row.IsOwn = i == k_own;
            row.Place.Text = $"{i + 1}";
            row.Name.Text = i == k_own ? "LEADERBOARD_YOU" : "NETWORK_FRIEND";
            if (i == k_own) row.Face.Owner.Add<PlayerFace>();
            else row.Face.Sprite = Kit.Sprite(s_faces[i]);
            row.Mark(isWon: null);
        }
    }

    private static Panel AddReward(UIFacebookPromptScreen screen, Panel card)
    {
        var glass = Kit.Panel("Reward", Styles.Groove with { Radius = 28 }).In(card).At(Corner.Bottom, 0, 40, 220, 58);
        Kit.Icon("gem").In(glass).At(Corner.Left, 22, 0, 52, 52);
        screen.m_incentiveAmountText = Kit.Title("", 36, Styles.Display, "Amount").In(glass).At(Corner.Right, 26, 0, 112, 46);
        return glass;
    }
}
