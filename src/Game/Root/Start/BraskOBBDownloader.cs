using Engine;

namespace BobbleRally;

/// <summary>Starts the game as soon as all of it is there. On a desktop that is at once.</summary>
public sealed class BraskOBBDownloader : Component
{
    /// <summary>Without a name the boot scene stays.</summary>
    public string StartSceneName { get; set; } = "";

    protected override void OnCreated()
    {
        BraskCore.Log($"Bootloader: sys memory size={Machine.Memory >> 20}");
        if (StartSceneName != "") World.Scenes.Load(StartSceneName);
    }
}
