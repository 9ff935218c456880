using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Things that stick out of the front of the ground, which is visible where the track climbs for long. Some of them are homes.</summary>
public sealed class BuriedStrip(SceneObject parent, Country country, BuriedData[] kinds, bool isDark) : SceneryStrip(k_front, k_width)
{
    private const float k_front = -6.42f, k_width = 60, k_slopeReach = 2, k_floor = 0.7f;         // rooms are lower than wide
    private const float k_through = 0.2f;   // of the way to the viewer: more than the deepest cave
    private const float k_apart = 60;       // the least distance between two equal models, so that they never appear in the same picture
    private const float k_lamplight = 0.4f;  // in rooms, after dark
    private const float k_besideRoom = 1.6f, k_aboveRoom = 4;      // as far as roots reach, or a room would cut them off
    private const float k_calm = 13;        // around a room, so that it is the one thing to look at

    private readonly List<Pose>[] m_poses = [.. kinds.Select(_ => new List<Pose>())];
    private readonly List<(string Model, float X, float Depth, float Room)> m_taken = [];      // on all pieces
    private readonly SeededRandom m_random = new();

    protected override SceneObject Make() => parent.World.Create("Buried", piece =>
    {
        foreach (var kind in kinds)
        {
            var field = piece.World.Create(kind.Model, piece).Add<PropField>();
            field.Model = $"models/{kind.Model}";
            field.Look = Look.Terrain with
            {
                Grain = 0.5f, Lift = kind.Lift, Through = kind.IsCut ? k_through : 0, Glow = kind.IsCut && isDark ? k_lamplight : 0,
            };
            field.CastsShadow = false;
        }
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        for (int i = m_taken.Count - 1; i >= 0; i--)
            if (m_taken[i].X >= left && m_taken[i].X < left + k_width) m_taken.RemoveAt(i);
        for (int i = 0; i < kinds.Length; i++)
        {
            m_random.Begin((ulong)((long)(left + country.Landscape) * 1000 + 500 + i));
            m_poses[i].Clear();
            float spacing = kinds[i].Spacing;
            for (float x = left + m_random.Share() * spacing; x < left + k_width; x += spacing * m_random.Between(0.5f, 1.5f)) Bury(i, x, left);
            piece.Children[i].Require<PropField>().Place(m_poses[i]);
        }
    }

    private void Bury(int number, float x, float left)
    {
        var kind = kinds[number];
        float depth = m_random.Between(kind.Shallowest, kind.Deepest), turn = m_random.Between(-kind.Turn, kind.Turn);
        float size = m_random.Between(kind.Smallest, kind.Largest), room = kind.Room * size;
        float slope = SlopeAt(x);
        if (!country.HasFront(x, room) || slope < kind.Climb || (room > 0 ? !Take(kind.Model, x, depth, room, left) : IsOverRoom(x, depth))) return;
        m_poses[number].Add(new Pose(new Vector3(x, LowestRoadOver(x, room) - depth, k_front - kind.Out), Pose.Turn(turn), new Vector3(size)));
    }

    /// <summary>False when another one is too near, or an equal one would be in the same picture.</summary>
    private bool Take(string model, float x, float depth, float room, float left)
    {
        if (x - room < left || x + room > left + k_width) return false;
        foreach (var other in m_taken)
        {
            float apart = MathF.Abs(x - other.X), rooms = room + other.Room;
            if (model == other.Model && apart < k_apart) return false;
            if (apart < MathF.Max(rooms, k_calm) && MathF.Abs(depth - other.Depth) < rooms * k_floor) return false;
        }
        m_taken.Add((model, x, depth, room));
        return true;
    }

    private bool IsOverRoom(float x, float depth)
    {
        foreach (var room in m_taken)
            if (MathF.Abs(x - room.X) < room.Room + k_besideRoom && room.Depth < depth + k_aboveRoom) return true;
        return false;
    }

    /// <summary>Over a room as wide as that. On a slope, its roof would stick out of the ground otherwise.</summary>
    private float LowestRoadOver(float x, float room) =>
        MathF.Min(country.HeightOfTrack(x), MathF.Min(country.HeightOfTrack(x - room), country.HeightOfTrack(x + room)));

    private float SlopeAt(float x) => (country.HeightOfTrack(x + k_slopeReach) - country.HeightOfTrack(x - k_slopeReach)) / (2 * k_slopeReach);
}
