/*
 * Puts one faulty section at a time between two hills and checks two things: LevelCheck names the
 * section and its mistake, and the game can still be played. The table holds each section with a
 * part of the sentence expected about it, and the theory runs once for each of its keys. No
 * section may throw while the level is built, driven on or reset.
 */
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

public sealed class BadSectionTests
{
    /// <summary>
    /// The key names the case in the test results, and the text need only be a part of the
    /// sentence, so it can leave out what varies. Values lie on both sides of a range where both
    /// can go wrong: arrangements of cars are tried with -1 and 9, triggers of the ball with -900
    /// and 50. Faults of props and coins sit on a sound hill of 40, so that nothing else is wrong
    /// with the section; the log at 80, for instance, lies beyond its end.
    /// </summary>
    private static readonly Dictionary<string, (SectionData Section, string Mistake)> s_sections = new()
    {
        ["narrow ravine"] = (new(LevelSectionType.Ravine) { Width = 0.2f }, "its width must be 1"),
        ["backward ravine"] = (new(LevelSectionType.Ravine) { Width = -20 }, "its width must be 1"),
        ["narrow rope bridge"] = (new(LevelSectionType.Ravine) { Width = 3, Bridge = BridgeType.Slack }, "a bridge needs"),
        ["narrow crumbling bridge"] = (new(LevelSectionType.Ravine) { Width = 1, Bridge = BridgeType.Crumble }, "a crumbling bridge needs"),
        ["hasty crumbling bridge"] = (new(LevelSectionType.Ravine) { Width = 20, Bridge = BridgeType.Crumble, CrumbleDelay = -1 },
            "\"crumbleDelay\" can't be negative"),
        ["narrow platform"] = (new(LevelSectionType.Ravine) { Width = 2, Bridge = BridgeType.Platform }, "a platform needs"),
        ["high platform"] = (new(LevelSectionType.Ravine) { Width = 20, Bridge = BridgeType.Platform, PlatformOffset = 3 }, "above the near edge"),
        ["drawbridge that turns over"] = (new(LevelSectionType.Drawbridge) { Drawbridge = new() { Angle = 400 } }, "opens by 0 to 100"),
        ["drawbridge without time"] = (new(
            LevelSectionType.Drawbridge) { Drawbridge = new() { Opening = -1, Open = 0, Closing = 0, Closed = 0, WaitForTrigger = false, Angle = 10 } },
            "times"),
        ["drawbridge that nobody opens"] = (new(LevelSectionType.Drawbridge) { Drawbridge = new() { Trigger = 500 } }, "\"trigger\" is"),
        ["drawbridge that falls"] = (new(LevelSectionType.Drawbridge) { Drawbridge = new() { BreakForce = 0 } }, "\"breakForce\" must be"),
        ["half a bridge"] = (new(LevelSectionType.Drawbridge) { Drawbridge = new() { IsHalf = true } }, "the other half"),
        ["ravine under a cliff"] = (new(LevelSectionType.Ravine) { Width = 14, Offset = 900 }, "nobody gets there"),
        ["coins in space"] = (Tracks.Hill(40) with { Coins = [new(5, 10, 3, Above: 1e9f)] }, "coins and fuel hang"),
        ["log in space"] = (Tracks.Hill(40) with { Props = [new(Prop.PropType.Log, 10, Above: 1e30f)] }, "is out of reach"),
        ["boulder that nobody frees"] = (Tracks.Hill(40) with { Props = [new(Prop.PropType.Boulder, 10) { WaitForTrigger = true, Trigger = 5000 }] },
            "waits for a vehicle at"),
        ["strong booster"] = (new(LevelSectionType.Booster) { Force = 1e6f }, "force"),
        ["missing cars"] = (new(LevelSectionType.CarCrushing) { Cars = 9 }, "no arrangement 9"),
        ["cars from below"] = (new(LevelSectionType.CarCrushing) { Cars = -1 }, "no arrangement -1"),
        ["crowded cars"] = (new(LevelSectionType.CarCrushing) { CarsLength = 5 }, "take 30"),
        ["late ball"] = (new(LevelSectionType.WreckingBall) { Trigger = 50 }, "\"trigger\" is"),
        ["early ball"] = (new(LevelSectionType.WreckingBall) { Trigger = -900 }, "\"trigger\" is"),
        ["wide pit"] = (new(LevelSectionType.BoulderBash) { Width = 300 }, "a pit for boulders is"),
        ["narrow pit"] = (new(LevelSectionType.BoulderBash) { Width = 0 }, "a pit for boulders is"),
        ["unknown prop"] = (Tracks.Hill(40) with { Props = [new((Prop.PropType)99, 10)] }, "a 99 can't be built"),
        ["wind without a way"] = (Tracks.Hill(40) with { Props = [new(Prop.PropType.Fan, 10) { WindDistance = -5 }] }, "its prop 1, a Fan, blows"),
        ["prop beyond the end"] = (Tracks.Hill(40) with { Props = [new(Prop.PropType.Log, 80)] }, "its prop 1, a Log, lies at 80"),
    };

    /// <summary>
    /// Only the keys are handed to the theory, since plain strings can be listed and run one by
    /// one. The test looks up the section itself.
    /// </summary>
    public static TheoryData<string> Sections => [.. s_sections.Keys];

    [Theory]
    [MemberData(nameof(Sections))]
    public void It_is_named_and_a_race_goes_on_all_the_same(string name)
    {
        using var game = HeadlessGame.Open();
        var (section, mistake) = s_sections[name];
        // The faulty section comes second and begins at 50, so there is road to drive on before it
        // whatever its own shape.
        var level = game.AddLevel(new LevelData("") { Environment = EnvironmentType.Forest, Sections = [Tracks.Hill(50), section, Tracks.Hill(100)] });
        // Place and mistake must stand in the same sentence. Other complaints about the section
        // are allowed.
        Assert.Contains(LevelCheck.Run(level.Track),
            sentence => sentence.Contains(", section 2: ", StringComparison.Ordinal) && sentence.Contains(mistake, StringComparison.Ordinal));
        var truck = game.AddVehicle(level);
        // Halfway along the first hill, the vehicle has 25 units of sound road ahead.
        truck.Drop(25);
        truck.RightInput = true;
        game.Run(5);
        // Passing 40 shows that the world still moves. It doesn't ask that the vehicle gets
        // across, as the section begins only at 50.
        Assert.True(truck.PlayerPosition > 40, $"It is at {truck.PlayerPosition}.");
        // Resetting must cope with the faulty section too, and the second that follows lets any
        // late trouble show itself.
        level.Track.Reset();
        game.Run(1);
    }
}
