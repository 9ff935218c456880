// The ground of a hill: copies of straight tiles in a row, bent along the hill's line. The tile's x follows the ground, its y stands on it.
// A vertex's second uv is its offset from its pivot, with which it moves, so stones and flowers stay stiff. Red lifts it along the
// ground's normal instead of straight up; green keeps its offset upright instead of turning it with the slope. Both together mark a
// stone of a wall: see InCourse. A half of either is for layers of earth and rock, and for what lies in them: they follow the ground
// the less, the deeper they are.
//
// A part of the ground is bent only when it comes into the picture.
using System.Buffers;
using System.Numerics;
using Engine;

namespace BobbleRally;

internal sealed class GroundMesh
{
    // The ground is bent at points this far apart, which can't be told from a smooth line.
    private const float k_step = 0.1f;
    private const int k_stepsBetweenBounds = 10;

    private const float k_shortest = 0.62f;         // tiles: how far one with things side by side can be pushed together

    // Where there are many tiles, the last of each group has something to look at. Sections begin with a calm one, or two sights could meet.
    private const int k_group = 3;

    // The cut through the earth is extended this far below the tile, as upright windows show more of it.
    private const float k_deeper = 15;

    // How deep layers begin to lie calmly, and from where on they follow only the mean height of the ground around them.
    private const float k_calmFrom = 0.8f, k_calmTo = 10, k_calmReach = 11;

    // The sun lies in large patches on whatever has no gloss at all, such as grass and earth, so that a long slope is no empty sheet. Strength is a share
    // of the palette's height. They run diagonally across the lanes.
    private const float k_patches = 0.25f, k_patchesPerUnit = 0.13f, k_slant = 0.7f, k_patchFade = 8;
    private const float k_shadeTo = 0.44f, k_sunFrom = 0.56f;       // of the noise; the edge of a patch lies between them

    // Courses of stone begin this far below the road. A tile has some above it, too, which only steep roads show; nothing else is as high as k_highest.
    private const float k_kerb = 0.5f, k_highest = 1;
    private const float k_dusk = 0.025f;            // how much darker a wall gets with each unit below the road

    private readonly Mesh[] m_tiles;
    private readonly Curve m_spread;
    private readonly Func<float, float> m_heightAt;
    private readonly float m_startX, m_endX, m_step;
    private readonly int m_places, m_turn;

    /// <param name="tiles">They take turns along the section. All are equally long. On very short ones, only the first has room for what stands on it.</param>
    /// <param name="heightAt">The ground's height at x, where the section begins at startX.</param>
    public GroundMesh(Mesh[] tiles, LevelSection section, float startX, Func<float, float> heightAt)
    {
        m_tiles = Track.GetSectionLength(section) < k_shortest * tiles[0].Bounds.Max.X ? [tiles[0]] : tiles;
        int group = tiles.Length > k_group ? k_group : 1;
        m_turn = (int)MathF.Abs(startX / TileLength / group) * group;       // short sections would all begin alike
        m_spread = section.m_equaliseCurve;
        m_heightAt = heightAt;
        m_startX = startX;
        m_endX = startX + Track.GetSectionLength(section);
        Copies = section.GetTiles(TileLength);
        m_places = (int)MathF.Ceiling(TileLength * Copies / k_step) + 1;
        m_step = TileLength * Copies / (m_places - 1);
    }

    public int Copies { get; }

    private float TileLength => m_tiles[0].Bounds.Max.X;

    /// <summary>A world's ground may have several tiles. They are called like the first, with a number: ground_city, ground2_city, ground3_city.</summary>
    public static Mesh[] FindTiles(World world, string first)
    {
        var tiles = new List<Mesh> { world.Resources.Find<Mesh>(first)! };
        while (first.Insert(first.IndexOf('_'), $"{tiles.Count + 1}") is var next && world.Resources.Has<Mesh>(next))
            tiles.Add(world.Resources.Find<Mesh>(next)!);
        return [.. tiles];
    }

    /// <summary>Returns a new mesh that follows the line.</summary>
    public static Mesh Lay(Mesh[] tiles, float startX, float length, Func<float, float> heightAt)
    {
        var section = new LevelSection { m_hillCurve = new Curve(new CurveKey(0, 0), new CurveKey(length, 0)) };
        section.CalculateEqualiseCurve();
        var ground = new GroundMesh(tiles, section, startX, heightAt);
        var mesh = new Mesh();
        ground.Show(mesh, 0, ground.Copies);
        return mesh;
    }

