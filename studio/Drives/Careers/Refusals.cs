using Engine;

namespace BobbleRally.Studio;

/// <summary>Players who love their own vehicle: they go to see the new one, and race on in theirs.</summary>
/// <param name="times">So often they say no to each vehicle.</param>
internal sealed class Refusals(int times)
{
    private Truck? m_refused;

    /// <summary>To be called with each result.</summary>
    /// <param name="offers">How often the vehicle has been offered, with this time.</param>
    public void Hear(Truck? offered, int offers) => m_refused = offers <= times ? offered : null;

    /// <summary>None: there is nothing to refuse.</summary>
    public SceneObject? Find(ScreenBase screen)
    {
        if (m_refused is not { IsUnlocked: false } refused || screen is not UIVehicleScreen garage) return null;
        if (garage.Choice.Truck == refused) return garage.m_vehicleButtons[garage.Choice.Set.LastLoadedTruckIndex].Owner;
        return EventSystem.Current?.Selected == garage.Unlock.UnlockNextButton.Owner ? garage.SelectButton.Owner : null;
    }
}
