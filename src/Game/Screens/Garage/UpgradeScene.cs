using Engine;
using Part = BobbleRally.UpgradeLibrary.UpgradePart;

namespace BobbleRally;

/// <summary>
/// The vehicle as it is, on a shelf or pale as a ghost, and as it will be: the player sees what the next level is good for before paying.
/// It shows the kind of difference, much larger than a single level makes it.
/// </summary>
public sealed class UpgradeScene : Component
{
    private const float k_seconds = 2.8f, k_slope = 9, k_drop = 40, k_jump = 44;
    private const float k_lead = 48, k_behind = 16, k_vehicle = 70, k_air = 10, k_wheels = 28;

    /// <summary>Below a shelf there is no room for more when the vehicle turns over.</summary>
    private const float k_turning = 0.64f;

    private double m_start;
    private float m_left, m_lead, m_way, m_middle, m_road, m_size, m_floor, m_behind;

    public Actor Now { get; internal set; } = null!;
    public Actor Next { get; internal set; } = null!;

    /// <summary>Leads upwards when the part is for climbing.</summary>
    public Panel Ground { get; internal set; } = null!;

    /// <summary>Where the vehicle stands as it is now.</summary>
    public Panel? Shelf { get; internal set; }
    public Landscape Scenery { get; internal set; } = null!;
    public Part Part { get; private set; }

    /// <summary>One of the two vehicles, under a sign with its level.</summary>
    public sealed record Actor(Box Place, Panel Shadow, Picture Vehicle, Label Level);

    /// <param name="road">How high it is.</param>
    /// <param name="size">Of the vehicles.</param>
    /// <param name="shelf">How high above it. 0: there is none.</param>
    public void Measure(float width, float road, float size, float shelf)
    {
        m_left = size * k_vehicle + k_air;
        m_lead = shelf > 0 ? 0 : size * k_lead;
        m_behind = shelf > 0 ? shelf : k_behind;
        m_way = width - 2 * m_left - m_lead;
        m_middle = width / 2;
        m_road = road;
        m_size = size;
    }

    public void Show(Truck truck, UpgradeComponent component)
    {
        Begin(component.UpgradePart, truck);
        Growth now = truck.Growth, next = now.With(Part, component.Level + 1);
        (Now.Vehicle.Sprite, Next.Vehicle.Sprite) = next == default ? (truck.Picture, truck.Picture) : (Snapshot.Take(truck, now), Snapshot.Take(truck, next));
        Now.Level.Text = Kit.Plain(component.Level);
        Next.Level.Text = Kit.Plain(component.Level + 1);
    }

    /// <summary>Two vehicles instead of two levels, under their numbers: the next one leaves the other behind.</summary>
    public void Show(Truck now, Truck next)
    {
        Begin(Part.Engine, next);
        Now.Vehicle.Sprite = now.Picture;
        Next.Vehicle.Sprite = next.Picture;
        Now.Level.Text = Kit.Plain(now.Index + 1);
        Next.Level.Text = Kit.Plain(next.Index + 1);
    }

    private void Begin(Part part, Truck truck)
    {
        Part = part;
        m_start = Time.RealNow;
        Scenery.Show(truck.Topic);
        float size = part == Part.Tilt && Shelf != null ? k_turning * m_size : m_size;
        m_floor = m_road + size * k_wheels;
        foreach (var actor in (ReadOnlySpan<Actor>)[Now, Next]) actor.Place.Owner.LocalScale = new(size, size, 1);
        Ground.Owner.SetActive(part == Part.Tyres);
        Ground.Owner.LocalRotation = Pose.Turn(k_slope);
        Shelf?.Owner.LocalRotation = Pose.Turn(part == Part.Tyres ? k_slope : 0);
    }

    protected override void OnAnimate()
    {
        float time = (float)((Time.RealNow - m_start) / k_seconds % 1);
        Move(Now, time, isBetter: false);
        Move(Next, time, isBetter: true);
    }

    private void Move(Actor actor, float time, bool isBetter)
    {
        var (along, height, angle) = Part switch
        {
            Part.Engine => Race(time, isBetter),
            Part.Tyres => Climb(time, isBetter),
            Part.Suspension => Land(time, isBetter),
            _ => Flip(time, isBetter),
        };
        bool isOnRoad = height == 0 && Part != Part.Tyres;
        float x = m_left + (isBetter ? m_lead : 0) + along * m_way;      // side by side at the start, so that both signs can be read
        if (!isBetter) height += m_behind;
        if (Part == Part.Tyres) height += (x - m_middle) * MathF.Tan(float.DegreesToRadians(k_slope));
        actor.Place.AnchoredPosition = new(x, m_floor + height);
        actor.Vehicle.Owner.LocalRotation = Pose.Turn(angle);
        actor.Shadow.Owner.SetActive(isOnRoad);
    }

    private static (float Along, float Height, float Angle) Race(float time, bool isBetter)
    {
        float power = isBetter ? 2.1f : 1.15f;
        return (MathF.Min(power * time * time, 1), 0, 0);
    }

    // Without grip it gets half way up and slides back.
    private static (float Along, float Height, float Angle) Climb(float time, bool isBetter) =>
        (isBetter ? Ease.CubicOut(time) : 0.5f * MathF.Sin(time * MathF.PI), 0, k_slope);

    private static (float Along, float Height, float Angle) Land(float time, bool isBetter)
    {
        const float Falling = 0.2f;
        float fallen = MathF.Min(time / Falling, 1), since = MathF.Max(time - Falling, 0);
        float swing = (isBetter ? 9 : 34) * MathF.Exp(-since * (isBetter ? 12 : 4)) * MathF.Sin(since * 30);
        return (isBetter ? 0.8f : 0.2f, k_drop * (1 - fallen * fallen), swing);
    }

    private static (float Along, float Height, float Angle) Flip(float time, bool isBetter)
    {
        const float Flight = 0.7f;
        float share = MathF.Min(time / Flight, 1);
        return (isBetter ? 0.8f : 0.2f, 4 * k_jump * share * (1 - share), (isBetter ? 360 : 170) * share);
    }
}
