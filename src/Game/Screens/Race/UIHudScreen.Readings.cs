using System.Globalization;
using Engine;

namespace BobbleRally;

public sealed partial class UIHudScreen
{
    // What a number below the route needs for itself, as a share of the way.
    private const float k_room = 0.15f;

    // What is shown again and again is written once.
    private readonly NumberTexts m_distanceTexts = new(Kit.Distance), m_runningTexts = new(tenths => Kit.Time(tenths / 10.0)),
        m_clockTexts = new(tenths => string.Create(Localisation.Here.Culture, $"{tenths / 10.0:0.0}"));

    internal Label m_distanceLabel = null!, m_pbLabel = null!, m_checkpointLabel = null!, m_timeLabel = null!;
    internal Component m_clock = null!;
    internal Counter m_cashLabel = null!;
    internal CoinIcon m_vehicleCurrencyIcon = null!;
    internal Route m_route = null!;
    internal Panel m_playerPin = null!, m_ghostPin = null!;
    internal Picture m_bestMark = null!, m_checkpointMark = null!;

    /// <summary>Beside a best time, which has no mark on the way.</summary>
    internal Picture m_pbCrown = null!;

    /// <summary>Who has finished the stage in this vehicle races the clock.</summary>
    private bool m_showTimeScore;

    private int m_checkpointDistance;

    // Of the way, as all that is placed on it.
    private float m_bestShare, m_checkpointShare = float.PositiveInfinity;

    /// <summary>All that doesn't change during a race.</summary>
    private void ShowStage()
    {
        ShowFuel(1);
        m_hudMessage.Switch(false);
        UpdateCurrencyText(isAnimated: false);
        PrepareTexts();
        ShowBest();
        m_checkpointDistance = 0;
        if (Level is { } level && Vehicle is { } truck) ShowReadings(level, truck);
    }

    // All that will be written during a race: it has no time for that.
    private void PrepareTexts()
    {
        const int LongRace = 1200;      // tenths of a second
        if (Level is { } level)
        {
            m_distanceTexts.Prepare((int)level.GetLevelDistance());
            m_cashLabel.Prepare(m_cashLabel.Value, m_cashLabel.Value + level.CoinsOnTrack);
        }
        m_clockTexts.Prepare(LongRace);
        m_runningTexts.Prepare(LongRace);
    }

    private void ShowBest()
    {
        if (Level?.StageInfo is not { } stage) return;
        m_showTimeScore = stage.IsCompletedCurrentVehicle;
        m_clock.Owner.SetActive(!m_showTimeScore);
        m_pbLabel.Text = stage.IsCompleted ? Kit.ExactTime(stage.BestTime) : Kit.Distance(stage.BestDistance);
        m_pbCrown.Owner.SetActive(stage.IsCompleted);
        m_bestMark.Owner.SetActive(stage is { IsCompleted: false, BestDistance: > 0 });
        m_bestShare = stage.IsCompleted ? 1 : ShareOf(stage.BestDistance);
        m_route.Place(m_bestMark, m_bestShare);
        m_route.Place(m_pbLabel, m_bestShare);
    }

    private void ShowReadings(Level level, TruckController truck)
    {
        ShowCheckpoint(level.NextCheckpointDistance);
        int tenths = (int)(level.RaceTime * 10);
        m_timeLabel.Text = m_clockTexts[tenths];
        m_distanceLabel.Text = m_showTimeScore ? m_runningTexts[tenths] : m_distanceTexts[(int)truck.CourseDistance];
        m_route.Progress = ShareOf(truck.PlayerPosition);
        m_route.Place(m_playerPin, m_route.Progress);
        m_route.Place(m_distanceLabel, m_route.Progress);
        MakeRoom();
        if (level.OpponentTruckController != null) m_route.Place(m_ghostPin, ShareOf(level.OpponentPosition));
    }

    /// <summary>Where the next reward waits; nothing when none does.</summary>
    private void ShowCheckpoint(int distance)
    {
        if (distance == m_checkpointDistance) return;
        m_checkpointDistance = distance;
        bool isAhead = distance != int.MaxValue;
        m_checkpointLabel.Text = isAhead ? Kit.Distance(distance) : "";
        m_checkpointMark.Owner.SetActive(isAhead);
        m_checkpointShare = isAhead ? ShareOf(distance) : float.PositiveInfinity;
        if (!isAhead) return;
        m_route.Place(m_checkpointMark, m_checkpointShare);
        m_route.Place(m_checkpointLabel, m_checkpointShare);
    }

    /// <summary>How far the player has come matters most, then what is ahead.</summary>
    private void MakeRoom()
    {
        bool isCheckpointFree = float.IsFinite(m_checkpointShare) && MathF.Abs(m_checkpointShare - m_route.Progress) > k_room;
        bool isBestFree = m_bestShare > 0 && MathF.Abs(m_bestShare - m_route.Progress) > k_room;
        Show(m_checkpointLabel, isCheckpointFree);
        Show(m_pbLabel, isBestFree && !(isCheckpointFree && MathF.Abs(m_bestShare - m_checkpointShare) < k_room));

        static void Show(Label fact, bool isShown)
        {
            if (isShown) fact.Appear();
            else fact.Vanish();
        }
    }

    private void UpdateCurrencyText(bool isAnimated)
    {
        if (Game.Player.Truck is not { } truck) return;
        m_vehicleCurrencyIcon.Colours = truck.CoinColours;
        int balance = Currency.GetBalance(truck.CurrencyName);
        if (isAnimated) m_cashLabel.Value = balance;
        else m_cashLabel.Show(balance);
    }

    private static float ShareOf(float distance) => Level?.GetLevelDistance() is > 0 and var length ? distance / length : 0;
}
