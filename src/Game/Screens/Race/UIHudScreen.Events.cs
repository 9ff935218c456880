using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally;

// What happens on the track is answered where it happens: a burst for what is picked up, a word for a stunt.
public sealed partial class UIHudScreen
{
    private const float k_messageSeconds = 2, k_nearCheer = 0.1f;

    // Paper flies on the spot, and the vehicle doesn't stay there.
    private static readonly float[] s_paperAhead = [6, 16];

    private void OnPickupCollected(UIPickupObject.PickupData data)
    {
        m_pickupEffects.Show(data);
        if (data.Type != UIPickupObject.PickupType.Coin) return;
        UpdateCurrencyText(isAnimated: true);
        FlyCoin(data.Position);
    }

    private void OnStuntStart(string stunt)
    {
        m_stuntMessages.Begin(stunt);
        if (Vehicle is { } truck && m_airLesson.Praise(stunt, truck)) CelebrateFirstFlip(truck);
    }

    private void OnStuntEnd(string stunt) => m_stuntMessages.End(stunt);
    private void OnStuntAirStart() => m_stuntMessages.BeginAir();
    private void OnStuntAirEnd() => m_stuntMessages.EndAir();

    private void OnShowHudMessage(string message) => Run(ShowMessage(message, k_messageSeconds));

    /// <summary>Nobody forgets it: the crowd is heard from afar, paper flies, and no smaller word stands beside it.</summary>
    private void CelebrateFirstFlip(TruckController truck)
    {
        HideSmallerWords();
        m_news.Show(BraskCore.Localise("RACE_FIRST_FLIP"), BraskCore.Localise("RACE_FIRST_FLIP_CHEER"));
        Cheer(truck);
    }

    /// <summary>Won before the line, or at it, where the results don't show the track.</summary>
    private void OnDecided()
    {
        m_multiplayerRunMessageText?.Vanish();
        HideSmallerWords();
        m_news.Show(BraskCore.Localise("DAILY_WON"), "", Announcement.k_verdict);
        if (Vehicle is { } truck) Cheer(truck);
    }

    private void HideSmallerWords() => m_stuntsParent.FadeTo(0, 0.1f, then: () => m_stuntsParent.FadeTo(1, 0.2f, wait: m_news.Stay));

    private void Cheer(TruckController truck)
    {
        Game.FrontEndAudio.NewRecord.Play();
        EventRouter.Global.RouteEvent(AudioEventCode.CrowdCheering, k_nearCheer);
        foreach (float ahead in s_paperAhead) Confetti.ShootFromGround(World, truck.m_artShell!.Position + new Vector3(ahead, 0, 0));
    }

    /// <summary>Seconds of the game: a pause holds it.</summary>
    private IEnumerator ShowMessage(string message, float timeInSeconds)
    {
        m_hudMessageText.Text = message;
        m_hudMessage.Appear();
        yield return Wait.Seconds(timeInSeconds);
        m_hudMessage.Vanish();
    }
}
