using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally;

// Shows events of the race where they happen: a burst for each pickup, and a word for each stunt.
public sealed partial class UIHudScreen
{
    private const float k_messageSeconds = 2, k_nearCheer = 0.1f;

    // Confetti is shot ahead of the vehicle, which would otherwise have passed before it appears.
    private static readonly float[] s_paperAhead = [6, 16];

    private void OnPickupCollected(UIPickupObject.PickupData data)
    {
        m_pickupEffects.Show(data);
        if (data.Type != UIPickupObject.PickupType.Coin) return;
        UpdateCurrencyText(isAnimated: true);
        m_coinSum.Add(data.Amount, Time);
    }

    private void OnStuntStart(string stunt)
    {
        m_stuntMessages.Begin(stunt);
        if (Vehicle is { } truck && m_flipLesson.Praise(stunt, truck)) CelebrateFirstFlip(truck);
    }

    private void OnStuntEnd(string stunt) => m_stuntMessages.End(stunt);
    private void OnStuntAirStart() => m_stuntMessages.BeginAir();
    private void OnStuntAirEnd() => m_stuntMessages.EndAir();

    /// <summary>One at a time: a lesson or news comes before praise, and praise before what coins add up to.</summary>
    private void TakeTurns(TruckController truck)
    {
        bool isQuiet = !truck.IsDead && !m_fingers.AreShown && !m_hudMessage.IsThere() && !m_news.IsShown;
        if (Level is { } level) level.IsPlayerAdvised = m_fingers.AreShown;
        m_stuntMessages.Follow(truck, isQuiet, Time);
        m_coinSum.Follow(truck, mayShow: isQuiet && !m_stuntMessages.AreShown, Time);
    }

    private void OnShowHudMessage(string message) => Run(ShowMessage(message, k_messageSeconds));

    /// <summary>Celebrates the player's first flip with cheers and confetti, and without other messages beside it.</summary>
    private void CelebrateFirstFlip(TruckController truck)
    {
        m_stuntMessages.Hush();
        m_news.Show(BraskCore.Localise("RACE_FIRST_FLIP"), BraskCore.Localise("RACE_FIRST_FLIP_CHEER"));
        Cheer(truck);
    }

    /// <summary>The duel has been won before the finish, or at the finish if the results aren't shown on the track.</summary>
    private void OnDecided()
    {
        m_multiplayerRunMessageText?.Vanish();
        m_stuntMessages.Hush();
        m_news.ShowVerdict(BraskCore.Localise("DAILY_WON"));
        if (Vehicle is { } truck) Cheer(truck);
    }

    private void Cheer(TruckController truck)
    {
        Game.FrontEndAudio.NewRecord.Play();
        EventRouter.Global.RouteEvent(AudioEventCode.CrowdCheering, k_nearCheer);
        foreach (float ahead in s_paperAhead) Confetti.ShootFromGround(World, truck.m_artShell!.Position + new Vector3(ahead, 0, 0));
    }

    /// <summary>In seconds of the game, so a pause stops the time.</summary>
    private IEnumerator ShowMessage(string message, float timeInSeconds)
    {
        m_hudMessageText.Text = message;
        m_hudMessage.Appear();
        yield return Wait.Seconds(timeInSeconds);
        m_hudMessage.Vanish();
    }
}