    /// <summary>Makes the mesh show only these copies.</summary>
    public void Show(Mesh mesh, int first, int count)
    {
        mesh.Maker = bent => Bend(bent, first);
        int vertices = 0, indices = 0;
        for (int copy = first; copy < first + count; copy++)
        {
            vertices += TileOf(copy).VertexCount;
            indices += TileOf(copy).IndexCount;
        }
        mesh.Announce(vertices, indices, BoundsOf(first, count));
    }

    private Mesh TileOf(int copy) => m_tiles[(copy + m_turn) % m_tiles.Length];

    /// <summary>Slightly larger than the ground, as plants on a slope may lean out of their tile.</summary>
    private Bounds BoundsOf(int first, int count)
    {
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        int end = Math.Min((int)MathF.Ceiling((first + count) * TileLength / m_step), m_places - 1);
        for (int i = (int)(first * TileLength / m_step); i < end + k_stepsBetweenBounds; i += k_stepsBetweenBounds)
        {
            float x = XOf(Math.Min(i, end));
            var point = new Vector3(x, m_heightAt(x), 0);
            min = Vector3.Min(min, point);
            max = Vector3.Max(max, point);
        }
        var (low, high) = (m_tiles[0].Bounds.Min, m_tiles[0].Bounds.Max);
        foreach (var tile in m_tiles) (low, high) = (Vector3.Min(low, tile.Bounds.Min), Vector3.Max(high, tile.Bounds.Max));
        high.Y = MathF.Min(high.Y, k_highest);
        return new Bounds(min + new Vector3(-high.Y, low.Y - k_deeper, low.Z), max + high with { X = high.Y });
    }

    private void Bend(Mesh mesh, int first)
    {
        var path = ArrayPool<Place>.Shared.Rent(m_places);
        path.AsSpan(0, m_places).Clear();
        for (int vertex = 0, index = 0; vertex < mesh.VertexCount; first++)
        {
            var tile = TileOf(first);
            tile.Colors.CopyTo(mesh.Colors[vertex..]);
            tile.SecondUv.CopyTo(mesh.SecondUv[vertex..]);
            var indices = tile.Indices;
            for (int i = 0; i < indices.Length; i++) mesh.Indices[index + i] = (ushort)(indices[i] + vertex);
            BendTile(tile, mesh.Positions[vertex..], mesh.Normals[vertex..], mesh.Uv[vertex..], first * TileLength, path);
            vertex += tile.VertexCount;
            index += tile.IndexCount;
        }
        ArrayPool<Place>.Shared.Return(path);
    }

    private void BendTile(Mesh tile, Span<Vector3> positions, Span<Vector3> normals, Span<Vector2> uv, float left, Place[] path)
    {
        Span<Vector3> straight = tile.Positions, straightNormals = tile.Normals;
        Span<Vector2> offsets = tile.SecondUv, colors = tile.Uv;
        var kinds = tile.Colors;
        float foot = tile.Bounds.Min.Y;
        for (int i = 0; i < straight.Length; i++)
        {
            var offset = offsets[i];
            var kind = kinds[i];
            var position = straight[i] with { X = straight[i].X + left };
            if (position.Y == foot) position.Y -= k_deeper;
            var place = PlaceAt(position.X + offset.X, path);
            var up = new Vector2(-place.Along.Y, place.Along.X);
            if (kind.R is > 0 and < byte.MaxValue || kind.G is > 0 and < byte.MaxValue) place = Calmed(place, offset.Y - position.Y);
            var lift = kind.R == byte.MaxValue ? up : Vector2.UnitY;
            var (side, rise) = kind.G != 0 ? (Vector2.UnitX, Vector2.UnitY) : (place.Along, lift);
            var bent = place.Point + lift * (position.Y - offset.Y) - side * offset.X + rise * offset.Y;
            float tone = kind.A == 0 ? PatchOver(position, path) * PatchesAt(position.X) : 0;
            if (kind is { R: not 0, G: not 0 }) (bent, tone) = InCourse(straight[i].X, left, place.Point, offset with { Y = position.Y }, path);
            positions[i] = new Vector3(bent, position.Z);
            uv[i] = colors[i] with { Y = Math.Clamp(colors[i].Y + tone, 0.01f, 0.99f) };
            normals[i] = Turn(straightNormals[i], place.Along, isWhole: kind is { R: byte.MaxValue, G: 0 });
        }
    }

