using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

namespace BobbleRally;

/// <summary>A row of houses along the track, or of lamps at even distances. There are no houses before a sight.</summary>
public sealed class RowStrip(SceneObject parent, Country country, Landmarks[] landmarks, RowData data, bool isDark, int seed)
    : SceneryStrip(data.Depth + data.Jitter, k_width)
{
    private const float k_width = 48;
    private const float k_pavement = 9;         // up to this distance the row stands on the pavement; things there are too thin to hide a sight
    private const float k_beside = 0.43f;       // the gap between a wall and its neighbours, and a pixel or two
    private const float k_half = 2.5f;          // half the depth of a house
    private const float k_signScale = 1.3f;
    private const int k_piecesToSign = 2;       // from one sign to the next

    private static readonly Look s_house = Look.Terrain with { Rooms = Rooms.House }, s_thing = Look.Terrain with { Grain = 0.5f };

    private readonly int m_usualCount = (int)(k_width / data.Scale / data.Members.Average(static member => member.Width));     // on one piece
    private readonly List<Pose>[] m_poses = [.. data.Members.Select(_ => new List<Pose>())];
    private readonly string[] m_signModels = data.Signs ?? [];
    private readonly List<Pose>[] m_signs = [.. (data.Signs ?? []).Select(_ => new List<Pose>())];
    private readonly List<Vector3> m_walls = [];
    private readonly List<int> m_chosen = [];
    private readonly SeededRandom m_random = new();
    private StreetLights? m_lights;
    private int m_piece;

    private Quaternion Turn => Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(data.Turn));

    protected override SceneObject Make() => parent.World.Create("Row", row =>
    {
        row.Add<Ridges>().Behind = data.Depth + data.Jitter + k_half * data.Scale;
        foreach (string model in data.Members.Select(static member => member.Model).Concat(m_signModels))
        {
            var field = row.World.Create(model, row).Add<PropField>();
            field.Model = $"models/{model}";
            field.Look = data.HasRooms ? s_house : s_thing;
        }
        if (isDark && data.Light is { } bulb) (m_lights ??= LightsOf(bulb)).AddGlows(row);
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        foreach (var poses in m_poses) poses.Clear();
        foreach (var poses in m_signs) poses.Clear();
        m_walls.Clear();
        m_piece = (int)MathF.Round((left + country.Landscape) / k_width);
        m_random.Begin((ulong)((long)(left + country.Landscape) * 1000 + seed));
        Line(left);
        for (int i = 0; i < m_poses.Length; i++) piece.Children[i].Require<PropField>().Place(m_poses[i]);
        for (int i = 0; i < m_signs.Length; i++) piece.Children[m_poses.Length + i].Require<PropField>().Place(m_signs[i]);
        piece.Require<Ridges>().Lay(CollectionsMarshal.AsSpan(m_walls), width: 4);
        m_lights?.Light(m_poses[0], piece.Children[m_poses.Length], left);
    }

    private StreetLights LightsOf(Vector3 bulb)
    {
        var turned = Vector3.Transform(bulb * data.Scale, Turn);
        return new StreetLights(parent.Require<Atmosphere>(), data.Depth, turned, k_width, count: (int)(k_width / WidthOf(0)));
    }

    // They follow one another in the order of the list, so that no house stands near its like. The space that is left at the end of a piece is divided
    // among the gaps.
    private void Line(float left)
    {
        m_chosen.Clear();
        float taken = 0;
        for (int next = First(); taken + WidthOf(next) <= k_width; next = (next + 1) % m_poses.Length)
        {
            m_chosen.Add(next);
            taken += WidthOf(next);
        }
        float gap = (k_width - taken) / m_chosen.Count, x = left;
        foreach (int member in m_chosen)
        {
            Stand(member, x + (gap + WidthOf(member)) / 2);
            x += gap + WidthOf(member);
        }
    }

    /// <summary>Where the piece before ends, if as many stand in each as do so on average.</summary>
    private int First() => (m_piece * m_usualCount % m_poses.Length + m_poses.Length) % m_poses.Length;

    private float WidthOf(int member) => data.Members[member].Width * data.Scale;

    private void Stand(int member, float x)
    {
        float depth = data.Depth + m_random.Share() * data.Jitter, width = WidthOf(member);
        float left = x, right = x;
        if (data.Depth > k_pavement)
        {
            foreach (var sights in landmarks)
                if (sights.IsHiddenBy(x, depth, width)) return;
            left = x - width / 2;
            right = x + width / 2;
        }
        if (!country.IsFirm(left, depth) || !country.IsFirm(right, depth)) return;
        var place = new Vector3(x, MathF.Min(country.HeightAt(left, depth), country.HeightAt(right, depth)), depth);
        m_poses[member].Add(new Pose(place, Turn, new Vector3(data.Scale)));
        if (data.Members[member].Sign is { } roof) AddSign(place + Vector3.Transform(roof * data.Scale, Turn));
        if (data.Members[member].Wall is > 0 and var wall) AddWall(place + new Vector3(0, wall * data.Scale, 0), width / 2 - k_beside * data.Scale);
    }

    private void AddSign(Vector3 place)
    {
        if (m_signs.Length == 0 || m_piece % k_piecesToSign != 0) return;
        m_signs[Math.Abs(m_piece / k_piecesToSign % m_signs.Length)].Add(new Pose(place, Turn, new Vector3(data.Scale * k_signScale)));
    }

    // The sides of the house count as well: seen at an angle, they close the gap to the next one.
    private void AddWall(Vector3 top, float half)
    {
        float far = k_half * data.Scale;
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-half, far), (-half, -far), (half, -far), (half, far)])
            m_walls.Add(top + new Vector3(x, 0, z));
    }
}
