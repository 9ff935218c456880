using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The list floats on the left, and the stage with both vehicles fills the window.</summary>
internal static class DuelsLayout
{
    private const float k_list = 550, k_edge = 26, k_wide = 504, k_foot = 58, k_footGap = 10, k_high = 92, k_half = (k_wide - k_footGap) / 2;
    private const float k_head = 132, k_below = 20 + k_foot + k_footGap + k_high + 12;

    /// <summary>Room around the rows, which grow when they are in focus.</summary>
    internal const float k_room = 14;

    private static readonly PanelStyle s_invitation = Styles.Purple with { Radius = 28, Lip = 8, Border = 4 };

    private static readonly PanelStyle s_quiet = Styles.Glass with { Radius = 18, Lip = 0 };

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
        screen.m_player = DuelParts.Plate("Player", 92, hasWins: false);
        screen.m_rival = DuelParts.Plate("Rival", 92, hasWins: false);
        screen.m_versus = DuelParts.Versus(112);
        screen.With(screen.m_player, screen.m_rival, screen.m_versus, Side(screen), List(screen));
    }

    public static UIRacePanel Row()
    {
        var button = Kit.Button("Duel", Styles.Row).Size(k_wide, UIRacePanel.Height);
        var row = button.Owner.Add<UIRacePanel>();
        var face = button.Owner.Require<ButtonLook>().Face;
        row.m_button = button;
        row.m_frame = DuelParts.Face("Frame", 58, out row.m_rightImage).In(face);
        row.m_rightNameText = Kit.Title("", 34, Styles.Dark, "Name").In(face);
        row.m_task = Kit.Title("", 26, Styles.Dark, "Task").In(face).At(Corner.Left, 112, -20, 230, 32);
        row.m_rightNameText.Align = row.m_task.Align = Align.Start;
        row.m_score = Kit.Title("", 34, Styles.Dark, "Score").In(face).At(Corner.Right, 78, 2, 78, 42);
        row.m_arrow = Kit.Sign(Sign.Forward).In(face).At(Corner.Right, 18, 2, 40, 40);
        row.m_kind = Kit.Icon("hourglass", "Kind").In(face).At(Corner.Right, 14, 1, 56, 56);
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
        screen.m_raceScrollView = Kit.List<UIMultiplayerScrollRect>("Duels", out var rows, gap: 6).In(list).Fill();
        rows.Padding = k_room;
        screen.m_rows = rows;
        screen.m_noActiveChallengesTitle = NoDuels().In(rows);
        screen.m_yourTurnRaceTitle = Heading("YOUR_TURN", Styles.Title).In(rows);
        screen.m_theirTurnRaceTitle = Heading("THEIR_TURN", Styles.Title with { Top = 0xb9c8ee, Bottom = 0xb9c8ee }).In(rows);
        AddFoot(screen, list);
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
        var alone = screen.m_aloneButton = Kit.Button("Alone", Styles.Glass with { Radius = 22, Lip = 0 }).In(list).At(Corner.TopLeft, k_edge, 86, k_wide, 42);
        Kit.Text("MP_ALONE", Styles.SmallSize, Styles.Light).In(alone.Owner.Require<ButtonLook>().Face).At(Corner.Left, 14, 0, k_wide - 28, 34);
        alone.Clicked += screen.OnAddFriendCode;
    }

    private static Label Heading(string text, TextStyle style)
    {
        var heading = Kit.Title(text, 26, style, text).Size(0, 36);
        heading.Align = Align.Start;
        return heading;
    }

    private static Box NoDuels()
    {
        var nobody = Interface.New<Box>("Nobody").Size(0, 240);
        Kit.Icon("swords").In(nobody).At(Corner.Top, 0, 30, 110, 110);
        Kit.Text("MP_NO_CHALLENGES", 30).In(nobody).At(Corner.Bottom, 0, 10, 440, 84);
        return nobody;
    }

    /// <summary>Two invitations, and below them what is needed less often, each with its name.</summary>
    private static void AddFoot(UIMultiplayerScreen screen, Box list)
    {
        screen.m_vsFriendsButton = Invitation("Friend", "MP_FRIEND", "toy-friends", "toy-truck");
        screen.m_randomButton = Invitation("Anyone", "MP_ANYONE", "ghost", "gem");
        screen.m_addCodeButton = Kit.Button("Add friend", s_quiet, "FRIEND_ADD_TITLE", 25, sign: Sign.Plus).Size(k_half, k_foot);
        screen.m_deleteChallengesButton = Kit.Button("Delete duels", s_quiet, "MP_END_DUEL", 25, sign: Sign.Cross)
            .Size(k_half, k_foot);
        screen.m_vsFriendsButton.Clicked += screen.OnShowNewChallenges;
        screen.m_randomButton.Clicked += screen.OnNewRandomChallenge;
        screen.m_addCodeButton.Clicked += screen.OnAddFriendCode;
        screen.m_deleteChallengesButton.Clicked += screen.OnToggleDeleteChallenges;
        Kit.Line(k_footGap, screen.m_addCodeButton, screen.m_deleteChallengesButton).In(list).At(Corner.Bottom, 0, 20, k_wide, k_foot);
        screen.m_invitations = Kit.Line(k_footGap, screen.m_vsFriendsButton, screen.m_randomButton).In(list);
        Fit(screen, duels: 0);
    }

    /// <param name="place">The topic in whose world the opponents stand.</param>
    private static Button Invitation(string name, string text, string icon, string place)
    {
        var button = Kit.Button(name, s_invitation, text, 32, icon, 60);
        var scene = Landscape.Build(place, 20).In(button.Owner.Require<ButtonLook>().Face);
        Kit.Icon(icon, "Opponents").In(scene).Fill(2);
        return button;
    }

    /// <summary>The list is no longer than it must be. As long as there are few duels, the invitations to new ones are large pictures below it.</summary>
    public static void Fit(UIMultiplayerScreen screen, int duels)
    {
        const float Foot = 20 + k_foot + k_footGap, Caption = 76, Rim = 8, Highest = 250;
        float window = MathF.Max(Canvas.ReferenceSize.Y, screen.Owner.Get<Box>()?.Size.Y ?? 0);
        float below = window - k_head - (duels == 0 ? 260 : 80 + duels * (UIRacePanel.Height + 6));
        bool hasNote = screen.m_shareButton.Owner.IsSwitchedOn || screen.m_aloneButton.Owner.IsSwitchedOn;
        Span(screen.m_raceScrollView.Box, k_edge - k_room, hasNote ? k_head : k_head - 38, k_below);
        float high = Math.Clamp(below - k_footGap - Foot, k_high, Highest), picture = high - Caption - Rim;
        bool isLarge = picture > k_high;
        screen.m_invitations.At(Corner.Bottom, 0, Foot, k_wide, isLarge ? high : k_high);
        foreach (var button in (ReadOnlySpan<Button>)[screen.m_vsFriendsButton, screen.m_randomButton])
        {
            button.Size(k_half, isLarge ? high : k_high);
            var look = button.Owner.Require<ButtonLook>();
            look.Headroom = isLarge ? picture : 0;
            look.Owner.FindBelow<Landscape>(withInactive: true)!.At(Corner.Top, 0, Rim, k_half - 2 * Rim, picture).Owner.SetActive(isLarge);
            look.Owner.FindBelow<Picture>(withInactive: true)!.Owner.SetActive(!isLarge);
        }
    }

    private static void Span(Box box, float side, float above, float below)
    {
        box.SizeDelta = new(-2 * side, -above - below);
        box.AnchoredPosition = new(0, (below - above) / 2);
    }

    private static Box Side(UIMultiplayerScreen screen)
    {
        var side = Interface.New<Box>("Side").Fill();
        screen.m_continueButton = Kit.MainButton("Race", "BUTTON_RACE", 62, icon: "flag").In(side).At(Corner.BottomRight, 30, 24, 372, 118);
        screen.m_continueButton.Clicked += screen.OnContinue;
        screen.m_continueIcon = screen.m_continueButton.Owner.FindBelow<Picture>()!;
        var turn = Kit.Panel("Their turn", Styles.Glass with { Radius = 30 }).In(side).At(Corner.BottomRight, 46, 44, 372, 76);
        Kit.Icon("hourglass").In(turn).At(Corner.Left, 14, 0, 56, 56);
        screen.m_turnText = Kit.Text("", Styles.SmallSize, name: "Whose").In(turn).At(Corner.Right, 16, 0, 280, 60);
        screen.m_theirTurn = turn;
        return side;
    }
}
