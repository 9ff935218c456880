using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>What the player sees while the game is being built. It drives on, and leaves when there is a screen to leave for.</summary>
public sealed class UISplashScreen : Component
{
    private const float k_leaving = 0.25f;

    public string SceneName { get; set; } = GameScenes.Main;

    public void Leave() => this.FadeTo(0, k_leaving, then: Owner.Destroy);

    protected override void OnStarted()
    {
        Owner.IsKept = true;
        Run(LoadGame());
    }

    // The first picture shows the splash, and everything that takes long comes after it.
    private IEnumerator LoadGame()
    {
        yield return null;
        yield return World.Scenes.Load(SceneName, joins: true);
        Game.Get.LetPlayerIn();
    }
}
