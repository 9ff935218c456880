namespace BobbleRally;

public sealed partial class UIHudScreen
{
    // Texts that are used again and again are created only once.
    private readonly NumberTexts m_clockTexts = new(tenths => string.Create(Localisation.Here.Culture, $"{tenths / 10.0:0.0}"));

    /// <summary>The player has already finished the stage in this vehicle, so the time is shown instead of the distance.</summary>
    private bool m_showTimeScore;

    /// <summary>Shows everything that doesn't change during a race.</summary>
    private void ShowStage()
    {
        m_fuelGauge.Show(1);
        m_emptyTank.Hide();
        EnablePauseButton(true);
        m_hudMessage.Switch(false);
        m_flipLesson.Begin();
        m_landingLesson.End();
        m_noseLesson.Begin();
        m_standstillLesson.Begin();
        m_bridgeLesson.Begin();
        m_stopLesson.Begin();
        m_shownSkills.Begin();
        m_stuntMessages.Hush();
        m_coinSum.Begin();
        m_cashLabel.Owner.SetActive(Game.RaceMode.HasCoins);
        UpdateCurrencyText(isAnimated: false);
        PrepareTexts();
        ShowBest();
        if (Level is { } level && Vehicle is { } truck) ShowReadings(level, truck);
    }

    // Creates all texts for a race in advance, as there is no time for it during the race.
    private void PrepareTexts()
    {
        const int LongRace = 1200;      // tenths of a second
        m_clockTexts.Prepare(LongRace);
        if (Level is not { } level) return;
        m_way.Prepare(level, LongRace);
        m_cashLabel.Prepare(m_cashLabel.Value, m_cashLabel.Value + level.GetCoinsTotal());
        m_coinSum.Prepare(level.GetCoinsTotal());
    }

    private void ShowBest()
    {
        if (Level is not { StageInfo: { } stage } level) return;
        m_showTimeScore = stage.IsCompletedCurrentVehicle;
        m_clock.Owner.SetActive(!m_showTimeScore);
        m_way.ShowBest(level, stage);
    }

    private void ShowReadings(Level level, TruckController truck)
    {
        m_timeLabel.Text = m_clockTexts[(int)(level.Result.Time * 10)];
        m_way.Follow(level, truck, m_showTimeScore);
    }

    private void UpdateCurrencyText(bool isAnimated)
    {
        if (Game.Player.Truck is not { } truck) return;
        m_vehicleCurrencyIcon.Colours = truck.CoinColours;
        int balance = Currency.GetBalance(truck.CurrencyName);
        if (isAnimated) m_cashLabel.Value = balance;
        else m_cashLabel.Show(balance);
    }
}
