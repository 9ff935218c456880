using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// After an accident the camera comes as near as it can while wreck and mascot stay in the part of the picture that the results leave free.
/// Of many ways to look at them it takes the one that shows most: in a gap it looks down at the river, with the wall behind the results.
/// </summary>
/// <param name="freeShare">How much of the picture's width nothing covers, from the left.</param>
internal sealed class WreckView(TruckController truck, SceneObject? mascot, Func<float> freeShare)
{
    private const float k_calm = 0.35f, k_patience = 0.6f;                                   // seconds

    // Shares of half the picture, from its middle: below the headline, above the buttons.
    private const float k_left = -0.9f, k_foot = -0.5f, k_head = 0.62f;
    private const float k_nearest = 3.74f, k_furthest = 34, k_deepest = 3;                   // the nearest for a lens that shows one unit up
    private const float k_aroundVehicle = 0.9f, k_aroundMascot = 1.35f;                      // from its outline, and from its middle: an umbrella is wide
    private const float k_aroundWheel = 1, k_rolledAway = 6;                                 // beyond that, it isn't worth a view from further away

    // The further down it looks, the more the lens shows, so that banks and some sky stay in the picture, and the lower the wreck stands in it.
    private const float k_level = 7, k_wider = 0.95f, k_lower = 0.5f;

    // What makes a way to look dear: each point of wreck or mascot that is hidden, each part of the picture that shows a wall, and being unusual.
    private const float k_hidden = 3.5f, k_wall = 0.22f, k_down = 0.09f, k_downOnWater = 0.025f, k_turned = 0.03f, k_atSide = 0.9f, k_change = 0.5f;
    private const int k_columns = 7, k_rows = 6, k_usualWalls = 7;

    private static readonly Way s_usual = new(k_level, -3, 0);
    private static readonly Way[] s_ways =
    [
        .. from turn in ((float Down, float Aside)[])
            [(k_level, -3), (12, -3), (17, -3), (21, -3), (25, -3), (29, -3), (33, -3), (17, -16), (17, 12), (24, -16), (24, 12)]
        from side in (int[])[0, -1, 1]
        select new Way(turn.Down, turn.Aside, side),
    ];

    private readonly Obstruction m_obstruction = new();
    private Way m_way = s_usual;
    private float m_sinceChoice = k_patience;
    private bool m_isThere;
    private Vector3 m_place, m_speed;
    private Quaternion m_turn;
    private float m_angle, m_angleSpeed;

    /// <param name="angle">That the lens has when it looks along the ground.</param>
    public (Pose Pose, float Angle) Advance(float angle, float aspect, float seconds)
    {
        m_sinceChoice += seconds;
        if (m_sinceChoice > k_patience) Choose(angle, aspect);
        m_obstruction.Advance(seconds);
        var shot = Frame(m_way, angle, aspect);
        if (!m_isThere)
        {
            m_isThere = true;
            m_place = shot.Eye;
            m_turn = m_way.Turn;
            m_angle = shot.Angle;
        }
        m_place = Damping.Step(m_place, shot.Eye, ref m_speed, k_calm, seconds);
        m_turn = Quaternion.Slerp(m_turn, m_way.Turn, 1 - MathF.Exp(-2 * seconds / k_calm));
        m_angle = Damping.Step(m_angle, shot.Angle, ref m_angleSpeed, k_calm, seconds);
        return (new Pose(m_place, m_turn, Vector3.One), m_angle);
    }

    public void Leave() => m_obstruction.Restore();

    private void Choose(float angle, float aspect)
    {
        m_sinceChoice = 0;
        m_obstruction.Survey(truck, truck.SeenBody.Position, (mascot.IsAlive() ? mascot : truck.SeenBody).Position);
        var now = m_way;
        m_way = s_ways.MinBy(way => PriceOf(way, Frame(way, angle, aspect)) - (way == now ? k_change : 0))!;
    }

    private float PriceOf(Way way, Shot shot)
    {
        bool isWet = Game.Course?.WaterAt(truck.SeenBody.Position.X) != null;
        return k_hidden * CountHidden(shot.Eye) + k_wall * Math.Max(CountWalls(way, shot) - k_usualWalls, 0)
            + way.Down * (isWet ? k_downOnWater : k_down) + k_turned * MathF.Abs(way.Aside - s_usual.Aside) + k_atSide * Math.Abs(way.Side);
    }

    /// <summary>Looks for the middle and both ends of the wreck, wherever it has turned, and of the mascot.</summary>
    private int CountHidden(Vector3 eye)
    {
        const float AroundWreck = 0.35f, AroundMascot = 0.8f, Above = 0.4f;
        float back = 0, front = 0;
        foreach (var corner in Outline)
        {
            back = MathF.Min(back, corner.X);
            front = MathF.Max(front, corner.X);
        }
        int hidden = CountHiddenParts(truck.SeenBody, back - AroundWreck, front + AroundWreck);
        return mascot.IsAlive() ? hidden + CountHiddenParts(mascot, -AroundMascot, AroundMascot) : hidden;

        int CountHiddenParts(SceneObject thing, float from, float to)
        {
            int parts = 0;
            foreach (float side in (ReadOnlySpan<float>)[from, (from + to) / 2, to])
                if (m_obstruction.Hides(eye, PlaceOf(thing, deepest: 0) + new Vector3(side, Above, 0))) parts++;
            return parts;
        }
    }

