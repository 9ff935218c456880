using Engine;

namespace BobbleRally;

/// <summary>Shown before a round, with both players and the track. The engines rev, and then the garage opens.</summary>
public sealed class UIMultiplayerRoundScreen : ScreenBase
{
    private const int k_revs = 3;

    internal float m_showTime = 5;

    internal DuelistPlate m_player = null!, m_opponent = null!;
    internal Label m_roundText = null!, m_levelNameLabel = null!, m_groupLabel = null!;
    internal Component m_versus = null!;
    internal Picture m_groupImage = null!;
    internal Panel m_groupBackground = null!;

    private DuelStage? m_stage;
    private float m_timeRemaining;

    private static MultiplayerManager Manager => Game.MultiplayerManager;

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        if (MultiplayerManager.Current is not { } duel) return;
        m_stage?.Close();
        m_stage = DuelStage.Open(this, DuelStage.Round);
        m_stage.Player.ShowPlayer(DuelParts.TruckFor(duel.m_track));
        DuelParts.ShowRival(m_stage, duel);
        DuelParts.Pin(m_versus, m_stage, m_stage.Heart);
        m_roundText.Text = duel.RoundText.ToUpper(Localisation.Here.Culture);
        m_player.ShowPlayer(duel.m_wins);
        m_opponent.ShowRival(duel, duel.m_losses);
        ShowStage(Game.SetLibrary.FindStageByName(duel.m_track), DuelParts.SetOf(duel.m_track));
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        m_timeRemaining = m_showTime;
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.PVPRound);
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        m_timeRemaining = 0;
        Game.GameCamera?.EnableCamera();
        m_stage?.Close();
        m_stage = null;
    }

    protected override void UpdateCallback()
    {
        base.UpdateCallback();
        if (m_timeRemaining <= 0) return;
        int before = (int)MathF.Ceiling(m_timeRemaining);
        m_timeRemaining -= Time.RealDelta;
        int left = (int)MathF.Ceiling(MathF.Max(m_timeRemaining, 0));
        if (left < before && left is > 0 and <= k_revs) Rev();
        if (m_timeRemaining > 0) return;
        m_timeRemaining = 0;
        Game.ScreenManager.SwitchTo(Game.k_vehicleSelectScreenName);
    }

    /// <summary>Without a number: a countdown would promise the start of the race, and it is the garage that comes.</summary>
    private void Rev()
    {
        m_versus.ScaleTo(1, 0.25f, Ease.BackOut, from: 1.2f);
        m_stage?.Player.Rev();
        m_stage?.Rival.Rev();
    }

    private void ShowStage(StageInfo stage, SetLibrary.Set set)
    {
        m_levelNameLabel.Text = stage.DisplayName;
        m_groupLabel.Text = $"{set.NumberText}  {set.LocalisedName}";
        m_groupImage.Sprite = MapLayout.PictureOf(set.Data);
        m_groupBackground.Style = m_groupBackground.Style with { Edge = set.Data.HighlightColour.ToRgb() };
    }
}
