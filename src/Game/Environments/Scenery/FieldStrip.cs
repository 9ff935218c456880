/*
 * Joins the models that Fields.Find chooses into one mesh per piece, two columns wide and as many
 * rows deep as the data says. Make creates the piece with its mesh, and Fill rebuilds that mesh
 * for a left edge. Add appends one model at a time, sets each vertex on the land and has Tilt lean
 * its normal. Fill calls m_land.Begin before either of them reads heights from it.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Shows the fields behind a track. Each is bent onto the land on which it lies.</summary>
public sealed class FieldStrip(SceneObject parent, Country country, Fields fields, LandData land) : SceneryStrip(fields.Far, k_columns * fields.Data.Size.X)
{
    private const int k_columns = 2;
    private const float k_steepest = 0.4f;          // a slope away from the viewer looks no darker than this one

    private static readonly Look s_look = Look.Terrain with { Grain = 0.5f };

    private readonly Mesh[] m_kinds =
        [.. fields.Data.Models.Select(model => parent.World.Resources.Find<Mesh>($"models/{model}{(parent.World.Quality == 0 ? "_low" : "")}")!)];

    private readonly LandSurface m_land = new(country, country.BandsAt(parent.World.Quality));

    protected override float Margin => fields.Reach;

    protected override SceneObject Make() => parent.World.Create("Fields", piece =>
    {
        // Room for the largest model in every cell, as Fill may find a field in each.
        int most = k_columns * fields.Data.Rows;
        var view = piece.Add<ModelView>();
        view.Mesh = new Mesh(most * m_kinds.Max(static kind => kind.VertexCount), most * m_kinds.Max(static kind => kind.IndexCount));
        view.Look = s_look;
        view.CastsShadow = false;
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        m_land.Begin();
        var mesh = piece.Require<ModelView>().Mesh!;
        mesh.Resize(0, 0);
        // Rounded, not cut off: 5.9999 must count as column 6, while a plain cast would give 5 and
        // show the neighbour's field.
        int first = (int)MathF.Round(left / fields.Data.Size.X);
        for (int row = fields.Data.Rows - 1; row >= 0; row--)
            for (int column = first; column < first + k_columns; column++)
                if (fields.Find(column, row) is >= 0 and var kind) Add(m_kinds[kind], column, row, mesh);
        piece.SetActive(mesh.IndexCount > 0);
        if (mesh.IndexCount > 0) mesh.Changed();
    }

    private void Add(Mesh kind, int column, int row, Mesh mesh)
    {
        int first = mesh.VertexCount, firstIndex = mesh.IndexCount;
        mesh.Resize(first + kind.VertexCount, firstIndex + kind.IndexCount);
        // A model's indices count from its own first vertex, so they move up by the vertices
        // already there: after 100 of them, 3 becomes 103. The sums must fit into a ushort.
        for (int i = 0; i < kind.IndexCount; i++) mesh.Indices[firstIndex + i] = (ushort)(kind.Indices[i] + first);
        kind.Uv.CopyTo(mesh.Uv[first..]);
        kind.Colors.CopyTo(mesh.Colors[first..]);
        for (int i = 0; i < kind.VertexCount; i++)
        {
            var flat = kind.Positions[i] * fields.Data.Scale;
            // Here Y is the depth, not a height.
            var place = fields.PlaceOf(column, row, flat.X, flat.Z);
            float foot = m_land.FootAt(place.X, place.Y, reach: 0);
            mesh.Positions[first + i] = new Vector3(place.X, foot + flat.Y, place.Y);
            mesh.Normals[first + i] = Tilt(kind.Normals[i], place, foot);
        }
    }

    /// <summary>Light falls on a field as on the land around it.</summary>
    private Vector3 Tilt(Vector3 normal, Vector2 place, float foot)
    {
        float rise = m_land.FootAt(place.X + 1, place.Y, reach: 0) - foot, climb = m_land.FootAt(place.X, place.Y + 1, reach: 0) - foot;
        // With no rise, an upright normal becomes (0, 1, -0.2) for a climb of 0.2, and (0, 1, 0.4)
        // for one of -1, before its length is set to 1. Normals that point sideways have no Y and
        // stay as they are.
        return Vector3.Normalize(normal - normal.Y * new Vector3(land.Relief * rise, 0, MathF.Max(climb, -k_steepest)));
    }
}
