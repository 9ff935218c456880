using Engine;

namespace BobbleRally;

/// <summary>Another try, with what it costs: nothing as long as free ones are left.</summary>
public sealed class UIRestartButton : UIElement
{
    internal Button m_button = null!;

    private static readonly Color s_spent = new(1, 1, 1, 150 / 255f);

    /// <summary>The free ones as small vehicles, or the price.</summary>
    internal Component m_multiplayerLivesObject = null!, m_currencyObject = null!;
    internal Picture[] m_multiplayerLiveImages = [];

    /// <summary>On those that have been used.</summary>
    internal Strokes[] m_crossImages = [];

    internal Label m_currencyText = null!;

    public void Enable(bool enable) => m_button.IsInteractable = enable;

    public void UpdateInfo()
    {
        var manager = Game.MultiplayerManager;
        m_multiplayerLivesObject.Owner.SetActive(manager.HasRetries);
        m_currencyObject.Owner.SetActive(!manager.HasRetries);
        for (int i = 0; i < m_multiplayerLiveImages.Length; i++)
        {
            bool isLeft = i < manager.NumRetries;
            m_multiplayerLiveImages[i].Sprite = Game.Player.Truck?.Picture;
            m_multiplayerLiveImages[i].Tint = isLeft ? Color.White : s_spent;
            m_crossImages[i].Owner.SetActive(!isLeft);
        }
        m_currencyText.Text = Kit.Number(manager.NextPVPPlayCost);
    }

    /// <param name="done">Hears whether the race begins anew.</param>
    public void OnRestart(Action<bool> done)
    {
        Enable(false);
        Game.MultiplayerManager.RestartLevel(success =>
        {
            if (!success) UpdateInfo();
            Enable(!success);
            done(success);
        });
    }
}
