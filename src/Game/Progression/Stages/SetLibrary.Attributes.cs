/*
 * Lets A/B tests replace the star requirements of sets in play. An entry has to pass by name, set
 * and value in turn; one that fails is skipped or logged, and the rest still apply.
 */
using System.Globalization;

namespace BobbleRally;

public sealed partial class SetLibrary
{
    /// <summary>"SetLibrary.Set2.Stars" is what the second set asks for.</summary>
    public void ApplyLatestABTestData()
    {
        foreach (var (name, value) in BraskAnalytics.ABTestData ?? new Dictionary<string, string>())
        {
            if (!name.StartsWith(nameof(SetLibrary), StringComparison.Ordinal) || name.Split('.') is not [_, var set, "Stars"]) continue;
            if (FindActiveSet(set) is not { } changed) BraskCore.LogError($"SetLibrary: there is no set for {name}");
            else if (!TryRead(value, out int stars) || stars < 0 || stars > TotalStarCount)
                BraskCore.LogError($"SetLibrary: \"{value}\" is no value for {name}");
            else
            {
                BraskCore.Log($"Setting star requirement for set {changed.Index + 1} to {stars}");
                // Hands over the requirement that held until now, so it has to come before the
                // assignment.
                BraskAnalytics.Get.Replace(name, changed.StarRequirement);
                changed.StarRequirement = stars;
            }
        }
    }

    /// <param name="name">"Set2"</param>
    private Set? FindActiveSet(string name) =>
        name.Length > 3 && TryRead(name[3..], out int number) && number >= 1 && number <= NumberActiveSets ? Sets[number - 1] : null;

    /// <summary>
    /// Takes a leading sign but no spaces or separators: "-1" is read, and the callers' range
    /// checks turn it down.
    /// </summary>
    private static bool TryRead(string text, out int number) =>
        int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out number);
}
