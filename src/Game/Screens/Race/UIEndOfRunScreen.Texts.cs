using System.Globalization;
using Engine;

namespace BobbleRally;

public sealed partial class UIEndOfRunScreen
{
    internal Label m_scoreText = null!, m_metresUnitText = null!, m_maxDistanceText = null!;
    internal Label[] m_causeOfDeathTexts = [];
    internal Picture m_causeOfDeathPicture = null!, m_vehicleIcon = null!;
    internal Component m_newRecord = null!;
    internal RecordRow m_trackBest = null!, m_vehicleBest = null!;
    internal Component m_xp = null!;
    internal Label m_xpCollectedLabel = null!;
    internal Counter m_coinsCollectedLabel = null!;
    internal CoinIcon m_coinsCollectedImage = null!;
    internal StoryPill m_bestStory = null!, m_ghostStory = null!;
    internal GoalCard m_goal = null!;

    /// <summary>Something waits in the garage.</summary>
    internal Badge m_news = null!, m_garageNews = null!;

    internal Route m_route = null!;
    internal Panel m_playerPin = null!, m_ghostPin = null!;
    internal Picture m_bestMark = null!, m_checkpointMark = null!;

    private int m_coins;

    private void ShowRun(RunResult run, Level level, StageInfo stage, Truck truck)
    {
        ShowCause(truck);
        ShowRecords(stage, truck);
        ShowStory(run, level, stage, truck);
        ShowWay(run, level, stage);
        m_coins = level.NormalCurrencyCollected;
        m_coinsCollectedImage.Colours = truck.CoinColours;
        m_coinsCollectedLabel.Show(0);
        m_xp.Owner.SetActive(Game.Player.StuntTracker.HasChest);
        m_xpCollectedLabel.Text = Game.Player.StuntTracker is { IsLocked: false } stunts
            ? MathF.Round(stunts.LevelXP).ToString("0", CultureInfo.InvariantCulture) : BraskCore.Localise("XP_LOCKED");
        m_leaderboardButton.Owner.SetActive(BraskSocial.Get.IsSupported(Game.DeviceSocialProvider) && BraskInput.UI.HasTouchType && !Game.Player.IsChild);
        m_starsNew.Show(run.Stars);
        if (State != EndState.Results) Hide(m_newRecord, m_bestStory, m_ghostStory, m_goal);
        m_starBlend = run.PlacesWon > 0;
        if (m_starBlend) m_leaderBoard.UpdatePlayerEntryDisplay();
        UpdateScore();
    }

    private void ShowCause(Truck truck)
    {
        var (icon, text) = m_causeOfDeath switch
        {
            CauseOfDeath.None => ("trophy", "RESULT_COURSE_COMPLETE"),
            CauseOfDeath.Mascot => ("rabbit", "RESULT_LOST_MASCOT"),
            CauseOfDeath.NoFuel => ("fuel", "RESULT_OUT_OF_FUEL"),
            CauseOfDeath.Fell => ("hole", "RESULT_FELL_OUT"),
            CauseOfDeath.Exploded => ("bang", "RESULT_EXPLODED"),
            _ => ("flag", ""),
        };
        m_causeOfDeathPicture.Sprite = Kit.Sprite(icon);
        m_causeOfDeathPicture.Owner.LocalRotation = Pose.Turn(m_causeOfDeath == CauseOfDeath.Mascot ? k_fallenMascot : 0);
        foreach (var label in m_causeOfDeathTexts) label.Text = text == "" ? "" : BraskCore.LocaliseFormat(text, truck.LocalisedName);
    }

    /// <summary>With this run in them.</summary>
    private void ShowRecords(StageInfo stage, Truck truck)
    {
        m_vehicleIcon.Sprite = Game.GetTruckSprite(truck.ImageName) ?? truck.Picture;
        m_vehicleIcon.Owner.SetActive(m_vehicleIcon.Sprite != null);
        m_trackBest.Show(Game.SetLibrary.GetTruck(stage.BestVehicle), stage.IsCompleted, stage.BestTime, stage.BestDistance);
        m_vehicleBest.Show(truck, stage.IsCompletedCurrentVehicle, stage.CurrentVehicleBestTime, stage.CurrentVehicleBestDistance);
    }

