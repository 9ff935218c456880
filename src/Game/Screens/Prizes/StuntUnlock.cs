namespace BobbleRally;

/// <summary>Buys the wait for the next stunt chest off.</summary>
internal static class StuntUnlock
{
    /// <summary>False: the player can't pay, and has been told what is missing.</summary>
    public static bool Buy()
    {
        var stunts = Game.Player.StuntTracker;
        if (!stunts.IsLocked) return true;          // its time has come meanwhile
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
