using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// What may stand between a camera beside the track and a wreck: earth, the depth of a river, and whatever has been built there. What is built around
/// the wreck, such as a loop, turns to glass: no place beside the track would show all that lies in it.
/// </summary>
internal sealed class Obstruction
{
    private const float k_reach = 48, k_column = 0.5f;                      // to each side of the wreck
    private const float k_front = -6.45f, k_back = 6.45f;                   // the edges of the ground below the track
    private const float k_rocks = 0.7f;                                     // so far they stand out from the walls of a gap
    private const float k_bump = 0.2f, k_smallest = 1;                      // less hides nothing
    private const int k_steps = 10;

    // A bridge is below the wreck and not around it, and a coin is above.
    private const float k_tall = 4, k_beside = 3;
    private const float k_glass = 0.3f, k_fade = 0.6f;                      // opacity, and seconds until it is as clear as that

    // For each column of the land, what can be seen from above.
    private readonly (float Top, bool IsWater)[] m_land = new (float, bool)[(int)(2 * k_reach / k_column) + 1];
    private readonly List<Bounds> m_built = [];
    private readonly List<(ModelView View, Color Tint)> m_glass = [];
    private float m_from, m_depth, m_clear;

    /// <summary>Looks around anew: machines move.</summary>
    public void Survey(TruckController truck, Vector3 wreck, Vector3 mascot)
    {
        Restore();
        m_from = wreck.X - k_reach;
        m_depth = wreck.Z;
        for (int column = 0; column < m_land.Length; column++)
        {
            float x = m_from + column * k_column, bank = Game.Course?.WaterAt(x - k_rocks) == null ? x - k_rocks : x + k_rocks;
            float? water = Game.Course?.WaterAt(x);
            if (water != null && Game.Course!.WaterAt(bank) == null) (x, water) = (bank, null);
            m_land[column] = ((water ?? Game.Course?.Line.HeightAt(x) ?? float.MinValue) - k_bump, water != null);
        }
        m_built.Clear();
        foreach (var component in truck.World.FindAll<ModelView>())
        {
            var view = (ModelView)component;
            if (MathF.Abs(view.Owner.Position.X - wreck.X) >= k_reach || !IsBuilt(view, truck) || BoxAround(view) is not { } box) continue;
            if (IsAround(box, wreck) || IsAround(box, mascot)) m_glass.Add((view, view.Tint));
            else m_built.Add(box);
        }
    }

    /// <summary>Fades to glass what stands around the wreck.</summary>
    public void Advance(float seconds)
    {
        m_clear = MathF.Min(m_clear + seconds / k_fade, 1);
        foreach (var (view, tint) in m_glass)
            if (view.IsAlive()) view.Tint = tint with { A = float.Lerp(tint.A, k_glass, m_clear) };
    }

    /// <summary>No glass is left.</summary>
    public void Restore()
    {
        foreach (var (view, tint) in m_glass)
            if (view.IsAlive()) view.Tint = tint;
        m_glass.Clear();
    }

    public bool Hides(Vector3 eye, Vector3 thing)
    {
        var front = Vector3.Lerp(eye, thing, Math.Clamp((k_front - eye.Z) / (thing.Z - eye.Z), 0, 1));
        for (int i = 0; i < k_steps; i++)
        {
            var at = Vector3.Lerp(front, thing, i / (float)k_steps);
            if (at.Y < LandAt(at.X).Top) return true;
        }
        return IsBehindBuilding(eye, thing);
    }

    /// <summary>Whether this glance ends at the front of the ground or of a river, at the wall of a gap, or at something built before the wreck.</summary>
    public bool Stops(Vector3 eye, Vector3 glance)
    {
        if (glance.Z <= 0) return false;
        bool isOverWater = false;
        for (int i = 0; i <= k_steps; i++)
        {
            var at = At(float.Lerp(k_front, k_back, i / (float)k_steps));
            var (top, isWater) = LandAt(at.X);
            if (at.Y < top) return i == 0 || isOverWater && !isWater;
            isOverWater = isWater;
        }
        return IsBehindBuilding(eye, At(m_depth));

        Vector3 At(float depth) => eye + glance * ((depth - eye.Z) / glance.Z);
    }

    private (float Top, bool IsWater) LandAt(float x) => m_land[Math.Clamp((int)((x - m_from) / k_column), 0, m_land.Length - 1)];

    private static bool IsBuilt(ModelView view, TruckController truck) =>
        view.Look.Grain <= 0 && !view.Look.HasLayers && view.Owner.Position.Z < k_back && view.Owner.FindAbove<TruckController>() != truck;

    private Bounds? BoxAround(ModelView view)
    {
        if (view.FindMesh() is not { } mesh) return null;
        var pose = view.Owner.Pose;
        var box = mesh.Bounds;
        Span<Vector3> corners = stackalloc Vector3[8];
        for (int i = 0; i < corners.Length; i++)
            corners[i] = pose.ToWorld(
                new Vector3((i & 1) == 0 ? box.Min.X : box.Max.X, (i & 2) == 0 ? box.Min.Y : box.Max.Y, (i & 4) == 0 ? box.Min.Z : box.Max.Z));
        var around = Bounds.Of(corners);
        return around.Min.Z < m_depth && MathF.Max(around.Size.X, around.Size.Y) > k_smallest ? around : null;
    }

    private static bool IsAround(in Bounds box, Vector3 thing) =>
        box.Min.X < thing.X + k_beside && box.Max.X > thing.X - k_beside && box.Min.Y < thing.Y && box.Max.Y > thing.Y + k_tall && box.Max.Z > thing.Z;

    private bool IsBehindBuilding(Vector3 eye, Vector3 thing)
    {
        foreach (var box in m_built)
            if (Crosses(box, eye, thing)) return true;
        return false;
    }

    /// <summary>A box with one end inside is hollow there, such as a gate.</summary>
    private static bool Crosses(in Bounds box, Vector3 eye, Vector3 thing)
    {
        Vector3 way = thing - eye, toMin = (box.Min - eye) / way, toMax = (box.Max - eye) / way;
        Vector3 near = Vector3.Min(toMin, toMax), far = Vector3.Max(toMin, toMax);
        float enters = MathF.Max(MathF.Max(near.X, near.Y), near.Z), leaves = MathF.Min(MathF.Min(far.X, far.Y), far.Z);
        return enters > 0 && enters < leaves && leaves < 1;
    }
}
