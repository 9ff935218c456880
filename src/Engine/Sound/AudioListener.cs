namespace Engine;

/// <summary>Where the player hears from: it hangs on the camera. Elsewhere, or without one, near and far sound alike.</summary>
public sealed class AudioListener : Component;
