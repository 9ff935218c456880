namespace BobbleRally;

/// <summary>The races of the day.</summary>
public static class DailyField
{
    /// <summary>There are races today.</summary>
    public const string k_available = "available";

    /// <summary>When the day ends.</summary>
    public const string k_expires = "expires";

    /// <summary>The prizes of the last set have been collected.</summary>
    public const string k_complete = "complete";

    // Where the player stands: the set of races, and the race in it.
    public const string k_challengeSet = "challengeSet";
    public const string k_challengeIndex = "challengeIndex";

    // How many lives are left, how often some have been bought today, and whether an advertisement still brings one.
    public const string k_lifeCount = "lifeCount";
    public const string k_lifePurchaseCount = "lifePurchaseCount";
    public const string k_adAvailable = "adAvailable";

    // What the game asks with: begin the day anew, and the group of players on whom something is tried out.
    public const string k_reset = "reset";
    public const string k_cohort = "cohort";

    /// <summary>Stands for races and prizes. They are left out when the game has asked with the same code.</summary>
    public const string k_cacheCode = "cacheCode";

    // A race, which also has the stage and the vehicle of a run, and the levels of the vehicle's parts.
    public const string k_challenges = "challenges";
    public const string k_upgrades = "upgrades";
    public const string k_speed = "speed";
    public const string k_grip = "grip";
    public const string k_stability = "stability";
    public const string k_tilt = "tilt";

    // A prize. Coins are those of a certain vehicle.
    public const string k_rewards = "rewards";
    public const string k_type = "type";
    public const string k_truck = "truck";
    public const string k_quantity = "quantity";

    // More lives: how many, and whether they are bought or come from an advertisement.
    public const string k_count = "count";
    public const string k_purchased = "purchased";

    // For developers: what is to be set, and to which number.
    public const string k_operation = "operation";
    public const string k_verb = "verb";
    public const string k_noun = "noun";

    /// <summary>The only verb.</summary>
    public const string k_lives = "lives";
}
