using System.Numerics;

namespace Engine;

/// <summary>
/// Rows of points on solid land, each from left to right at one depth, or around the tops of houses. What stands further back is seen only above
/// the line that a row draws across the picture, so the rest of it needn't be painted.
/// </summary>
public sealed class Ridges : Component
{
    private readonly PointRows m_own = new();

    public Ridges() => Rows = m_own;

    /// <summary>Rows that begin nearer than this hide only what stands beyond it, all of them together.</summary>
    public float Behind { get; set; } = float.MinValue;

    internal PointRows Rows { get; private set; }

    /// <param name="points">Row after row.</param>
    public void Lay(ReadOnlySpan<Vector3> points, int width)
    {
        m_own.Lay(points, width);
        Show(m_own);
    }

    /// <summary>The cells of a mesh of land.</summary>
    public void Lay(Mesh land) => Show(land.Cells!.Corners);

    protected override void OnEnabled() => World.Own<RidgeRows>().Forget();

    protected override void OnDisabled() => World.Own<RidgeRows>().Forget();

    private void Show(PointRows rows)
    {
        Rows = rows;
        World.Own<RidgeRows>().Forget();
    }
}
