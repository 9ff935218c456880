using Engine;

namespace BobbleRally;

/// <summary>
/// The vehicle fills the picture, and the headline says how far behind the rival or ahead of him the player was. On the right is a card with both
/// results above the main button, and in the upper corner are the lives that are left.
/// </summary>
internal static class DailyResultsLayout
{
    /// <summary>The width that the card covers at the right of the canvas, with a margin.</summary>
    internal const float Covered = k_right + k_width + 16;

    private const float k_right = 30, k_width = 436, k_foot = 166, k_rows = 110, k_rowSize = 1.2f;

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIDailyRaceResults>(ScreenMotion.Results);
        screen.m_headline = Kit.Title("", 84, Styles.Shout, "Headline").At(Corner.TopLeft, 30, 22, 780, 96);
        screen.m_story = Kit.Title("", 40, Styles.Display, "Story").At(Corner.TopLeft, 34, 110, 776, 48);
        screen.m_headline.Align = screen.m_story.Align = Align.Start;
        var side = Interface.New<Box>("Side").Fill();
        AddCard(screen, side);
        screen.m_lifes = DailyParts.Hearts(Kit.Panel("Lives", Styles.Glass with { Radius = 34 }).In(side).At(Corner.TopRight, k_right, 26, 184, 68), 48);
        screen.m_continueButton = Kit.MainButton("Continue", "BUTTON_NEXT", 58, icon: "flag").In(side).At(Corner.BottomRight, k_right, 24, k_width, 120);
        screen.m_continueButton.Clicked += screen.OnContinue;
        screen.m_continueIcon = screen.m_continueButton.Owner.FindBelow<Picture>()!;
        screen.m_menuButton = Kit.IconButton("Races of the day", Styles.Blue with { Radius = 28, Border = 4, Lip = 8 }, "calendar", 62)
            .At(Corner.BottomLeft, 30, 26, 96, 92);
        screen.m_menuButton.Clicked += () => screen.OnBackButton();
        screen.m_continueButton.Navigation = new Navigation(NavigationMode.Explicit, Left: screen.m_menuButton);
        screen.m_menuButton.Navigation = new Navigation(NavigationMode.Explicit, Right: screen.m_continueButton);
        screen.With(screen.m_headline, screen.m_story, side, screen.m_menuButton);
    }

    /// <summary>Puts the row of the better one first.</summary>
    public static void Order(BoardRow player, BoardRow opponent, bool playerIsFirst)
    {
        Place(playerIsFirst ? player : opponent, k_rows);
        Place(playerIsFirst ? opponent : player, k_rows + BoardRow.Pitch * k_rowSize);

        static void Place(BoardRow row, float down)
        {
            row.At(Corner.Top, 0, down, BoardRow.Width, BoardRow.Height);
            row.Owner.LocalScale = new(k_rowSize);
        }
    }

    private static void AddCard(UIDailyRaceResults screen, Box side)
    {
        var card = Kit.Panel("Card", Styles.Board).In(side).At(Corner.BottomRight, k_right, k_foot, k_width, 236);
        screen.m_vehicleText = Kit.Title("", 38, name: "Vehicle").In(card).At(Corner.Top, 0, 18, k_width - 40, 46);
        screen.m_scoreToBeatText = Kit.Text("", Styles.SmallSize, Styles.LightQuiet, "To beat").In(card).At(Corner.Top, 0, 66, k_width - 40, 28);
        screen.m_player = Kit.BoardRow("Player").In(card);
        screen.m_opponent = Kit.BoardRow("Rival").In(card);
        screen.m_player.IsOwn = true;
    }
}
