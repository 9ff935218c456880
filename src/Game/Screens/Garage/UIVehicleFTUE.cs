/*
 * Stores a seen flag for each hint in the player preferences, under "VehicleFTUE" plus the hint's
 * index, so a flag outlives the screen.
 */
using Engine;

namespace BobbleRally;

/// <summary>A hint that remembers whether the player has seen it.</summary>
public sealed class UIVehicleFTUE : Component
{
    private const int k_ftueMessageNotShown = 0, k_ftueMessageShown = 1;
    private const string k_noIndex = "-1";

    internal string m_ftueIndex = k_noIndex;

    public bool HasBeenShown
    {
        get => BraskPlayerPrefs.GetInt(Key, k_ftueMessageNotShown) == k_ftueMessageShown;
        set
        {
            // Hints left at "-1" would share the key "VehicleFTUE-1", and seeing one would mark
            // them all.
            if (m_ftueIndex == k_noIndex)
                World.Log(LogKind.Error, $"FTUE item {Owner.Name} has no identifying index. Set ftueIndex to a unique positive number.");
            else BraskPlayerPrefs.SetInt(Key, value ? k_ftueMessageShown : k_ftueMessageNotShown);
        }
    }

    private string Key => "VehicleFTUE" + m_ftueIndex;
}
