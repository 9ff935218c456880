namespace BobbleRally;

/// <summary>Lets the player pay for the next stunt chest instead of waiting.</summary>
internal static class StuntUnlock
{
    /// <summary>False if the player can't pay. A popup has then said how much is missing.</summary>
    public static bool Buy()
    {
        var stunts = Game.Player.StuntTracker;
        if (!stunts.IsLocked) return true;          // the wait has ended meanwhile
        if (!stunts.BuyUnlock())
        {
            Game.Player.OfferPremium(stunts.UnlockCost);
            return false;
        }
        Game.Player.StuntChestNumberPremium++;
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_AnimateStuntButton);
        return true;
    }
}
