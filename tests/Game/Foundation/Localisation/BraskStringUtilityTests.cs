/*
 * Checks NamedStringPredicatedReplacement with a=1 and b=2: {name} becomes its value, {name?}
 * opens a section that is dropped up to {end?} if the name is missing, and unknown gaps stay as
 * written.
 */
namespace BobbleRally.Tests;

public sealed class BraskStringUtilityTests
{
    [Theory]
    [InlineData("{a}{b}{c}", "12{c}")]
    [InlineData("Hi{a?}, and welcome{end?}!", "Hi, and welcome!")]
    [InlineData("Hi{vip?}, and welcome{end?}!", "Hi!")]
    [InlineData("{vip?}gold{end?}{a?}{b} stars{end?}", "2 stars")]
    [InlineData("All{vip?} that follows", "All")]
    [InlineData("No {} gaps {", "No {} gaps {")]
    public void Gaps_are_filled_and_sections_kept_by_name(string format, string expected) =>
        Assert.Equal(expected, BraskStringUtility.NamedStringPredicatedReplacement(format, new Dictionary<string, string> { ["a"] = "1", ["b"] = "2" }));
}
