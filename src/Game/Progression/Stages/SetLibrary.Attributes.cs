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
            if (set.Length < 4 || !TryRead(set[3..], out int number) || !TryRead(value, out int stars)) continue;
            if (number < 1 || number > NumberActiveSets || stars < 0 || stars > TotalStarCount) continue;
            BraskCore.Log($"Setting star requirement for set {number} to {stars}");
            Sets[number - 1].StarRequirement = stars;
        }
    }

    private static bool TryRead(string text, out int number) =>
        int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out number);
}
