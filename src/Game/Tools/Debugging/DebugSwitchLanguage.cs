/*
 * Adds a debug panel section whose label reads the system language again at each drawing.
 */
using Engine;

namespace BobbleRally;

internal sealed class DebugSwitchLanguage : Component
{
    protected override void OnStarted() => DebugPanel.RegisterSection("Language", 90, Render);

    private static void Render() => DebugGUI.Label($"System language: {BraskCore.GetSystemLanguageString()}");
}
