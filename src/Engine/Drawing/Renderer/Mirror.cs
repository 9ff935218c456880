using System.Numerics;

namespace Engine;

/// <summary>The last picture of the window, small and soft: wet ground shows it again, which costs less than to draw the world upside down.</summary>
internal sealed record Mirror(Film Film)
{
    /// <summary>From the world to that picture.</summary>
    public Matrix4x4 Matrix { get; set; }
}
