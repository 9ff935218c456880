// Copies of a straight tile in a row, bent over a hill: the tile's x runs along the ground, its height stands on it.
// A vertex's second uv is its offset from its pivot, with which it moves, so stones and flowers stay stiff. Red lifts it along the
// ground's normal instead of straight up; green keeps its offset upright instead of turning it with the slope.
using System.Numerics;
using Engine;

namespace BobbleRally;

internal sealed class GroundMesh
{
    // Between these, the bent line is as good as straight.
    private const float k_step = 0.1f;
    private const int k_mostVertices = 65000;

    // Lighter and darker patches in grass and earth, in shares of the palette's height. They run aslant over the lanes.
    private const float k_patches = 0.22f, k_patchesPerUnit = 0.13f, k_slant = 0.7f, k_patchFade = 8;

    private Place[] m_path = [];
    private int m_places;
    private float m_step;

    /// <summary>A new mesh along any line.</summary>
    public static Mesh Lay(Mesh tile, float startX, float length, Func<float, float> heightAt)
    {
        var section = new LevelSection { m_hillCurve = new Curve(new CurveKey(0, 0), new CurveKey(length, 0)) };
        section.CalculateEqualiseCurve();
        var mesh = new Mesh();
        PrepareMesh(mesh, tile, section);
        new GroundMesh().DeformMesh(mesh, section, startX, heightAt);
        return mesh;
    }

    /// <summary>A mesh has no room for all that a longer one takes, so its ground would be stretched.</summary>
    public static bool IsTooLong(LevelSection section, Mesh tile) => section.GetTiles(tile.Bounds.Max.X) > MostCopies(tile);

    /// <summary>As many copies as the section takes and a mesh can hold.</summary>
    public static void PrepareMesh(Mesh mesh, Mesh tile, LevelSection section)
    {
        float length = tile.Bounds.Max.X;
        int copies = Math.Min(section.GetTiles(length), MostCopies(tile));
        mesh.Resize(tile.VertexCount * copies, tile.IndexCount * copies);
        for (int copy = 0; copy < copies; copy++)
        {
            int vertex = copy * tile.VertexCount, index = copy * tile.IndexCount;
            tile.Normals.CopyTo(mesh.Normals[vertex..]);
            tile.Uv.CopyTo(mesh.Uv[vertex..]);
            tile.SecondUv.CopyTo(mesh.SecondUv[vertex..]);
            tile.Colors.CopyTo(mesh.Colors[vertex..]);
            for (int i = 0; i < tile.VertexCount; i++) mesh.Positions[vertex + i] = tile.Positions[i] + new Vector3(length * copy, 0, 0);
            for (int i = 0; i < tile.IndexCount; i++) mesh.Indices[index + i] = (ushort)(tile.Indices[i] + vertex);
        }
        mesh.Changed();
    }

    /// <param name="mesh">As <see cref="PrepareMesh"/> has left it.</param>
    /// <param name="heightAt">The ground at x, in the space in which the section starts at startX.</param>
    public void DeformMesh(Mesh mesh, LevelSection section, float startX, Func<float, float> heightAt)
    {
        float length = mesh.Bounds.Max.X;
        MeasurePath(section, startX, length, heightAt);
        for (int i = 0; i < mesh.VertexCount; i++)
        {
            var (offset, color) = (mesh.SecondUv[i], mesh.Colors[i]);
            var position = mesh.Positions[i];
            var place = PlaceAt(position.X + offset.X);
            var up = new Vector2(-place.Along.Y, place.Along.X);
            var lift = color.R != 0 ? up : Vector2.UnitY;
            var (side, rise) = color.G != 0 ? (Vector2.UnitX, Vector2.UnitY) : (place.Along, lift);
            var bent = place.Point + lift * (position.Y - offset.Y) - side * offset.X + rise * offset.Y;
            mesh.Positions[i] = new Vector3(bent, position.Z);
            mesh.Uv[i].Y = Math.Clamp(mesh.Uv[i].Y + ToneAt(position.X + position.Z * k_slant), 0.01f, 0.99f);
            mesh.Normals[i] = Turn(mesh.Normals[i], place.Along, isWhole: color is { R: not 0, G: 0 });
        }
        mesh.Changed();
    }

    private static int MostCopies(Mesh tile) => k_mostVertices / tile.VertexCount;

    // What looks up turns with the slope, and what looks at the viewer stays.
    private static Vector3 Turn(Vector3 normal, Vector2 along, bool isWhole)
    {
        var turned = new Vector3(normal.X * along.X - normal.Y * along.Y, normal.X * along.Y + normal.Y * along.X, normal.Z);
        return isWhole ? turned : Vector3.Lerp(normal, turned, MathF.Abs(normal.Y));
    }

    /// <summary>Where each place of the straight row comes to lie. Steep ground takes as much of it as level ground.</summary>
    private void MeasurePath(LevelSection section, float startX, float length, Func<float, float> heightAt)
    {
        int count = (int)MathF.Ceiling(length / k_step) + 1;
        if (m_path.Length < count) m_path = new Place[count];
        m_places = count;
        float endX = startX + Track.GetSectionLength(section);
        for (int i = 0; i < count; i++)
        {
            float x = float.Lerp(startX, endX, section.m_equaliseCurve.At(i / (count - 1f)));
            float left = MathF.Max(x - k_step, startX), right = MathF.Min(x + k_step, endX);
            var along = new Vector2(right - left, heightAt(right) - heightAt(left));
            float fromEnd = MathF.Min(i, count - 1 - i) * k_step;
            float tone = (Noise.Layered(x * k_patchesPerUnit, 0, 3) - 0.5f) * k_patches * MathF.Min(fromEnd / k_patchFade, 1);
            m_path[i] = new Place(new Vector2(x, heightAt(x)), Vector2.Normalize(along), tone);
        }
        m_step = length / (count - 1);
    }

    private Place PlaceAt(float x)
    {
        float place = Math.Clamp(x / m_step, 0, m_places - 1.001f);
        var (from, to) = (m_path[(int)place], m_path[(int)place + 1]);
        float share = x / m_step - (int)place;      // beyond the ends, the last piece goes on
        return new Place(Vector2.Lerp(from.Point, to.Point, share), Vector2.Lerp(from.Along, to.Along, Math.Clamp(share, 0, 1)), from.Tone);
    }

    private float ToneAt(float x) => m_path[(int)Math.Clamp(x / m_step, 0, m_places - 1)].Tone;

    private readonly record struct Place(Vector2 Point, Vector2 Along, float Tone);
}
