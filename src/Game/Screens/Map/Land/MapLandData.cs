using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// How a world looks on the map, from content/maps. In all places, x is the distance to the right from the world's middle,
/// and y the distance away from the viewer.
/// </summary>
/// <param name="Ground">The name of the ground's colour in the palette.</param>
public sealed record MapLandData(string Ground)
{
    public Growth[] Growing { get; set; } = [];
    public Sight[] Sights { get; set; } = [];
    public Skyline? Horizon { get; init; }
    public Roadside? Lamps { get; init; }

    /// <summary>Areas of grass on paved ground.</summary>
    public Lawn[] Lawns { get; set; } = [];

    /// <summary>The name of the colour of the road's edges in the palette. "windowLit" shines at night.</summary>
    public string Edge { get; set; } = "cream";

    /// <summary>The place within the ground's colour, from light (0) to dark (1).</summary>
    public float Shade { get; set; } = 0.35f;

    /// <summary>The light of the world's hour. By day, all worlds have the same light.</summary>
    public Air Air { get; set; } = MapSky.Day;

    /// <summary>The data for this set.</summary>
    public static MapLandData Of(World world, SetData set)
    {
        string path = $"maps/{(set.Map != "" ? set.Map : set.Environment.Name)}";
        return world.Resources.Has<MapLandData>(path) ? world.Resources.Find<MapLandData>(path)! : new MapLandData("grass");
    }

    /// <param name="Model">Its name in content/models.</param>
    /// <param name="Count">How many are tried. Some of them may find no room.</param>
    /// <param name="Smallest">The least scale.</param>
    /// <param name="Clumping">0 spreads them evenly, and 1 puts them only in the thick of the woods.</param>
    /// <param name="Front">The least y, so that none is nearer to the viewer.</param>
    /// <param name="Room">The least distance from the road.</param>
    /// <param name="IsHigh">It is so high that it would hide the road, so it is never placed in front of it.</param>
    /// <param name="IsOnLawn">It grows only on lawns.</param>
    public sealed record Growth(
        string Model, int Count, float Smallest, float Largest, float Clumping = 0, float Front = MapGround.Front, float Room = 3.4f, float Turn = 180,
        bool IsHigh = false, bool IsOnLawn = false)
    {
        /// <summary>The glow around each of them.</summary>
        public Shine? Shine { get; init; }
    }

    /// <summary>A single large thing, such as a mill.</summary>
    /// <param name="Height">The height above the land, for things that fly.</param>
    /// <param name="Room">The distance around it in which nothing grows.</param>
    /// <param name="Sails">The model of a part that turns, such as sails.</param>
    /// <param name="Hub">The place of that part's centre.</param>
    public sealed record Sight(
        string Model, Vector2 Place, float Scale = 1, float Turn = 0, float Height = 0, float Room = 4, string? Sails = null, Vector3 Hub = default)
    {
        public Shine? Shine { get; init; }
    }

    /// <summary>An area of grass with a kerb around it.</summary>
    /// <param name="Size">The distance from its middle to its sides.</param>
    /// <param name="Turn">How far it is turned to the left, in degrees.</param>
    public sealed record Lawn(Vector2 Place, Vector2 Size, float Turn = 0)
    {
        /// <summary>A point on its edge if share is 1, and otherwise on a smaller outline of the same shape.</summary>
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

        // Makes a shape between a circle and a square.
        private static float Round(float side) => MathF.CopySign(MathF.Sqrt(MathF.Abs(side)), side);
    }

    /// <summary>Something behind the road, between two stages.</summary>
    public sealed record Roadside(string Model, float Scale = 1, float Turn = 0)
    {
        public Shine? Shine { get; init; }
    }

    /// <summary>The glow around a lamp. Its brightness depends on the hour.</summary>
    /// <param name="At">The lamp's place, relative to the object that carries it.</param>
    /// <param name="Width">In the units of that object, too.</param>
    /// <param name="Power">How much it covers in its middle, up to 1.</param>
    public sealed record Shine(Color Colour, Vector3 At, float Width, float Power = 0.8f);

    /// <summary>The things behind the ridge.</summary>
    /// <param name="Spacing">The distance from one to the next.</param>
    /// <param name="Lowest">The least scale.</param>
    /// <param name="Sunk">How far their feet are below the ridge.</param>
    public sealed record Skyline(string[] Models, float Spacing, float Lowest, float Highest, float Sunk, float Turn = 180);
}
