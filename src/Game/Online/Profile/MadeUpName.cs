using System.Text.RegularExpressions;

namespace BobbleRally;

/// <summary>What others see of a player who has no name in a social network.</summary>
internal static partial class MadeUpName
{
    private const int k_most = 10_000_000;

    public static string Make() => $"Zuvo{Random.Shared.Next(k_most):0000000}";

    public static bool Is(string name) => Pattern().IsMatch(name);

    // If the name was taken, the service has added a second number.
    [GeneratedRegex("^Zuvo[0-9]{7}( [0-9]+)?$")]
    private static partial Regex Pattern();
}
