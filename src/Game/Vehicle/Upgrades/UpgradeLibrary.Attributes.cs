/*
 * Lets AB test attributes change what upgrades cost. ApplyLatestABTestData first sets the two
 * factors, which are applied whenever a price is asked for. It then passes names of four parts
 * that begin with UpgradeLibrary to ApplyCost, which writes the new price into the UpgradeItem
 * itself. An attribute that fails a check is logged and skipped, and the rest still run.
 */
using System.Globalization;

namespace BobbleRally;

public sealed partial class UpgradeLibrary
{
    // No player could ever pay higher prices, and the sum of several would be too large for a number.
    private const float k_mostCostScaler = 10;
    private const int k_mostCost = 100_000;

    /// <summary>
    /// Two factors, and single prices: "UpgradeLibrary.Vossik.Engine[2].Cost" is the third row of the engine. A price stays changed
    /// until the game ends, or the player goes to another service.
    /// </summary>
    public void ApplyLatestABTestData()
    {
        BraskCore.Log("UpgradeLibrary: applying latest AB test data");
        m_upgradeCostScaler = BraskAnalytics.GetABTestAttributeFloat("UpgradeCostScale", 1, fMost: k_mostCostScaler);
        m_prestigeCostScaler = BraskAnalytics.GetABTestAttributeFloat("PrestigeCostScale", k_defaultPrestigeCostScaler, fMost: k_mostCostScaler);
        foreach (var (name, value) in BraskAnalytics.ABTestData ?? new Dictionary<string, string>())
        {
            if (!name.StartsWith(nameof(UpgradeLibrary), StringComparison.Ordinal)) continue;
            if (name.Split('.') is [_, var vehicle, var component, var field]) ApplyCost(name, vehicle, component, field, value);
        }
    }

    private void ApplyCost(string name, string vehicle, string component, string field, string value)
    {
        // The order matters: part and index mean something only once TryReadComponent has
        // succeeded, and the later checks use them.
        if (!TryRead(value, out int cost) || cost is < 0 or > k_mostCost) BraskCore.LogError($"Invalid upgrade value: {value}");
        else if (!TryReadComponent(component, out var part, out int index)) BraskCore.LogError($"Invalid upgrade component: {component}");
        else if (GetUpgradeData(vehicle) is not { } data) BraskCore.LogError($"Unable to locate upgrade data for truck {vehicle}");
        else if (data.GetList(part).GetItem(index) is not { } item) BraskCore.LogError($"Unable to locate upgrade index {index} for {part}");
        else if (field != nameof(UpgradeItem.Cost)) BraskCore.LogError("Only 'Cost' supported for AB test upgrade modification");
        else
        {
            BraskCore.Log($"Updating {part} upgrade index {index} cost to {value}");
            // Hands over the old price, so it must come before the assignment.
            BraskAnalytics.Get.Replace(name, item.Cost);
            item.Cost = cost;
        }
    }

    // "Engine[2]"
    private static bool TryReadComponent(string component, out UpgradePart part, out int index)
    {
        part = default;
        index = 0;
        // "Engine[2]" loses its last bracket and splits into "Engine" and "2". Comparing the name
        // again refuses "0", which Enum.TryParse would accept as Engine.
        return component.EndsWith(']') && component[..^1].Split('[') is [var name, var place]
            && Enum.TryParse(name, out part) && part.ToString() == name && TryRead(place, out index);
    }

    /// <summary>
    /// Accepts a sign but no spaces or separators: "-5" is read, and refused as a cost by the range
    /// check, while "1,000" fails here.
    /// </summary>
    private static bool TryRead(string text, out int number) =>
        int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out number);
}
