using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>How a world looks on the map, from content/maps. Places are x to the right of the world's middle and y away from the viewer.</summary>
/// <param name="Ground">The palette's colour of its land.</param>
public sealed record MapLandData(string Ground)
{
    public Growth[] Growing { get; set; } = [];
    public Sight[] Sights { get; set; } = [];
    public Skyline? Horizon { get; init; }
    public Roadside? Lamps { get; init; }

    /// <summary>Where the ground is paved.</summary>
    public Lawn[] Lawns { get; set; } = [];

    /// <summary>What stands beside its vehicles in the collection, from them outwards, on the right and the left in turn.</summary>
    public Toy[] Toys { get; set; } = [];

    /// <summary>The palette's colour of the lines along its road. "windowLit" shines at night.</summary>
    public string Edge { get; set; } = "cream";

    /// <summary>From light at 0 to shadow at 1.</summary>
    public float Shade { get; set; } = 0.35f;

    /// <summary>The hour there. By day all worlds have the same light.</summary>
    public Air Air { get; set; } = MapSky.Day;

    /// <summary>The one for this set.</summary>
    public static MapLandData Of(World world, SetData set)
    {
        string path = $"maps/{(set.Map != "" ? set.Map : set.Environment.Name)}";
        return world.Resources.Has<MapLandData>(path) ? world.Resources.Find<MapLandData>(path)! : new MapLandData("grass");
    }

    public sealed record Toy(string Model, float Scale = 1, float Turn = 0);

    /// <param name="Model">In content/models.</param>
    /// <param name="Count">So many are tried; some find no room.</param>
    /// <param name="Smallest">Scale.</param>
    /// <param name="Clumping">0 everywhere, up to 1 only in the thick of the woods.</param>
    /// <param name="Front">None nearer to the viewer.</param>
    /// <param name="Room">To the road.</param>
    /// <param name="IsHigh">Before the road it would hide it.</param>
    /// <param name="IsOnLawn">And nowhere else.</param>
    public sealed record Growth(
        string Model, int Count, float Smallest, float Largest, float Clumping = 0, float Front = MapGround.Front, float Room = 3.4f, float Turn = 180,
        bool IsHigh = false, bool IsOnLawn = false)
    {
        /// <summary>Around each of them.</summary>
        public Shine? Shine { get; init; }
    }

    /// <summary>One great thing.</summary>
    /// <param name="Height">Above the land, for what flies.</param>
    /// <param name="Room">Around it nothing grows.</param>
    /// <param name="Sails">A model that turns before it.</param>
    /// <param name="Hub">The middle of the sails.</param>
    public sealed record Sight(
        string Model, Vector2 Place, float Scale = 1, float Turn = 0, float Height = 0, float Room = 4, string? Sails = null, Vector3 Hub = default)
    {
        public Shine? Shine { get; init; }
    }

    /// <summary>Grass with a kerb around it.</summary>
    /// <param name="Size">From its middle to its sides.</param>
    /// <param name="Turn">In degrees, to the left.</param>
    public sealed record Lawn(Vector2 Place, Vector2 Size, float Turn = 0)
    {
        /// <summary>A point on its edge at 1, or on a smaller one of the same shape.</summary>
        public Vector2 At(float angle, float share)
        {
            var (sin, cos) = MathF.SinCos(angle);
            var corner = new Vector2(Round(cos), Round(sin)) * Size * share;
            return Place + Vector2.Transform(corner, Matrix3x2.CreateRotation(float.DegreesToRadians(Turn)));
        }

        public bool Contains(Vector2 place)
        {
            var own = Vector2.Abs(Vector2.Transform(place - Place, Matrix3x2.CreateRotation(-float.DegreesToRadians(Turn))) / Size);
            return own.X * own.X * own.X * own.X + own.Y * own.Y * own.Y * own.Y < 1;
        }

        // Between a circle and a square.
        private static float Round(float side) => MathF.CopySign(MathF.Sqrt(MathF.Abs(side)), side);
    }

    /// <summary>Stands behind the road, between the stages.</summary>
    public sealed record Roadside(string Model, float Scale = 1, float Turn = 0)
    {
        public Shine? Shine { get; init; }
    }

    /// <summary>The glow around a lamp, as bright as the air lets lamps be.</summary>
    /// <param name="At">In the space of what carries it.</param>
    /// <param name="Width">In that space, too.</param>
    /// <param name="Power">How much it covers in its middle, up to 1.</param>
    public sealed record Shine(Color Colour, Vector3 At, float Width, float Power = 0.8f);

    /// <summary>What stands behind the ridge.</summary>
    /// <param name="Spacing">From one to the next.</param>
    /// <param name="Lowest">Scale.</param>
    /// <param name="Sunk">How far their feet lie below the ridge.</param>
    public sealed record Skyline(string[] Models, float Spacing, float Lowest, float Highest, float Sunk, float Turn = 180);
}
