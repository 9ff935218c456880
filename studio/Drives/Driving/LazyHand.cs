namespace BobbleRally.Studio;

/// <summary>Somebody who looks at nothing: the pedals go down and up as by a clock, from the start to the end.</summary>
/// <param name="Press">What is down in each frame.</param>
internal sealed record LazyHand(string Name, Func<int, (bool Gas, bool Brake)> Press)
{
    public static LazyHand HoldingGas { get; } = new("gas held", _ => (true, false));

    public static LazyHand[] All { get; } =
    [
        HoldingGas,
        HoldingGas with { Name = "in a new one", HasNewParts = true },
        HoldingGas with { Name = "swapped", HasSwapped = true },
        new("both held", _ => (true, true)),
        new("brake tapped", frame => (true, frame % 8 < 4)),
        new("gas fast", frame => (frame % 9 < 6, false)) { LetsGo = true },
        new("gas slowly", frame => (frame % 20 < 15, false)) { LetsGo = true },
    ];

    /// <summary>The pedals, in the options.</summary>
    public bool HasSwapped { get; init; }

    /// <summary>Nothing has been bought for the vehicle yet: a slow one doesn't fly far enough to turn over.</summary>
    public bool HasNewParts { get; init; }

    /// <summary>Without the gas, a vehicle comes down on its wheels and isn't too fast.</summary>
    public bool LetsGo { get; init; }

    /// <summary>That is worth a finish now and then, but never the last star.</summary>
    public bool MayFinish => LetsGo || HasNewParts;

    /// <param name="wait">In frames: a single run may have luck.</param>
    public Outcome Race(string stage, string vehicle, int[] parts, int wait) => Studio.Race.Run(stage, vehicle, HasNewParts ? Parts.All(1) : parts, race =>
    {
        Game.Settings.InvertedControls = HasSwapped;
        int frame = -wait;
        return () =>
        {
            (race.Truck.RightInput, race.Truck.LeftInput) = frame < 0 ? default : Press(frame);
            frame++;
        };
    });
}
