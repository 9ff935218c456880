namespace BobbleRally.Studio;

/// <summary>What drivers do with the pedals in the air.</summary>
internal enum AirHabit
{
    /// <summary>They bring the vehicle down as well as they can.</summary>
    Balances,

    /// <summary>They know no more than that letting go helps.</summary>
    LetsGo,

    /// <summary>That, too, but they notice late that they fly.</summary>
    LetsGoLate,

    /// <summary>They go on with what they did on the ground.</summary>
    ChangesNothing,
}
