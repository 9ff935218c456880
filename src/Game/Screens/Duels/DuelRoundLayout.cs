using Engine;

namespace BobbleRally;

/// <summary>The duel's 3D stage fills the window. Before a round it shows both players and the track, and afterwards the result.</summary>
internal static class DuelRoundLayout
{
    private const float k_face = 124;

    private static readonly AnimationController
        s_round = ScreenMotion.Transitions(
            new AnimationClip().Fade("", 1, 0.12f, from: 0).Move("Player", new(0, 0), 0.25f, Ease.CubicOut, from: new(-460, 0))
                .Move("Rival", new(0, 0), 0.25f, Ease.CubicOut, from: new(460, 0))
                .Scale("Heading", 1, 0.25f, Ease.BackOut, from: 1.4f, at: 0.1f).Scale("Versus", 1, 0.18f, Ease.BackOut, from: 1.8f, at: 0.35f)
                .Move("Card", new(0, 0), 0.25f, Ease.CubicOut, from: new(0, -160)),
            new AnimationClip().Fade("", 0, 0.12f, at: 0.12f)),
        s_results = ScreenMotion.Transitions(
            new AnimationClip().Fade("", 1, 0.12f, from: 0).Scale("Heading", 1, 0.3f, Ease.BackOut, from: 1.5f, at: 0.2f)
                .Move("Side", new(0, 0), 0.25f, Ease.CubicOut, from: new(0, -200), at: 0.3f),
            new AnimationClip().Fade("", 0, 0.12f, at: 0.12f));

    public static void BuildRound(SceneObject owner)
    {
        var screen = owner.AddScreen<UIMultiplayerRoundScreen>(s_round);
        screen.DisableGameRendering = true;
        screen.BackButtonSwitch = ScreenBase.BackButtonSwitchType.CustomScreen;
        screen.BackButtonScreen = Game.k_multiplayerScreenName;
        screen.m_roundText = Heading();
        screen.m_player = Side(isRival: false);
        screen.m_opponent = Side(isRival: true);
        screen.m_versus = Interface.New<Box>("Versus").Size(240, 130).With(DuelParts.Versus(104).At(Corner.Middle, 0, 0, 260, 130));
        screen.With(screen.m_player, screen.m_opponent, screen.m_roundText, screen.m_versus, StageCard(screen));
    }

    public static void BuildResults(SceneObject owner)
    {
        var screen = owner.AddScreen<UIMultiplayerEndOfRunScreen>(s_results);
        screen.DisableGameRendering = true;
        screen.m_headline = Heading();
        screen.m_roundText = Kit.Title("", 30, name: "Round").At(Corner.Top, 0, 132, 400, 40);
        screen.m_player = Side(isRival: false);
        screen.m_opponent = Side(isRival: true);
        screen.m_playerDistance = Result();
        screen.m_opponentDistance = Result();
        screen.m_multiplayerPrize = Prize();
        var side = Interface.New<Box>("Side").Fill();
        screen.m_continueButton = Kit.MainButton("Continue", "BUTTON_NEXT", 58, icon: "flag").In(side).At(Corner.BottomRight, 30, 24, 404, 120);
        screen.m_continueButton.Clicked += screen.OnOkClicked;
        screen.m_coins = Kit.CoinCounter("Coins", out _, 62).In(side).At(Corner.BottomLeft, 30, 34, 236, 62);
        screen.m_recordingPreview = RecordingPreview.InCorner();
        screen.m_recordingPreview.Button.In(side).At(Corner.BottomLeft, 30, 112, 96, 92);
        screen.FirstSelectedUIObject = screen.m_continueButton;
        screen.With(screen.m_player, screen.m_opponent, screen.m_headline, screen.m_roundText, screen.m_playerDistance, screen.m_opponentDistance,
            screen.m_multiplayerPrize, side);
    }

    private static Label Heading() => Kit.Title("", 104, Styles.Shout with { Outline = 0.13f }, "Heading").At(Corner.Top, 0, 18, 480, 124);

    private static DuelistPlate Side(bool isRival) => DuelParts.Plate(isRival ? "Rival" : "Player", k_face, isMirrored: isRival)
        .At(isRival ? Corner.TopRight : Corner.TopLeft, 30, 30, k_face * 2.9f, k_face);

    private static Panel StageCard(UIMultiplayerRoundScreen screen)
    {
        var card = screen.m_groupBackground = Kit.Panel("Card", Styles.Glass with { Radius = 34, Border = 4, Alpha = 0.94f })
            .At(Corner.Bottom, 0, 30, 460, 100);
        screen.m_groupImage = Kit.Icon("tree", "World").In(card).At(Corner.Left, 14, 0, 76, 76);
        screen.m_levelNameLabel = Kit.Title("", 34, name: "Stage").In(card).At(Corner.TopLeft, 102, 14, 334, 44);
        screen.m_groupLabel = Kit.Text("", Styles.SmallSize, Styles.LightQuiet, "World's name").In(card).At(Corner.BottomLeft, 104, 14, 334, 26);
        screen.m_levelNameLabel.Align = screen.m_groupLabel.Align = Align.Start;
        return card;
    }

    /// <summary>A result that is pinned below a vehicle.</summary>
    private static Label Result() => Kit.Title("", 50, name: "Result").Size(300, 62);

    private static UIMultiplayerPrize Prize()
    {
        var chip = Kit.Panel("Prize", Styles.Glass with { Radius = 32 }).Size(190, 64);
        var prize = chip.Owner.Add<UIMultiplayerPrize>();
        prize.m_coin = CoinIcon.Build("Coin", 56).In(chip).At(Corner.Left, 8, 0, 56, 56);
        prize.m_currencyText = Kit.Title("", 36, Styles.Display, "Coins").In(chip).At(Corner.Right, 18, 0, 100, 44);
        return prize;
    }
}
