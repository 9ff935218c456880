using Engine;

namespace BobbleRally;

/// <summary>A red sign with the time that is left for an offer. It appears and disappears by itself; there is none if the game has no shop.</summary>
internal sealed class OfferSign : Component
{
    private const double k_pause = 0.5;

    private Panel m_sign = null!;
    private Label m_label = null!;
    private Countdown m_countdown = null!;
    private Func<Truck?> m_truck = null!;
    private double m_next;
    private bool m_saysWhat;

    /// <summary>Called when the offer runs out while the sign is visible.</summary>
    public Action? Ended { get; set; }

    /// <param name="truck">The vehicle for which the offer is. Null for the offer that ends first.</param>
    /// <param name="saysWhat">Shows the word "offer" in turn with the time, where nothing beside the sign says so.</param>
    public static OfferSign? AddTo(Component place, Corner corner, float x, float y, Func<Truck?> truck, bool saysWhat = false)
    {
        if (!Game.HasShop) return null;
        var sign = place.Owner.Add<OfferSign>();
        sign.m_truck = truck;
        sign.m_saysWhat = saysWhat;
        sign.m_sign = Kit.Panel("Offer time", Styles.BadgeRed with { Radius = 14, Border = 2 }).In(place).At(corner, x, y, 98, 28);
        sign.m_sign.IsHitTarget = false;
        sign.m_label = Kit.Title("", Styles.SmallTitle, Styles.Light, "Left").In(sign.m_sign).Fill(4);
        sign.m_countdown = new Countdown(sign.m_label);
        sign.m_sign.Owner.SetActive(false);
        return sign;
    }

    protected override void OnEnabled() => m_next = 0;

    protected override void OnFrame()
    {
        if (Time.RealNow < m_next) return;
        m_next = Time.RealNow + k_pause;
        var left = Game.Products.GetTimeLeft(m_truck());
        bool wasRunning = m_sign.Owner.IsSwitchedOn;
        m_sign.Owner.SetActive(left > TimeSpan.Zero);
        if (left > TimeSpan.Zero) Show(left);
        else if (wasRunning) Ended?.Invoke();
    }

    private void Show(TimeSpan left)
    {
        if (m_saysWhat && left.Seconds % 2 != 0) m_label.Text = BraskCore.Localise("UPSELL_OFFER");
        else m_countdown.Show(left.TotalSeconds);
    }
}
