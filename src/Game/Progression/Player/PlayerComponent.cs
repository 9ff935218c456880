using Engine;

namespace BobbleRally;

/// <summary>A part of the player's profile, on the same object.</summary>
public abstract class PlayerComponent : Component
{
    public abstract void LoadFromPrefs();

    /// <summary>Back to what a new player has.</summary>
    [ForPhones] public abstract void ClearFromPrefs();
}
