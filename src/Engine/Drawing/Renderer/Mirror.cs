using System.Numerics;

namespace Engine;

/// <summary>The last picture of the window, small and soft: rivers show it again. To draw the world upside down would cost more.</summary>
internal sealed record Mirror(Film Film)
{
    /// <summary>From the world to that picture.</summary>
    public Matrix4x4 Matrix { get; set; }
}
