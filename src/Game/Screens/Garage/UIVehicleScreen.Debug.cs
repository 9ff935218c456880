/*
 * Adds a "Vehicles" section to the debug panel, with a magnet toggle and a fold for each truck in
 * the set library. Every toggle is drawn from the present state, and a truck is changed only where
 * the answer differs from it.
 */
namespace BobbleRally;

public sealed partial class UIVehicleScreen
{
    protected override void StartCallback()
    {
        base.StartCallback();
        DebugPanel.RegisterSection("Vehicles", 90, RenderVehiclesDebug);
    }

    private void RenderVehiclesDebug()
    {
        Game.Player.MagnetAvailable = DebugGUI.Toggle("Magnets available: ", Game.Player.MagnetAvailable);
        foreach (var truck in Game.SetLibrary.Trucks)
            if (DebugGUI.Fold($"{truck.Name}: ")) RenderVehicleDebug(truck);
    }

    private void RenderVehicleDebug(Truck truck)
    {
        bool isUnlocked = Switch(truck.IsUnlocked ? "Unlocked: " : "Locked: ", truck.IsUnlocked);
        // An untouched toggle equals the state, so neither branch runs. Unlocking from here sends
        // no analytics.
        if (isUnlocked && !truck.IsUnlocked) truck.Unlock(sendAnalytics: false);
        else if (!isUnlocked && truck.IsUnlocked) truck.Lock();

        // The old values are kept, as the line that compares both flags runs after they have been
        // written.
        bool wasSupercharged = truck.IsSupercharged, wasShown = truck.HasSCAnimBeenShown;
        bool isSupercharged = Switch("Is Supercharged", wasSupercharged);
        if (isSupercharged && !wasSupercharged && IsRunning) OnSuperchargeTruck();
        if (isSupercharged != wasSupercharged) truck.IsSupercharged = isSupercharged;
        bool isShown = Switch("Has SC Anim Been Shown", wasShown);
        if (isShown != wasShown) truck.HasSCAnimBeenShown = isShown;
        // One refresh serves both flags, and none is made while the screen isn't running.
        if ((isSupercharged, isShown) != (wasSupercharged, wasShown) && IsRunning) OnRefreshContent(null!);
    }

    private static bool Switch(string label, bool isOn)
    {
        using var row = DebugGUI.Row();
        DebugGUI.Label(label, 200);
        return DebugGUI.Toggle("", isOn);
    }
}
