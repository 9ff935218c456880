using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>What lies flat on the road, such as the paint of fans or drifted sand. Each mark is bent along the slope on which it lies.</summary>
/// <param name="isPaint">And not sand or leaves.</param>
/// <param name="choose">Says where the marks are. It may make garbage.</param>
internal sealed class PaintStrip(SceneObject parent, Country country, string[] models, bool isPaint, Func<RoadMark[]> choose) : SceneryStrip(k_far, k_width)
{
    private const float k_far = 5, k_width = 24;
    private const int k_room = 3;           // marks on one piece, for which there is room from the start

    private readonly Look m_look = Look.Terrain with { Grain = 0.3f, IsRoad = true, IsPaint = isPaint };
    private readonly Mesh[] m_kinds = [.. models.Select(model => parent.World.Resources.Find<Mesh>($"models/{model}")!)];
    private RoadMark[]? m_marks;

    protected override float Margin => RoadMark.k_reach;

    /// <summary>Lets all marks be chosen anew.</summary>
    public void Forget()
    {
        m_marks = null;
        TakeUp();
    }

    protected override SceneObject Make() => parent.World.Create("Paint", piece =>
    {
        var view = piece.Add<ModelView>();
        view.Mesh = new Mesh(k_room * m_kinds.Max(static kind => kind.VertexCount), k_room * m_kinds.Max(static kind => kind.IndexCount));
        view.Look = m_look;
        view.CastsShadow = false;
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        m_marks ??= choose();       // before the race
        var mesh = piece.Require<ModelView>().Mesh!;
        mesh.Resize(0, 0);
        foreach (var mark in m_marks)
            if (mark.X >= left && mark.X < left + k_width) Add(m_kinds[mark.Model], mark.X, mesh);
        piece.SetActive(mesh.IndexCount > 0);
        if (mesh.IndexCount > 0) mesh.Changed();
    }

    private void Add(Mesh kind, float middle, Mesh mesh)
    {
        int first = mesh.VertexCount, firstIndex = mesh.IndexCount;
        mesh.Resize(first + kind.VertexCount, firstIndex + kind.IndexCount);
        for (int i = 0; i < kind.IndexCount; i++) mesh.Indices[firstIndex + i] = (ushort)(kind.Indices[i] + first);
        float slope = country.SlopeOfTrack(middle), shorter = 1 / MathF.Sqrt(1 + slope * slope);
        kind.Uv.CopyTo(mesh.Uv[first..]);
        kind.Colors.CopyTo(mesh.Colors[first..]);
        for (int i = 0; i < kind.VertexCount; i++)
        {
            var flat = kind.Positions[i];
            float x = middle + flat.X * shorter;
            var up = Vector3.Normalize(new Vector3(-country.SlopeOfTrack(x), 1, 0));
            mesh.Positions[first + i] = new Vector3(x, country.HeightOfTrack(x), flat.Z) + up * flat.Y;
            mesh.Normals[first + i] = up;
        }
    }
}
