namespace BobbleRally;

/// <summary>How far each part shows that it has got better: 0 as it came, and one more at its third, fifth and seventh level.</summary>
public readonly record struct Growth(int Engine, int Tyres, int Suspension, int Tilt)
{
    private const int k_levels = 7;

    public static Growth At(int engine, int tyres, int suspension, int tilt) => new(StepAt(engine), StepAt(tyres), StepAt(suspension), StepAt(tilt));

    /// <summary>Those above the seventh level, which only supercharged vehicles have, all look alike.</summary>
    public static bool HasNextStep(int level) => level < k_levels;

    /// <summary>The level at which a part looks better than at this one.</summary>
    public static int NextStep(int level) => level + 1 + level % 2;

    public Growth With(UpgradeLibrary.UpgradePart part, int level) => part switch
    {
        UpgradeLibrary.UpgradePart.Engine => this with { Engine = StepAt(level) },
        UpgradeLibrary.UpgradePart.Tyres => this with { Tyres = StepAt(level) },
        UpgradeLibrary.UpgradePart.Suspension => this with { Suspension = StepAt(level) },
        _ => this with { Tilt = StepAt(level) },
    };

    public int Of(UpgradeLibrary.UpgradePart part) => part switch
    {
        UpgradeLibrary.UpgradePart.Engine => Engine,
        UpgradeLibrary.UpgradePart.Tyres => Tyres,
        UpgradeLibrary.UpgradePart.Suspension => Suspension,
        _ => Tilt,
    };

    private static int StepAt(int level) => Math.Clamp((level - 1) / 2, 0, 3);
}
