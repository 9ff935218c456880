using System.Numerics;

namespace Engine;

/// <summary>One puff, spark or clod. It may be changed at any time.</summary>
public record struct Particle
{
    /// <summary>In the world, or in the emitter's own space when it carries its particles along.</summary>
    public Vector3 Position { get; set; }

    public Vector3 Speed { get; set; }
    public float Size { get; set; }

    /// <summary>Seconds.</summary>
    public float Age { get; set; }
    public float Life { get; set; }

    /// <summary>At once, without a way between.</summary>
    public void Jump(Vector3 way)
    {
        Position += way;
        PositionBefore += way;
    }

    internal Vector3 PositionBefore { get; set; }
    internal float Turn { get; set; }
    internal float Spin { get; set; }
}
