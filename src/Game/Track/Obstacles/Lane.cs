using Engine;

namespace BobbleRally;

/// <summary>
/// One of an obstacle's two lanes, for the player's vehicle or the opponent's. Moving parts touch only the vehicle of
/// their lane, so each lane has its own copies.
/// </summary>
internal sealed record Lane(string Side, float Depth)
{
    public static Lane[] Both { get; } = [new(CollisionLayers.k_player, -Course.k_lane), new(CollisionLayers.k_opponent, Course.k_lane)];

    private bool IsPlayers => Side == CollisionLayers.k_player;

    /// <summary>Adds the lane's half of the obstacle. Its origin lies in the middle of the lane.</summary>
    public SceneObject AddTo(SceneObject obstacle, Action<SceneObject> build) => obstacle.World.Create(Side, half =>
    {
        half.Layer = CollisionLayers.Only(Side);
        build(half);
    }, obstacle, Pose.At(0, 0, Depth));

    /// <summary>The vehicle in the lane to which this part belongs. Null in the ghost's lane if there is no ghost.</summary>
    public static Truck? TruckOn(SceneObject part, Truck player, Truck? ghost) => part.Layer == CollisionLayers.Only(CollisionLayers.k_player) ? player : ghost;

    /// <summary>Adds a moving part to the lane.</summary>
    public SceneObject AddPart(SceneObject half, string name, Pose place, Action<SceneObject> build) => half.World.Create(name, part =>
    {
        part.Layer = half.Layer;
        build(part);
    }, half, place);

    /// <summary>
    /// Both lanes have a part like this, and players see one before the other. So the ghost's loses its paint: the painted one is the player's way.
    /// </summary>
    /// <param name="colours">Of the palette, and what shows in place of each.</param>
    public void TakePaint(ModelView part, ReadOnlySpan<(string Colour, Color Plain)> colours)
    {
        if (IsPlayers) return;
        foreach (var (colour, plain) in colours)
        {
            part.NameColor(colour, colour);
            part.SetColor(colour, plain);
        }
    }
}
