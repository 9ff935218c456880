using System.Numerics;

namespace Engine;

/// <summary>Where a model shines in the dark: each light stands for the lamps and lit windows that are close together.</summary>
internal static class ModelLights
{
    private const int k_most = 12;                  // the largest ones
    private const float k_together = 0.1f;         // as a share of the model's size
    private const float k_blind = 1e-6f;
    private const float k_reach = 1.7f, k_dimmed = 0.6f;        // where the light of neighbours meets, such as in a row of windows, each gives less

    public static ModelLight[] Of(Mesh mesh, Palette palette)
    {
        float lamp = palette.Columns.GetValueOrDefault("lamp", -1), window = palette.Columns.GetValueOrDefault("windowLit", -1);
        float together = mesh.Bounds.Size.Length() * k_together;
        var groups = new List<Group>();
        var places = mesh.Positions;
        var indices = mesh.Indices;
        for (int i = 0; i < indices.Length; i += 3)
        {
            float column = MathF.Floor(mesh.Uv[indices[i]].X * Palette.Width);
            if (column != lamp && column != window) continue;
            Vector3 a = places[indices[i]], b = places[indices[i + 1]], c = places[indices[i + 2]];
            Add(groups, (a + b + c) / 3, Vector3.Cross(b - a, c - a) / 2, together);
        }
        ModelLight[] lights = [.. groups.Where(static group => group.Area > k_blind).OrderByDescending(static group => group.Area).Take(k_most)
            .Select(static group => group.Light)];
        return [.. lights.Select(light => light with { Share = 1 / (1 + k_dimmed * lights.Count(other => IsNear(light, other))) })];
    }

    private static bool IsNear(in ModelLight one, in ModelLight other) =>
        one != other && Vector3.Distance(one.Place, other.Place) < (one.Size + other.Size) * k_reach;

    private static void Add(List<Group> groups, Vector3 place, Vector3 face, float together)
    {
        var group = groups.Find(group => Vector3.Distance(group.Light.Place, place) < together);
        if (group == null) groups.Add(group = new Group());
        group.Add(place, face);
    }

    private sealed class Group
    {
        private Vector3 m_places, m_faces;

        public float Area { get; private set; }

        public ModelLight Light => new(m_places / Area, m_faces / Area, MathF.Sqrt(Area));

        public void Add(Vector3 place, Vector3 face)
        {
            float area = face.Length() + k_blind * k_blind;
            Area += area;
            m_places += place * area;
            m_faces += face;
        }
    }
}

/// <param name="Ahead">Where it shines: as long as 1 for a window, and 0 for a bulb, which shines all around.</param>
/// <param name="Size">The side of a square as large as all that shines.</param>
/// <param name="Share">Of its full strength.</param>
internal readonly record struct ModelLight(Vector3 Place, Vector3 Ahead, float Size, float Share = 1);
