using System.Globalization;

namespace BobbleRally;

// One offer for each set, and the one for beginners. They stand with the machine's preferences: which offer runs and since when.
public sealed partial class Products
{
    private const string k_offerName = "upsell_offer_name_", k_starter = k_offerName + "starter", k_time = "_time";

    /// <summary>Whether it still holds, only <see cref="GetUpsellTimeRemaining"/> knows.</summary>
    public Product? GetActiveUpsellForTruck(Truck truck)
    {
        if (truck.IsUnlocked) return null;
        return Find(KeyOf(truck)) ?? Find(k_starter);

        Product? Find(string key) =>
            World.Preferences.GetString(key) is not "" and var id && GetProductForID(id) is { } product && product.GameItem == truck.Name ? product : null;
    }

    /// <summary>None: no offer for this vehicle, or it is over.</summary>
    public TimeSpan GetUpsellTimeRemaining(Truck truck)
    {
        bool isStarter = World.Preferences.Has(k_starter) && GetProductForID(k_upsellStarter)?.GameItem == truck.Name;
        string key = isStarter ? k_starter : KeyOf(truck);
        if (!World.Preferences.Has(key + k_time)) return TimeSpan.Zero;
        var begun = ReadTime(key);
        if (begun > Time.UtcNow) begun = Begin(key);        // the clock has been set back
        var left = begun + TimeSpan.FromDays(Game.Player.UpsellTimerInDays) - Time.UtcNow;
        if (left > TimeSpan.Zero) return left;
        End(key);
        return TimeSpan.Zero;
    }

    /// <summary>From now on. One that runs already isn't begun anew.</summary>
    public void StartUpsellTimer(Product product)
    {
        if (KeyOf(product) is not { } key || product.IsProduct(World.Preferences.GetString(key))) return;
        World.Preferences.SetString(key, product.ProductID);
        Begin(key);
    }

    public void EndUpsellTimer(Product product)
    {
        if (KeyOf(product) is { } key) End(key);
    }

    private static string? KeyOf(Product product) => product.IsProduct(k_upsellStarter) ? k_starter : product.Truck is { } truck ? KeyOf(truck) : null;

    private static string KeyOf(Truck truck) => k_offerName + (Game.SetLibrary.GetSetForTruck(truck)?.Index ?? 0).ToString(CultureInfo.InvariantCulture);

    private DateTimeOffset Begin(string key)
    {
        var now = Time.UtcNow;
        World.Preferences.SetString(key + k_time, now.UtcDateTime.ToString("O", CultureInfo.InvariantCulture));
        return now;
    }

    // What can't be read is long over.
    private DateTimeOffset ReadTime(string key) =>
        DateTimeOffset.TryParse(World.Preferences.GetString(key + k_time), CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var time) ? time
            : DateTimeOffset.UnixEpoch;

    private void End(string key)
    {
        World.Preferences.Delete(key);
        World.Preferences.Delete(key + k_time);
    }
}
