using Engine;

namespace BobbleRally;

/// <summary>Base for effects that change what a camera has drawn. An effect that this machine can't show switches itself off.</summary>
public abstract class PostEffectsBaseBrask : Component
{
    protected Camera ThisCam { get; private set; } = null!;

    protected override void OnCreated()
    {
        if (Owner.Get<Camera>() is { } camera) ThisCam = camera;
        else
        {
            BraskCore.Log($"The {GetType().Name} script must be attached to a camera. Disabling because no camera was detected.");
            IsEnabled = false;
        }
    }

    /// <summary>False when the graphics card doesn't accept the shader.</summary>
    protected bool CheckShader(string shader)
    {
        if (World.Screen.CanUse(shader)) return true;
        BraskCore.Log($"The shader {shader} on effect {GetType().Name} is not supported on this platform!");
        return IsEnabled = false;
    }
}
