using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The dashes on a world's road. They are yellow up to where the player has come, and cream beyond that. New ones light up one by one.</summary>
internal sealed class MapDashes : Component
{
    private const float k_seconds = 0.05f, k_length = 1.25f, k_pitch = 2.7f;

    private readonly List<(float From, float To)> m_dashes = [];
    private Mesh m_mesh = null!;
    private Vector2 m_reachedColor, m_openColor;
    private int m_lit, m_wanted;
    private float m_elapsed;

    public void Lay(MapMeshes meshes, Palette palette, float from, float to, int worlds)
    {
        for (float end = to; end > from;)
        {
            float start = MapRoad.Before(end, k_length, worlds);
            m_dashes.Insert(0, (start, end));
            end = MapRoad.Before(start, k_pitch - k_length, worlds);
        }
        m_reachedColor = new(palette.PlaceOf("yellow"), 0.12f);
        m_openColor = new(palette.PlaceOf("cream"), 0.12f);
        m_mesh = meshes.MakeDashes(m_dashes);
        Paint();
        var view = Owner.Add<ModelView>();
        view.Mesh = m_mesh;
        view.CastsShadow = false;
    }

    /// <param name="atOnce">Without animation, for the state in which the map opens.</param>
    public void Light(float mark, bool atOnce)
    {
        m_wanted = m_dashes.FindLastIndex(dash => dash.To <= mark) + 1;
        if (!atOnce && m_wanted > m_lit) return;
        m_lit = m_wanted;
        Paint();
    }

    protected override void OnFrame()
    {
        if (m_lit >= m_wanted) return;
        m_elapsed += Time.RealDelta;
        if (m_elapsed < k_seconds) return;
        m_elapsed = 0;
        m_lit++;
        Paint();
    }

    private void Paint()
    {
        for (int i = 0; i < m_mesh.VertexCount; i++) m_mesh.Uv[i] = i / 4 < m_lit ? m_reachedColor : m_openColor;
        m_mesh.Changed();
    }
}
