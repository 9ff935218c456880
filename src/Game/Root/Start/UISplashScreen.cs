using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>What the player sees while the game is being built. It drives on, and leaves when there is a screen to leave for.</summary>
public sealed class UISplashScreen : Component
{
    private const float k_leaving = 0.25f;

    private Routine? m_start;

    public string SceneName { get; set; } = GameScenes.Main;

    /// <summary>The start has ended without a first screen, so nothing will call this one away any more.</summary>
    public bool HasBrokenOff => m_start is { IsOver: true } && !GameRoot.HasLetPlayerIn(World);

    public void Leave()
    {
        World.IsStarting = false;
        this.FadeTo(0, k_leaving, then: Owner.Destroy);
    }

    protected override void OnStarted()
    {
        Owner.IsKept = World.IsStarting = true;
        m_start = Run(LoadGame());
    }

    private IEnumerator LoadGame()
    {
        var reading = ReadAhead.Begin(World.Resources);
        while (!reading.TrueForAll(file => file.IsOver)) yield return null;
        yield return World.Scenes.Load(SceneName, joins: true);
        yield return World.Find<GameRoot>()!.LetPlayerIn();
    }
}
