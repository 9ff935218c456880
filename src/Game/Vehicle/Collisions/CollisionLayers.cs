using Engine;

namespace BobbleRally;

/// <summary>
/// Which bodies touch each other. Each side, the player's and the opponent's, has its own vehicle and props in its own lane, and the two
/// never meet; they share the ground.
/// </summary>
public sealed class CollisionLayers
{
    public const string k_player = "Player", k_opponent = "Opponent", k_antenna = "Antenna";

    private bool m_isSetUp;

    /// <summary>What a side's vehicle meets: props, planks, death triggers, debris.</summary>
    public static string Only(string side) => $"{side} Only";

    /// <summary>What a side's vehicle presses into the ground. It meets that vehicle alone.</summary>
    public static string Soft(string side) => $"{side} Soft";

    /// <summary>What a side's vehicle has knocked out of its lane: it still meets the ground and other things, but no vehicle any more.</summary>
    public static string Aside(string side) => $"{side} Aside";

    /// <summary>The half of the vehicle nearer to the camera. It passes through the other half and the antenna.</summary>
    public static string Near(string side) => $"{side} Near";
    public static string Far(string side) => $"{side} Far";
    public static string Antenna(string side) => $"{k_antenna} {side}";

    /// <summary>Before anything is built that can touch; a second call costs nothing.</summary>
    public static void SetUp(World world)
    {
        var own = world.Own<CollisionLayers>();
        if (own.m_isSetUp) return;
        own.m_isSetUp = true;
        KeepApart(world.Physics.Layers, PartsOf(k_player), PartsOf(k_player));
        KeepApart(world.Physics.Layers, PartsOf(k_opponent), PartsOf(k_opponent));
        KeepApart(world.Physics.Layers, [Only(k_player), .. PartsOf(k_player)], [Only(k_opponent), .. PartsOf(k_opponent)]);
        string[] aside = [Aside(k_player), Aside(k_opponent)];
        KeepApart(world.Physics.Layers, aside, [.. PartsOf(k_player), .. PartsOf(k_opponent), .. aside]);
        KeepApart(world.Physics.Layers, [Aside(k_player)], [Only(k_opponent)]);
        KeepApart(world.Physics.Layers, [Aside(k_opponent)], [Only(k_player)]);
        KeepSoft(world.Physics.Layers, k_player, other: k_opponent);
        KeepSoft(world.Physics.Layers, k_opponent, other: k_player);
    }

    /// <summary>What was built for one side belongs to the other from now on.</summary>
    public static void MoveTo(Truck.PlayerType side, SceneObject owner)
    {
        var (own, other) = side == Truck.PlayerType.Player ? (k_player, k_opponent) : (k_opponent, k_player);
        foreach (var collider in owner.FindAllBelow<Collider>(withInactive: true))
            collider.Owner.Layer = collider.Owner.Layer.Replace(other, own, StringComparison.Ordinal);
    }

    private static void KeepSoft(Layers layers, string side, string other) =>
        KeepApart(layers, [Soft(side)], [SceneObject.DefaultLayer, Soft(side), Soft(other), Only(side), Only(other), .. PartsOf(other)]);

    private static string[] PartsOf(string side) => [Near(side), Far(side), Antenna(side)];

    private static void KeepApart(Layers layers, string[] some, string[] others)
    {
        foreach (string one in some)
            foreach (string other in others) layers.SetMeeting(one, other, false);
    }
}
