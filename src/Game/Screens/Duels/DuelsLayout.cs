using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The list floats on the left, and the stage with both vehicles fills the window.</summary>
internal static class DuelsLayout
{
    private const float k_list = 406, k_edge = 26, k_wide = 354, k_head = 132, k_foot = 14, k_gap = 8, k_heading = 34, k_way = 62;

    /// <summary>Room around the rows, which grow when they are in focus.</summary>
    internal const float k_room = 14;

    /// <summary>As quiet as a way aside should be.</summary>
    private static readonly PanelStyle s_way = Styles.Purple with { Top = 0x6f5ccc, Bottom = 0x5040a8, Edge = 0x32267a, Lip = 4, Gloss = 0.3f };

    private static readonly Sign s_bin = new(0.12f,
        [[new(0.16f, 0.28f), new(0.84f, 0.28f)], [new(0.42f, 0.14f), new(0.58f, 0.14f)], [new(0.26f, 0.44f), new(0.31f, 0.86f), new(0.69f, 0.86f), new(0.74f, 0.44f)]]);

    private static readonly AnimationController s_motion = ScreenMotion.Transitions(
        new AnimationClip().Fade("", 1, 0.12f, from: 0).Move("List", Vector2.Zero, 0.25f, Ease.CubicOut, from: new(-k_list, 0))
            .Scale("VS", 1, 0.2f, Ease.BackOut, from: 1.8f, at: 0.25f).Move("Side", Vector2.Zero, 0.25f, Ease.CubicOut, from: new(0, -240)),
        new AnimationClip().Fade("", 0, 0.12f, at: 0.12f).Move("List", new(-k_list / 2, 0), 0.14f, Ease.QuadIn));

