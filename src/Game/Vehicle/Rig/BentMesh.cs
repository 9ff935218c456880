using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The mesh of one copy of a model, to be bent anew in every frame.</summary>
internal sealed class BentMesh
{
    private readonly ModelView m_view;
    private readonly Mesh m_rest, m_bent;

    private BentMesh(ModelView view, Mesh rest)
    {
        (m_view, m_rest) = (view, rest);
        m_bent = new Mesh(rest.VertexCount, rest.IndexCount);
        rest.Positions.CopyTo(m_bent.Positions);
        rest.Normals.CopyTo(m_bent.Normals);
        rest.Uv.CopyTo(m_bent.Uv);
        rest.Colors.CopyTo(m_bent.Colors);
        rest.Indices.CopyTo(m_bent.Indices);
        view.Mesh = m_bent;
    }

    /// <summary>As it was modelled.</summary>
    public ReadOnlySpan<Vector3> Rest => m_rest.Positions;

    public Span<Vector3> Positions => m_bent.Positions;

    public Mesh Model => m_rest;

    /// <summary>None while the model can't be found.</summary>
    public static BentMesh? Of(ModelView? view) => view?.FindMesh() is { } mesh ? new BentMesh(view, mesh) : null;

    public void Show() => m_bent.Changed();

    /// <summary>Back to the mesh that all copies share.</summary>
    public void Release() => m_view.Mesh = m_rest;
}
