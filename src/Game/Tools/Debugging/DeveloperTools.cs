using System.Numerics;
using BobbleRally.Testing;
using Engine;

namespace BobbleRally;

/// <summary>Adds what "--dev" brings. This has to come first, as sections that are added before the debug panel exists are ignored.</summary>
public static class DeveloperTools
{
    public static void AddTo(World world, bool showsButton)
    {
        StandIns.AddTo(world);
        TestScenes.AddTo(world);
        var panel = DebugPanel.Get;
        panel.IsEnabled = panel.ScalesPanel = true;
        panel.IsForHands = showsButton;
        panel.ButtonSize = new Vector2(140, 28);        // small enough to fit above the top bar of screens
        panel.Owner.Add<DebugMemoryInfo>();
        panel.Owner.Add<DebugSaveGame>();
        panel.Owner.Add<DebugSwitchLanguage>();
        panel.Owner.Add<DebugOffers>();
        panel.Owner.Add<DebugSwitchUser>();
        panel.Owner.Add<Capture>();
        panel.Owner.Add<RenderViews>();
        panel.Owner.Add<DailyRaceGhostUtility>();
        world.Own<Providers>().Use<IFrameCounter>(Diagnostics.Create());
        panel.Owner.Add<VehicleTuning>();
    }
}