    public static void AddTo(World world) => world.Templates.Add(UINewMultiplayerChallengePopup.k_name, DuelPopups.BuildNewChallenge);

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIMultiplayerScreen>(s_motion);
        screen.DisableGameRendering = true;
        screen.BackButtonSwitch = ScreenBase.BackButtonSwitchType.CustomScreen;
        screen.BackButtonScreen = Game.k_homeScreenName;
        screen.m_versus = DuelParts.Versus(140);
        screen.With(screen.m_versus, Side(screen), List(screen));
    }

    public static UIRacePanel Row()
    {
        var button = Kit.Button("Duel", Styles.Row).Size(k_wide, UIRacePanel.Height);
        var row = button.Owner.Add<UIRacePanel>();
        var face = button.Owner.Require<ButtonLook>().Face;
        row.m_button = button;
        row.m_frame = DuelParts.Face("Frame", 58, out row.m_rightImage).In(face);
        row.m_rightNameText = Kit.Title("", 34, Styles.Dark, "Name").In(face);
        row.m_task = Kit.Title("", 26, Styles.Dark, "Task").In(face).At(Corner.Left, 100, -18, 230, 32);
        row.m_rightNameText.Align = row.m_task.Align = Align.Start;
        row.m_score = Kit.Title("", 34, Styles.Dark, "Score").In(face);
        row.m_arrow = Kit.Sign(Sign.Forward).In(face).At(Corner.Right, 18, 2, 40, 40);
        row.m_deleteButton = Kit.IconButton("Delete", Styles.Red with { Radius = 16, Lip = 4 }, Sign.Cross, 30).In(button).At(Corner.Right, 12, 1, 54, 54);
        button.Clicked += row.OnRaceButtonSelected;
        row.m_deleteButton.Clicked += row.OnDeleteChallenge;
        return row;
    }

    private static Box List(UIMultiplayerScreen screen)
    {
        var list = Interface.New<Box>("List").Size(k_list, 0);
        list.AnchorMin = Vector2.Zero;
        list.AnchorMax = Vector2.UnitY;
        list.Pivot = new(0, 0.5f);
        Kit.Title("MP_TITLE", 46).In(list).At(Corner.TopLeft, 112, 20, 340, 56).Align = Align.Start;
        AddCode(screen, list);
        screen.m_raceScrollView = Kit.List<UIMultiplayerScrollRect>("Duels", out var rows, k_gap).In(list).Fill();
        rows.Padding = k_room;
        screen.m_rows = rows;
        screen.m_noActiveChallengesTitle = NoDuels().In(rows);
        screen.m_yourTurnRaceTitle = Heading("YOUR_TURN", Styles.Title).In(rows);
        screen.m_theirTurnRaceTitle = Heading("THEIR_TURN", Styles.Title with { Top = 0xb9c8ee, Bottom = 0xb9c8ee }).In(rows);
        screen.m_deleteChallengesButton = Kit.IconButton("Delete duels", Styles.Glass with { Radius = 14, Lip = 0 }, s_bin, 30)
            .In(screen.m_yourTurnRaceTitle).At(Corner.Right, 4, 0, 46, 40);
        screen.m_deleteChallengesButton.Clicked += screen.OnToggleDeleteChallenges;
        AddInvitations(screen, list);
        return list;
    }

    /// <summary>Below the title and the top bar.</summary>
    private static void AddCode(UIMultiplayerScreen screen, Box list)
    {
        var code = screen.m_shareButton = Kit.Button("Code", Styles.Glass with { Radius = 22, Lip = 0 }).In(list).At(Corner.TopLeft, k_edge, 86, 330, 42);
        var face = code.Owner.Require<ButtonLook>().Face;
        Kit.Text("FRIEND_YOUR_CODE", Styles.SmallSize, Styles.LightQuiet, "Whose").In(face).At(Corner.Left, 16, 0, 142, 30).Align = Align.Start;
        screen.m_playerFriendCode = Kit.Title("", 26, Styles.Display, "Code").In(face).At(Corner.Right, 14, 0, 144, 32);
        code.Clicked += screen.OnShareFriendCode;
        var alone = screen.m_aloneButton = Kit.Button("Alone", Styles.Glass with { Radius = 22, Lip = 0 }).In(list).At(Corner.TopLeft, k_edge, 86, k_wide, 70);
        Kit.Text("MP_ALONE", Styles.SmallSize, Styles.Light).In(alone.Owner.Require<ButtonLook>().Face).At(Corner.Left, 14, 0, k_wide - 28, 62);
        alone.Clicked += screen.OnAddFriendCode;
    }

    private static Label Heading(string text, TextStyle style)
    {
        var heading = Kit.Title(text, 26, style, text).Size(0, k_heading);
        heading.Align = Align.Start;
        return heading;
    }

    private static Box NoDuels()
    {
        var nobody = Interface.New<Box>("Nobody").Size(0, 210);
        Kit.Icon("swords").In(nobody).At(Corner.Top, 0, 10, 110, 110);
        Kit.Text("MP_NO_CHALLENGES", 30).In(nobody).At(Corner.Bottom, 0, 10, k_wide, 84);
        return nobody;
    }

    /// <summary>Ways to new duels, one below the other.</summary>
    private static void AddInvitations(UIMultiplayerScreen screen, Box list)
    {
        screen.m_vsFriendsButton = Invitation("Friend", "MP_FRIEND", screen.OnShowNewChallenges, "face-bear", "face-pig");
        screen.m_randomButton = Invitation("Anyone", "MP_ANYONE", screen.OnNewRandomChallenge, "face-bear");
        screen.m_addCodeButton = Invitation("Add friend", "FRIEND_ADD_TITLE", screen.OnAddFriendCode, "face-chick");
        var stranger = screen.m_randomButton.Owner.FindBelow<Picture>()!;
        stranger.Tint = Color.Rgb(0x2c1858);
        Kit.Title("?", 30, name: "Who").In(stranger).At(Corner.Middle, 0, 1, 34, 38);
        var plus = Kit.Panel("Plus", Styles.Green with { Radius = 13, Edge = 0xffffff, Border = 2, Lip = 0 })
            .In(screen.m_addCodeButton.Owner.FindBelow<Picture>()!).At(Corner.Bottom, 22, 0, 26, 26);
        Kit.Sign(Sign.Plus).In(plus).Fill(5);
        var title = Heading("GOAL_DUEL", Styles.Title).At(Corner.Top, 4, 0, k_wide, k_heading);
        screen.m_invitations = Interface.New<Box>("Invitations").In(list)
            .With(title, screen.m_vsFriendsButton, screen.m_randomButton, screen.m_addCodeButton);
    }

    private static Button Invitation(string name, string text, Action choose, params ReadOnlySpan<string> icons)
    {
        const float Middle = 65, Apart = 38, Size = 54, Words = 128;
        var button = Kit.Button(name, s_way);
        button.Clicked += choose;
        var face = button.Owner.Require<ButtonLook>().Face;
        for (int i = 0; i < icons.Length; i++)
            Kit.Icon(icons[i]).In(face).At(Corner.Left, Middle - Size / 2 + (i - (icons.Length - 1) / 2f) * Apart, 0, Size, Size);
        var caption = Kit.Title(text, 30, Styles.On(s_way), "Text").In(face).At(Corner.Left, Words, 0, k_wide - Words - 16, 54);
        caption.Align = Align.Start;
        caption.Wraps = true;
        return button;
    }

    /// <summary>The ways to new duels follow the last duel. If there is too little room for them, the list scrolls above them.</summary>
    public static void Fit(UIMultiplayerScreen screen)
    {
        float window = MathF.Max(Canvas.ReferenceSize.Y, screen.Owner.Get<Box>()?.Size.Y ?? 0);
        float head = screen.m_aloneButton.Owner.IsSwitchedOn ? k_head + 28 : screen.m_shareButton.Owner.IsSwitchedOn ? k_head : k_head - 38;
        float list = k_room + screen.m_rows.Owner.Children.Where(static row => row.IsSwitchedOn).Sum(static row => row.Require<Box>().SizeDelta.Y + k_gap);
        Button[] ways = [.. new[] { screen.m_vsFriendsButton, screen.m_randomButton, screen.m_addCodeButton }.Where(static way => way.Owner.IsSwitchedOn)];
        float high = k_heading + ways.Length * (k_way + k_gap), foot = MathF.Max(k_foot, window - head - list - high);
        screen.m_raceScrollView.Box.SizeDelta = new(-2 * (k_edge - k_room), -head - foot - high);
        screen.m_raceScrollView.Box.AnchoredPosition = new(0, (foot + high - head) / 2);
        screen.m_invitations.At(Corner.Bottom, 0, foot, k_wide, high);
        for (int i = 0; i < ways.Length; i++) ways[i].At(Corner.Bottom, 0, (ways.Length - 1 - i) * (k_way + k_gap), k_wide, k_way);
    }

    /// <summary>Who drives, above each vehicle, and below them the way on.</summary>
    private static Box Side(UIMultiplayerScreen screen)
    {
        var side = Interface.New<Box>("Side").Fill();
        side.SizeDelta = new(-k_list, 0);
        side.AnchoredPosition = new(k_list / 2, 0);
        Name("You").In(side).At(Corner.TopLeft, 46, 98, 280, 64).Text = "MP_YOU";
        screen.m_rivalName = Name("Rival").In(side).At(Corner.TopRight, 16, 98, 280, 64);
        screen.m_continueButton = Kit.MainButton("Race", "BUTTON_RACE", 62, icon: "flag").In(side).At(Corner.Bottom, -8, 24, 372, 118);
        screen.m_continueButton.Clicked += screen.OnContinue;
        screen.m_continueIcon = screen.m_continueButton.Owner.FindBelow<Picture>()!;
        var turn = Kit.Panel("Their turn", Styles.Glass with { Radius = 30 }).In(side).At(Corner.Bottom, -8, 44, 372, 76);
        Kit.Icon("hourglass").In(turn).At(Corner.Left, 14, 0, 56, 56);
        screen.m_turnText = Kit.Text("", Styles.SmallSize, name: "Whose").In(turn).At(Corner.Right, 16, 0, 280, 60);
        screen.m_theirTurn = turn;
        return side;
    }

    private static Label Name(string name) => Kit.Title("", 54, Styles.Title with { Outline = 0.12f }, name);
}
