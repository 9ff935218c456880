using Engine;

namespace BobbleRally;

/// <summary>Free gifts that charge up while time passes. There are none yet.</summary>
public sealed class GiftManager : Component
{
    /// <summary>Ready to be opened: 0 to 2.</summary>
    public int NumGiftChargesAvailable => 0;

    /// <summary>-1 when nothing is charging.</summary>
    public double SecondsUntilNextGift => -1;

    /// <summary>Puts what is in it into the wallet.</summary>
    public void AwardGift(bool repeatLastGift) { }
}
