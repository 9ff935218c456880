using Engine;

namespace BobbleRally.Studio;

/// <summary>Players who love their own vehicle: they go to see the new one, and race on in theirs.</summary>
/// <param name="times">After so many races they say no to each vehicle.</param>
internal sealed class Refusals(int times)
{
    private readonly HashSet<(Truck Vehicle, int Race)> m_refused = [];

    /// <summary>None: there is nothing to refuse.</summary>
    /// <param name="race">The number of the last one.</param>
    public SceneObject? Find(ScreenBase screen, int race)
    {
        if (screen is not UIVehicleScreen garage) return null;
        bool isChosen = !garage.Choice.Truck.IsUnlocked;
        var vehicle = isChosen ? garage.Choice.Truck : EventSystem.Current?.Selected == garage.Unlock.UnlockNextButton.Owner ? garage.Choice.Next : null;
        if (vehicle == null || !m_refused.Contains((vehicle, race)) && m_refused.Count(no => no.Vehicle == vehicle) >= times) return null;
        m_refused.Add((vehicle, race));
        return isChosen ? garage.m_vehicleButtons[garage.Choice.Set.LastLoadedTruckIndex].Owner : garage.SelectButton.Owner;
    }
}
