using Engine;

namespace BobbleRally;

/// <summary>On the main camera: through it the rest of the game reaches the picture of the world.</summary>
public sealed class GameCamera : Component
{
    public Camera Camera { get; private set; } = null!;

    public void EnableCamera() => Camera.IsEnabled = true;

    /// <summary>Nothing of the world is drawn, its shadows neither.</summary>
    public void DisableCamera() => Camera.IsEnabled = false;

    protected override void OnCreated() => Camera = Owner.Require<Camera>();
}
