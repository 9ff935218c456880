using Engine;

namespace BobbleRally;

/// <summary>The vehicle fills the picture. On the right is a card with both results, and above its button the price of another try.</summary>
internal static class DailyResultsLayout
{
    /// <summary>The width that the card covers at the right of the canvas, with a margin.</summary>
    internal const float Covered = k_right + k_width + 16;

    private const float k_right = 46, k_width = 372, k_foot = 119, k_height = 306, k_rows = 116;

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIDailyRaceResults>(ScreenMotion.Results);
        screen.m_headline = Kit.Title("", 84, Styles.Shout, "Headline").At(Corner.TopLeft, 30, 22, 780, 96);
        screen.m_headline.Align = Align.Start;
        var side = Interface.New<Box>("Side").Fill();
        AddCard(screen, side);
        screen.m_continueButton = Kit.MainButton("Continue", "BUTTON_NEXT", 58, icon: "flag").In(side).At(Corner.BottomRight, 30, 24, 404, 120);
        screen.m_continueButton.Clicked += screen.OnContinue;
        screen.m_continueIcon = screen.m_continueButton.Owner.FindBelow<Picture>()!;
        screen.m_menuButton = Kit.IconButton("Races of the day", Styles.Blue with { Radius = 28, Border = 4, Lip = 8 }, "calendar", 62)
            .At(Corner.BottomLeft, 30, 26, 96, 92);
        screen.m_menuButton.Clicked += () => screen.OnBackButton();
        screen.m_continueButton.Navigation = new Navigation(NavigationMode.Explicit, Left: screen.m_menuButton);
        screen.m_menuButton.Navigation = new Navigation(NavigationMode.Explicit, Right: screen.m_continueButton);
        screen.With(screen.m_headline, side, screen.m_menuButton);
    }

    /// <summary>Puts the row of the better one first.</summary>
    public static void Order(BoardRow player, BoardRow opponent, bool playerIsFirst)
    {
        (playerIsFirst ? player : opponent).At(Corner.Top, 0, k_rows, BoardRow.Width, BoardRow.Height);
        (playerIsFirst ? opponent : player).At(Corner.Top, 0, k_rows + BoardRow.Pitch, BoardRow.Width, BoardRow.Height);
    }

    private static void AddCard(UIDailyRaceResults screen, Box side)
    {
        var card = Kit.Panel("Card", Styles.Board).In(side).At(Corner.BottomRight, k_right, k_foot, k_width, k_height);
        screen.m_vehicleText = Kit.Title("", 38, name: "Vehicle").In(card).At(Corner.Top, 0, 18, k_width - 40, 46);
        screen.m_scoreToBeatText = Kit.Text("", Styles.SmallSize, Styles.LightQuiet, "To beat").In(card).At(Corner.Top, 0, 70, k_width - 40, 28);
        screen.m_player = Kit.BoardRow("Player").In(card);
        screen.m_opponent = Kit.BoardRow("Rival").In(card);
        screen.m_player.IsOwn = true;
        screen.m_lifes = DailyParts.Hearts(Interface.New<Box>("Lives").In(card).At(Corner.Bottom, 0, 34, 260, 52), 48);
    }
}