    private int CountWalls(Way way, Shot shot)
    {
        const float Edge = 0.95f;
        int walls = 0;
        for (int column = 0; column < k_columns; column++)
            for (int row = 0; row < k_rows; row++)
            {
                float x = float.Lerp(-Edge, Right, column / (k_columns - 1f)), y = float.Lerp(-Edge, Edge, row / (k_rows - 1f));
                if (m_obstruction.Stops(shot.Eye, Vector3.Transform(new Vector3(x * shot.Across, y * shot.Up, 1), way.Turn))) walls++;
            }
        return walls;
    }

    /// <summary>The right edge of what is free, in shares of half the picture from its middle.</summary>
    private float Right => 2 * freeShare() - 1;

    private Shot Frame(Way way, float angle, float aspect)
    {
        angle += k_wider * (way.Down - k_level);
        float up = MathF.Tan(float.DegreesToRadians(angle / 2)), across = up * aspect;
        var (least, most) = Surround(way.Turn);
        var size = most - least;
        float room = across * (Right - k_left);
        float distance = Math.Clamp(MathF.Max(size.X / room, size.Y / (up * (k_head - k_foot))), k_nearest / up, k_furthest);
        float foot = k_foot - k_lower * (MathF.Sin(float.DegreesToRadians(way.Down)) - MathF.Sin(float.DegreesToRadians(k_level)));
        var place = (least + most) / 2 - new Vector3(across * (Right + k_left) / 2, 0, 1) * distance;
        place.X -= way.Side * MathF.Max(room * distance - size.X, 0) / 2;
        place.Y = least.Y - up * foot * distance;           // what is free above shows the land, and not the wall below the track
        // Beside a short wreck the mascot is much nearer than the wreck, and larger than from afar.
        if (mascot.IsAlive()) place.Z = MathF.Min(place.Z, AsSeen(PlaceOf(mascot, k_deepest), way.Turn).Z - distance);
        return new Shot(Vector3.Transform(place, way.Turn), angle, up, across);
    }

    /// <summary>The room that wreck, mascot and lost wheels take, as the camera sees it.</summary>
    private (Vector3 Least, Vector3 Most) Surround(Quaternion turn)
    {
        var least = new Vector3(float.MaxValue);
        var most = new Vector3(float.MinValue);
        var wreck = PlaceOf(truck.SeenBody, k_deepest);
        foreach (var corner in Outline) Include(wreck + corner, k_aroundVehicle);
        if (mascot.IsAlive()) Include(PlaceOf(mascot, k_deepest) + Vector3.UnitY, k_aroundMascot);
        if (truck.m_debrisGroup is { IsActive: true } debris)
            foreach (var piece in debris.Children)
                if (piece.Name == "Wheel" && MathF.Abs(piece.Position.X - wreck.X) < k_rolledAway) Include(PlaceOf(piece, k_deepest), k_aroundWheel);
        return (least, most);

        void Include(Vector3 place, float around)
        {
            var seen = AsSeen(place, turn);
            least = Vector3.Min(least, seen - new Vector3(around));
            most = Vector3.Max(most, seen + new Vector3(around));
        }
    }

    /// <summary>The wreck's corners, from its middle.</summary>
    private IEnumerable<Vector3> Outline
    {
        get
        {
            var turn = truck.SeenBody.Pose.Rotation;
            return truck.m_nearPhysicsShell!.Require<PolygonCollider>().Outline.Select(corner => Vector3.Transform(new Vector3(corner, 0), turn));
        }
    }

    private static Vector3 AsSeen(Vector3 place, Quaternion turn) => Vector3.Transform(place, Quaternion.Conjugate(turn));

    /// <summary>What sinks comes up again.</summary>
    private static Vector3 PlaceOf(SceneObject thing, float deepest)
    {
        var place = thing.Position;
        if (Game.Course is { } course) place.Y = MathF.Max(place.Y, course.WaterAt(place.X) ?? course.Line.HeightAt(place.X) - deepest);
        return place;
    }

    /// <param name="Down">In degrees.</param>
    /// <param name="Aside">To the right of straight across the track, in degrees.</param>
    /// <param name="Side">Where in the free part of the picture the wreck is: 0 in its middle, -1 at its left.</param>
    private sealed record Way(float Down, float Aside, int Side)
    {
        public Quaternion Turn { get; } = Pose.Turn(Down, Aside);
    }

    /// <param name="Up">Half of the picture, one unit ahead.</param>
    private readonly record struct Shot(Vector3 Eye, float Angle, float Up, float Across);
}