    /// <summary>
    /// Stones lie in level courses on any slope, as masons lay them: the road cuts them off above, and the bay's piers at its sides. Returns the
    /// place, and how much lighter it is than on a level road, as light falls on a wall from above.
    /// </summary>
    private (Vector2, float) InCourse(float x, float left, Vector2 pivot, Vector2 offset, Place[] path)
    {
        float first = PlaceAt(left, path).Point.X, last = PlaceAt(left + TileLength, path).Point.X;
        float bentX = x <= 0 ? first : x >= TileLength ? last : Math.Clamp(pivot.X - offset.X, first, last);
        float top = m_heightAt(bentX) - k_kerb, y = MathF.Min(pivot.Y + offset.Y, top);
        return (new Vector2(bentX, y), k_dusk * (y - top - MathF.Min(offset.Y + k_kerb, 0)));
    }

    /// <summary>The line that a layer follows at this depth: below a crest, those further down are level.</summary>
    private static Place Calmed(Place place, float depth) =>
        place with { Point = place.Point + Vector2.UnitY * place.Rise * Country.Smooth(k_calmFrom, k_calmTo, depth) };

    private float PatchOver(Vector3 position, Place[] path) =>
        Measured((int)Math.Clamp((position.X + position.Z * k_slant) / m_step, 0, m_places - 1), path).Tone;

    /// <summary>How strong patches are, from 0 to 1. Sections have none where they meet, or a line would part them.</summary>
    private float PatchesAt(float x) => Math.Clamp(MathF.Min(x, TileLength * Copies - x) / k_patchFade, 0, 1);

    // Normals that point up turn with the slope, and those that point at the camera stay.
    private static Vector3 Turn(Vector3 normal, Vector2 along, bool isWhole)
    {
        var turned = new Vector3(normal.X * along.X - normal.Y * along.Y, normal.X * along.Y + normal.Y * along.X, normal.Z);
        return isWhole ? turned : Vector3.Lerp(normal, turned, MathF.Abs(normal.Y));
    }

    /// <summary>The place on the hill for an x on the straight row.</summary>
    private Place PlaceAt(float x, Place[] path)
    {
        float place = Math.Clamp(x / m_step, 0, m_places - 1.001f);
        ref var from = ref Measured((int)place, path);
        ref var to = ref Measured((int)place + 1, path);
        float share = x / m_step - (int)place;      // beyond the ends, the line goes straight on
        var along = Vector2.Lerp(from.Along, to.Along, Math.Clamp(share, 0, 1));
        return new Place(Vector2.Lerp(from.Point, to.Point, share), along, from.Tone, float.Lerp(from.Rise, to.Rise, share));
    }

    private ref Place Measured(int number, Place[] path)
    {
        ref var place = ref path[number];
        if (place.Along == Vector2.Zero) place = Measure(number);
        return ref place;
    }

    private Place Measure(int number)
    {
        float x = XOf(number), left = MathF.Max(x - k_step, m_startX), right = MathF.Min(x + k_step, m_endX);
        var along = new Vector2(right - left, m_heightAt(right) - m_heightAt(left));
        float tone = (Country.Smooth(k_shadeTo, k_sunFrom, Noise.At(x * k_patchesPerUnit, 0)) - 0.5f) * k_patches;
        float height = m_heightAt(x);
        return new Place(new Vector2(x, height), Vector2.Normalize(along), tone, MeanAround(x) - height);
    }

    /// <summary>The mean height of the ground around a place. Where sections meet it is that of the ground, so that their layers meet, too.</summary>
    private float MeanAround(float x)
    {
        float reach = MathF.Max(MathF.Min(k_calmReach, MathF.Min(x - m_startX, m_endX - x)), 0);
        return (m_heightAt(x - reach) + m_heightAt(x - reach / 2) + m_heightAt(x + reach / 2) + m_heightAt(x + reach)) / 4;
    }

    /// <summary>Spreads the copies evenly along the ground, so a steep part has as many as a level one of the same length.</summary>
    private float XOf(int number) => float.Lerp(m_startX, m_endX, m_spread.At(number / (m_places - 1f)));

    /// <param name="Rise">How much higher the ground around it is on average.</param>
    private readonly record struct Place(Vector2 Point, Vector2 Along, float Tone, float Rise);
}
