using System.Collections;
using Engine;

namespace BobbleRally;

// What happens on the track is answered where it happens: a burst for what is picked up, a word for a stunt.
public sealed partial class UIHudScreen
{
    private const float k_messageSeconds = 2;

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
        if (m_flipLesson.Praise(stunt)) OnShowHudMessage(BraskCore.Localise("RACE_FIRST_FLIP"));
    }

    private void OnStuntEnd(string stunt) => m_stuntMessages.End(stunt);
    private void OnStuntAirStart() => m_stuntMessages.BeginAir();
    private void OnStuntAirEnd() => m_stuntMessages.EndAir();

    private void OnShowHudMessage(string message) => Run(ShowMessage(message, k_messageSeconds));

    /// <summary>Seconds of the game: a pause holds it.</summary>
    private IEnumerator ShowMessage(string message, float timeInSeconds)
    {
        m_hudMessageText.Text = message;
        m_hudMessage.Appear();
        yield return Wait.Seconds(timeInSeconds);
        m_hudMessage.Vanish();
    }
}
