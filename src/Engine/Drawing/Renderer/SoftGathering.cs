// Turns the effects of a world into spots and bands as one view sees them: first what lies on the ground, then what flies, from
// far to near.
using System.Numerics;

namespace Engine;

internal sealed class SoftGathering(World world)
{
    // Towards the viewer: what lies on the ground mustn't vanish in its grass.
    private const float k_lift = 0.35f;

    private static readonly Comparison<(ParticleSystem System, float Distance)> s_farFirst = (a, b) => b.Distance.CompareTo(a.Distance);

    private readonly List<(ParticleSystem System, float Distance)> m_systems = [];

    public void Gather(SoftMesh ground, SoftMesh air, in View view, LayerMask layers, float blend)
    {
        ground.Clear();
        air.Clear();
        GatherShadows(ground, view, layers, blend);
        GatherTrails(ground, air, view, layers, blend);
        GatherParticles(air, view, layers, blend);
    }

    private bool IsSeen(Component component, LayerMask layers) => component.IsRunning && layers.Has(world.Physics.Layers[component.Owner.Layer]);

    private void GatherShadows(SoftMesh mesh, in View view, LayerMask layers, float blend)
    {
        if (world.Quality > 0) return;
        var all = world.FindAll<SoftShadow>();
        for (int i = 0; i < all.Count; i++)
            if (all[i] is SoftShadow shadow && IsSeen(shadow, layers)) Add(mesh, view, shadow, blend);
    }

    private static void Add(SoftMesh mesh, in View view, SoftShadow shadow, float blend)
    {
        var half = new Vector3(0, 0, shadow.Width / 2);
        for (int joint = 1; joint < SoftShadow.Joints; joint++)
        {
            var (from, to) = (shadow.JointAt(joint - 1, blend), shadow.JointAt(joint, blend));
            if (from.W + to.W == 0) continue;
            float start = 2f * (joint - 1) / (SoftShadow.Joints - 1) - 1, end = 2f * joint / (SoftShadow.Joints - 1) - 1;
            AddSection(mesh, view, from.AsVector3(), half, start, Color.Black with { A = from.W }, to.AsVector3(), half, end, Color.Black with { A = to.W }, 1.6f, k_lift);
        }
    }

    private void GatherTrails(SoftMesh ground, SoftMesh air, in View view, LayerMask layers, float blend)
    {
        var all = world.FindAll<Trail>();
        for (int i = 0; i < all.Count; i++)
            if (all[i] is Trail trail && IsSeen(trail, layers)) Add(trail.Across == null ? air : ground, view, trail, blend);
    }

    private void Add(SoftMesh mesh, in View view, Trail trail, float blend)
    {
        double now = world.Time.Now - World.FrameSeconds * (1 - blend);
        Trail.Point? before = null;
        foreach (var point in trail.Points)
        {
            if (before is { } last && point.IsJoined) AddPiece(mesh, view, trail, last, point, now);
            before = point;
        }
        if (before is { } end && trail.IsEmitting) AddPiece(mesh, view, trail, end, new Trail.Point(trail.HeadAt(blend), now, true), now);
    }

    private static void AddPiece(SoftMesh mesh, in View view, Trail trail, in Trail.Point from, in Trail.Point to, double now)
    {
        var across = trail.Across ?? Vector3.Cross(to.Position - from.Position, view.Forward);
        if (across.LengthSquared() < 1e-8f) return;
        across = Vector3.Normalize(across) * trail.Width / 2;
        AddSection(mesh, view, from.Position, across, 0, Fade(trail, from, now), to.Position, across, 0, Fade(trail, to, now), trail.Hardness, trail.Across == null ? 0 : k_lift);
    }

    private static Color Fade(Trail trail, in Trail.Point point, double now) =>
        trail.Color with { A = trail.Color.A * Math.Clamp(1 - (float)(now - point.Time) / trail.Life, 0, 1) };

    private static void AddSection(
        SoftMesh mesh, in View view, Vector3 from, Vector3 fromHalf, float start, Color fromColor,
        Vector3 to, Vector3 toHalf, float end, Color toColor, float hardness, float lift)
    {
        from += Vector3.Normalize(view.Eye - from) * lift;
        to += Vector3.Normalize(view.Eye - to) * lift;
        mesh.AddPiece(
            new SoftVertex(from - fromHalf, start, -1, hardness, fromColor), new SoftVertex(from + fromHalf, start, 1, hardness, fromColor),
            new SoftVertex(to - toHalf, end, -1, hardness, toColor), new SoftVertex(to + toHalf, end, 1, hardness, toColor));
    }

    private void GatherParticles(SoftMesh mesh, in View view, LayerMask layers, float blend)
    {
        m_systems.Clear();
        var all = world.FindAll<ParticleSystem>();
        for (int i = 0; i < all.Count; i++)
            if (all[i] is ParticleSystem { Count: > 0, Model: null } system && IsSeen(system, layers))
                m_systems.Add((system, Vector3.Dot(system.Owner.Position - view.Eye, view.Forward) + system.SortingBias));
        m_systems.Sort(s_farFirst);
        foreach (var (system, _) in m_systems) Add(mesh, view, system, blend);
    }

    private static void Add(SoftMesh mesh, in View view, ParticleSystem system, float blend)
    {
        var (right, up) = (view.Right, view.Up);
        foreach (ref var particle in system.Particles)
        {
            var place = system.PlaceOf(particle, blend);
            if (view.Shows(place.Position, place.Size, out _))
                mesh.AddSpot(place.Position, right * place.Size / 2, up * place.Size / 2, place.Color, system.Hardness);
        }
    }
}
