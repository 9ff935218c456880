using Engine;

namespace BobbleRally;

/// <summary>What the economy adds to <see cref="Game"/>.</summary>
public static class GameEconomy
{
    extension(Game)
    {
        public static Currency Currency => Game.Manager<Currency>();
        public static AdsManager AdsManager => Game.Manager<AdsManager>();

        /// <summary>Advertisements between two screens: not for new players.</summary>
        public static bool ShouldShowInterstitials => Game.DeviceSupportsAdvertisements && Game.AdsManager.HasPlayerSettledIn;

        [ForPhones] public static int InterstitialsPerMessage => Game.AdsManager.InterstitialsPerMessage;

        /// <summary>Premium currency for a player's first log-in with the social network.</summary>
        public static int FbLoginIncentive => Game.Data.LogInReward;

        /// <summary>Something sells for real money on this machine, be it open or not. Without it there is no way to a shop, and no price in money.</summary>
        public static bool HasShop => World.Current.Own<Providers>().Find<IBilling>() != null;
    }
}
