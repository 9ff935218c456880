using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Lets something on the screen go with the player's vehicle: above its nose even where it climbs, out of the mascot's reach and below the instruments.
/// </summary>
/// <param name="box">Is placed by its middle.</param>
/// <param name="room">From the mascot's reach to that middle.</param>
/// <param name="top">How far it stays below the upper edge of the canvas.</param>
internal sealed class PlaceByVehicle(Box box, float room, float top)
{
    private const float k_follow = 0.3f;        // seconds
    private const float k_aside = 2.5f;         // where there is no room above the mascot, it makes way to the front
    private const float k_head = 50;            // to the middle of a mascot that leans forward, and pushes it away
    private const float k_edge = 20;            // to the right side of the canvas

    private static readonly Vector2 s_direction = Vector2.Normalize(new(0.6f, 1));

    private Vector2? m_place;
    private Vector2 m_speed;

    public void Follow(TruckController truck, float seconds)
    {
        if (Camera.Main is not { } camera || box.Canvas is not { } canvas) return;
        var body = OnCanvas(truck.SeenBody.Position);
        var mascot = truck.PlaceOfMascot is { } place ? OnCanvas(place) : body;
        float reach = Vector2.Distance(mascot, body);
        var wanted = body + s_direction * (reach + room);
        float above = MathF.Max(wanted.Y - (canvas.Box.Size.Y - top), 0);
        wanted += new Vector2(above * k_aside, -above);
        wanted.X = MathF.Min(wanted.X, canvas.Box.Size.X - box.Size.X / 2 - k_edge);
        var next = m_place is { } before ? Damping.Step(before, wanted, ref m_speed, k_follow, seconds) : wanted;
        m_place = box.AnchoredPosition = next with { X = MathF.Max(next.X, mascot.X + k_head + box.Size.X / 2) };

        Vector2 OnCanvas(Vector3 place)
        {
            var seen = camera.ToScreen(place);
            return canvas.FromWindow(new(seen.X, seen.Y));
        }
    }

    /// <summary>Next time, it begins where the vehicle is then.</summary>
    public void Forget()
    {
        m_place = null;
        m_speed = Vector2.Zero;
    }
}
