using Engine;

namespace BobbleRally;

/// <summary>Starts the game as soon as all of it is there. On a desktop that is at once.</summary>
public sealed class BraskOBBDownloader : Component
{
    /// <summary>Without a name the boot scene stays.</summary>
    public string StartSceneName { get; set; } = "";

    /// <summary>The game is on its way.</summary>
    public event Action? StartGameEvent;

    protected override void OnCreated() => StartGame();

    private void StartGame()
    {
        BraskCore.Log($"Bootloader: sys memory size={Machine.Memory >> 20}");
        if (StartSceneName == "") return;
        World.Scenes.Load(StartSceneName);
        StartGameEvent?.Invoke();
    }
}
