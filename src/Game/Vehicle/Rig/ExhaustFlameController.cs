using Engine;

namespace BobbleRally;

/// <summary>A flame at an exhaust. The vehicle switches its object on while the gas is held.</summary>
public sealed partial class ExhaustFlameController : Component
{
    /// <summary>The look of a supercharged engine.</summary>
    public bool UseBoost { get; set; }
}
