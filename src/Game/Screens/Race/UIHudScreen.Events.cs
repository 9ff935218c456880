using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally;

// What happens on the track is answered where it happens: a burst for what is picked up, a word for a stunt.
public sealed partial class UIHudScreen
{
    private const string k_airMessage = "StuntAir", k_playIntro = "PlayIntro", k_playOutro = "PlayOutro";
    private const float k_messageSeconds = 2, k_stuntDistance = 8, k_airDistance = 10;

    private static readonly Vector3 s_aboveFuel = new(0, 1.25f, 0), s_aboveCoin = new(0, 0.25f, 0);

    private readonly List<PickupFX> m_pickupParticles = [];

    /// <summary>Holds a message for each stunt, by its name.</summary>
    internal Component m_stuntsParent = null!;

    internal Component m_hudMessage = null!;
    internal Label m_hudMessageText = null!;

    private string? m_currentStunt;

    /// <summary>The effect comes from a pool, and goes back when its time is over or the player leaves.</summary>
    private void OnPickupCollected(UIPickupObject.PickupData data)
    {
        switch (data.Type)
        {
            case UIPickupObject.PickupType.Stunt:
                Place(PoolItem.PoolType.StuntFX, data.Position);
                break;
            case UIPickupObject.PickupType.Fuel:
                Place(PoolItem.PoolType.FuelFX, data.Position + s_aboveFuel);
                break;
            case UIPickupObject.PickupType.Coin:
                Place(PoolItem.PoolType.CoinFX, data.Position + s_aboveCoin, data);
                UpdateCurrencyText(isAnimated: true);
                FlyCoin(data.Position);
                break;
        }
    }

    private void Place(PoolItem.PoolType type, Vector3 position, UIPickupObject.PickupData? coin = null)
    {
        if (Game.PoolManager.GetItem<PickupFX>(type) is not { } effect)
        {
            World.Log(LogKind.Error, $"Unable to fetch pool item of type {type}");
            return;
        }
        if (coin != null) effect.SetCoinData(coin.TruckType, coin.Amount);
        effect.Owner.Position = position;
        effect.Owner.SetParent(null, keepPlaceInWorld: true);
        if (!m_pickupParticles.Contains(effect)) m_pickupParticles.Add(effect);
    }

    private void FlyCoin(Vector3 from)
    {
        if (Camera.Main is not { } camera) return;
        var place = camera.ToScreen(from);
        m_cashLabel.Receive(m_canvas.FromWindow(new(place.X, place.Y)));
    }

    private void ReturnPickupEffects()
    {
        foreach (var effect in m_pickupParticles) effect.Return();
        m_pickupParticles.Clear();
    }

    private void OnStuntStart(string stunt)
    {
        if (m_currentStunt != null && m_currentStunt != stunt) Animate(m_currentStunt, k_playOutro);
        m_currentStunt = stunt;
        Animate(stunt, k_playIntro);
        StuntFanfares.Play(stunt is "StuntWheelie" or "StuntEndo" ? AudioEventCode.SuccessWheelie : AudioEventCode.SuccessStunt);
    }

    /// <summary>Another may have taken its place long ago.</summary>
    private void OnStuntEnd(string stunt)
    {
        if (stunt != m_currentStunt) return;
        Animate(stunt, k_playOutro);
        m_currentStunt = null;
        Celebrate(k_stuntDistance);
    }

    private void OnStuntAirStart()
    {
        Animate(k_airMessage, k_playIntro);
        StuntFanfares.Play(AudioEventCode.SuccessBigAir);
    }

    private void OnStuntAirEnd()
    {
        Animate(k_airMessage, k_playOutro);
        Celebrate(k_airDistance);
    }

    private void Animate(string message, string trigger) => m_stuntsParent.Owner.Child(message)?.Get<Animator>()?.SetTrigger(trigger);

    private static void Celebrate(float distance)
    {
        if (Game.GameCamera is not { } camera) return;
        var place = camera.Owner.Pose.ToWorld(new Vector3(0, 0, distance));
        EventRouter.Global.RouteEvent(UIEventCode.PickupCollected, new UIPickupObject.PickupData(UIPickupObject.PickupType.Stunt, place));
    }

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
