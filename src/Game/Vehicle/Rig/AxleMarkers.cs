using Engine;

namespace BobbleRally;

// Nothing in the game asks for these. Developers find a vehicle's axles and wheels by them, in the agent or the proving ground.

/// <summary>What the wheels of an axle hang on, and moves with them.</summary>
public sealed class AxleController : Component;

/// <summary>The bar that is seen of an axle.</summary>
public sealed class AxleMarker : Component;

/// <summary>What turns with a wheel.</summary>
public sealed class WheelPivot : Component
{
    internal Side m_side;

    /// <summary>The right one is towards the camera.</summary>
    public enum Side { Right, Left }
}
