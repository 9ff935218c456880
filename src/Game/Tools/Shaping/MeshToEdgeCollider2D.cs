using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A tool for designing templates: on request, turns the vertices of a mesh into the line on this object.</summary>
public sealed class MeshToEdgeCollider2D : Component
{
    internal Mesh? m_mesh;
    internal bool m_transfer;

    protected override void OnFrame()
    {
        if (!m_transfer) return;
        m_transfer = false;
        if (m_mesh != null) Owner.Require<EdgeCollider>().SetPoints([.. m_mesh.Positions.ToArray().Select(vertex => new Vector2(vertex.X, vertex.Y))]);
    }
}
