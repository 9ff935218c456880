using Engine;

namespace BobbleRally;

/// <summary>The button for another try. It shows the remaining free tries, or the price.</summary>
public sealed class UIRestartButton : UIElement
{
    internal Button m_button = null!;

    private static readonly Color s_spent = new(1, 1, 1, 150 / 255f);

    /// <summary>Free tries are shown as small vehicles, and otherwise the price is shown.</summary>
    internal Component m_multiplayerLivesObject = null!, m_currencyObject = null!;
    internal Picture[] m_multiplayerLiveImages = [];

    /// <summary>The crosses over used tries.</summary>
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

    /// <param name="done">Gets whether the race starts again.</param>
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
