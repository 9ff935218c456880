using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The mesh of one copy of a model, to be bent anew in every frame.</summary>
internal sealed class BentMesh
{
    private readonly ModelView m_view;
    private readonly Mesh m_rest, m_bent;
    private readonly Vector3[] m_shown;

    private BentMesh(ModelView view, Mesh rest)
    {
        m_view = view;
        m_rest = rest;
        m_bent = new Mesh(rest.VertexCount, rest.IndexCount);
        m_shown = new Vector3[rest.VertexCount];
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

    /// <summary>Moves the triangles that reach beyond a place along the model to the start. So many indices are theirs.</summary>
    public int PutFirst(float beyond)
    {
        var triangles = m_rest.Indices.ToArray().Chunk(3).ToLookup(triangle => triangle.Any(corner => m_rest.Positions[corner].X > beyond));
        ushort[] first = [.. triangles[true].SelectMany(static triangle => triangle)];
        first.CopyTo(m_bent.Indices);
        triangles[false].SelectMany(static triangle => triangle).ToArray().CopyTo(m_bent.Indices[first.Length..]);
        return first.Length;
    }

    /// <summary>As it is bent now. In a pause, that is nothing new.</summary>
    public void Show()
    {
        if (Positions.SequenceEqual(m_shown)) return;
        Positions.CopyTo(m_shown);
        m_bent.Changed();
    }

    /// <param name="indices">So many of them, from the start.</param>
    public void Show(int indices)
    {
        if (indices != m_bent.IndexCount)
        {
            m_bent.Resize(m_bent.VertexCount, indices);
            m_bent.Changed();
        }
        Show();
    }

    /// <summary>Back to the mesh that all copies share.</summary>
    public void Release() => m_view.Mesh = m_rest;
}
