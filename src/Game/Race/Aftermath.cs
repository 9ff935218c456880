using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>What becomes of a vehicle whose run is over, so that it stays in the picture behind the results.</summary>
internal static class Aftermath
{
    /// <summary>How far behind the line the winner stops: there the arch and the audience are in the picture.</summary>
    private const float k_way = 7.9f;

    private const float k_softest = 2, k_hardest = 24;      // a vehicle that is too fast for that rolls on a little
    private const float k_drag = 3;                         // share of its speed that a piece loses in a second

    // How much stronger than its weight the water lifts a piece that is so deep in it, and how it holds it back. The player looks at the
    // results and mustn't wait for the toy.
    private const float k_lift = 9, k_draught = 1.8f, k_waterDrag = 7;
    private const float k_high = 0.6f;                      // how far the middle of what floats is above the water
    private const float k_righting = 1400;                  // degrees a second, each second, for each radian that it leans
    private const float k_room = 3.4f, k_stream = 9;        // away from a wall that is nearer than this

    /// <summary>To be called in each physics step. All parts are braked alike, so that the vehicle doesn't tip over.</summary>
    public static void StopWinner(TruckController vehicle, float line, float seconds)
    {
        float speed = vehicle.RigidBodyNear.Velocity.X, left = line + k_way - vehicle.PlayerPosition;
        if (vehicle.RigidBodyNear.Motion != BodyMotion.Dynamic || speed <= 0) return;
        float braking = left > 0 ? Math.Clamp(speed * speed / (2 * left), k_softest, k_hardest) : k_hardest;
        foreach (var body in vehicle.AllRigidbodies) body.AddForce(new Vector2(-MathF.Min(braking, speed / seconds) * body.Mass, 0));
    }

    /// <summary>
    /// To be called in each physics step. A vehicle without fuel would roll out of sight, and so would wreck and mascot, each to its own side.
    /// </summary>
    public static void Settle(TruckController vehicle, float seconds)
    {
        foreach (var piece in vehicle.Owner.FindAllBelow<Body>())
            if (piece.IsSimulated) piece.Velocity *= new Vector2(1 - k_drag * seconds, 1);
    }

    /// <summary>
    /// To be called in each physics step. Toys are hollow: what fell into a river comes up again like a cork and bobs, out in the stream. A
    /// vehicle that is still whole has its weight in the wheels, and so the mascot comes up on top of it.
    /// </summary>
    public static void Float(TruckController vehicle, float seconds)
    {
        bool isWhole = vehicle.SeenBody == vehicle.m_artShell;
        foreach (var piece in vehicle.Owner.FindAllBelow<Body>())
        {
            if (!piece.IsSimulated || Game.Course?.WaterAt(piece.Position.X) is not { } water || piece.Position.Y >= water + k_high) continue;
            bool isShell = piece == vehicle.RigidBodyNear || piece == vehicle.RigidBodyFar;
            Float(piece, isWhole && !isShell && vehicle.AllRigidbodies.Contains(piece) ? 0 : water + k_high - piece.Position.Y, seconds);
            if (isWhole && isShell) piece.AngularVelocity -= k_righting * MathF.Atan2(-piece.Up.X, piece.Up.Y) * seconds;
            Stir(piece.Owner.GetOrAdd<Ripples>(), water, isHull: piece == vehicle.RigidBodyNear);
        }
    }

    private static void Stir(Ripples rings, float water, bool isHull)
    {
        (rings.Length, rings.Width) = isHull ? (3.6f, 2.8f) : (1, 1);
        rings.Stir(water);
    }

    private static void Float(Body piece, float depth, float seconds)
    {
        var lift = piece.World.Physics.Gravity * (-k_lift * MathF.Min(depth / k_draught, 1) * seconds);
        piece.Velocity = (piece.Velocity + lift) * new Vector2(1, 1 - k_waterDrag * seconds) + new Vector2(StreamAt(piece.Position.X) * seconds, 0);
        piece.AngularVelocity *= 1 - k_waterDrag * seconds;
    }

    private static float StreamAt(float x)
    {
        bool hasWallBehind = Game.Course?.WaterAt(x - k_room) == null, hasWallAhead = Game.Course?.WaterAt(x + k_room) == null;
        return hasWallBehind == hasWallAhead ? 0 : hasWallBehind ? k_stream : -k_stream;
    }
}