    private void ShowStory(RunResult run, Level level, StageInfo stage, Truck truck)
    {
        m_newRecord.Owner.SetActive(run.IsStageRecord);
        m_metresUnitText.Owner.SetActive(!run.HasFinished);
        m_maxDistanceText.Owner.SetActive(!run.HasFinished);
        m_maxDistanceText.Text = string.Create(CultureInfo.InvariantCulture, $"/ {(int)level.GetLevelDistance()}m");
        m_bestStory.Show(RunStory.AgainstBest(run));
        m_ghostStory.Show(RunStory.AgainstGhost(run, level.OpponentReplayDesc, stage));
        m_goal.Show(RunStory.FindGoal(run, stage, truck));
    }

    /// <summary>Where everybody has come to on the way to the finish.</summary>
    private void ShowWay(RunResult run, Level level, StageInfo stage)
    {
        float length = MathF.Max(level.GetLevelDistance(), 1);
        var ghost = level.OpponentReplayDesc is { ReplayType: not ReplayManager.ReplayType.Best } other ? other : null;
        m_ghostPin.Owner.SetActive(ghost != null);
        m_route.Place(m_ghostPin, (ghost?.DistanceCovered ?? 0) / length);
        m_bestMark.Owner.SetActive(run.BestDistance > 0 && run.BestDistance < length);
        m_route.Place(m_bestMark, run.BestDistance / length);
        int checkpoint = stage.GetNextCheckpointDistance();
        m_checkpointMark.Owner.SetActive(checkpoint != int.MaxValue);
        m_route.Place(m_checkpointMark, checkpoint / length);
        m_routeShare = run.Distance / length;
    }

    /// <summary>When the way on leads elsewhere.</summary>
    private void ShowWayToGarage(bool isShown)
    {
        m_garageButton.Owner.SetActive(isShown);
        foreach (var button in (ReadOnlySpan<Button>)[m_continueButton, m_againButton]) button.Size(isShown ? EndOfRunLayout.NarrowWay : EndOfRunLayout.Way, EndOfRunLayout.WayHeight);
    }

    /// <summary>A new stage is more inviting than the old one, and a new set until the player has entered it.</summary>
    private void Recommend()
    {
        bool isOnwards = m_newSet != null || m_unlockedNextRace && m_run is { IsFirstCompletion: true };
        bool leadsToGarage = !m_unlockedNextRace && Game.ScreenBeforeRace == Game.k_vehicleSelectScreenName;
        var (icon, text) = m_unlockedNextRace ? ("flag", "RESULT_NEXT_STAGE") : leadsToGarage ? ("wrench", "HOME_GARAGE") : ("house", "RESULT_HOME");
        m_continueButton.Owner.FindBelow<Picture>()!.Sprite = Kit.Sprite(icon);
        LocaliseStringToTextComponent(m_continueButton.Owner.Require<ButtonLook>().Caption, text);
        m_continueButton.Owner.Require<ButtonLook>().Style = EndOfRunLayout.StyleOf(isOnwards);
        m_againButton.Owner.Require<ButtonLook>().Style = EndOfRunLayout.StyleOf(!isOnwards);
        if (isOnwards && Stage is { } stage) m_goal.Show(RunStory.Opened(m_newSet?.LocalisedName ?? Game.SetLibrary.GetNextStage(stage).DisplayName));
        ShowWayToGarage(!leadsToGarage && Game.ScreenManager.HasScreen(Game.k_vehicleSelectScreenName) && !Game.Player.IsFirstTimeUser);
        int news = !isOnwards && m_goal.IsReached ? 1 : 0;
        (m_news.Count, m_garageNews.Count) = leadsToGarage ? (news, 0) : (0, news);
        FirstSelectedUIObject = isOnwards ? m_continueButton : m_againButton;
    }
}
