using System.Numerics;

namespace Engine;

/// <summary>Culling and batching: sorts what a camera shows, and what throws a shadow into its picture, into draw lists.</summary>
internal readonly ref struct Gathering(World world, DrawList seen, DrawList casters, ShadowMap? shadows, Horizon horizon)
{
    // Simple models keep their shape everywhere: it is all they have.
    private const int k_rich = 2000;        // indices

    // This many times as far away as those, what stands there in numbers becomes plain sooner, such as houses. Trees are simpler still.
    private const float k_distant = 1.6f;
    private const int k_richInNumbers = 1200;

    // Units to the side for each one ahead, as far as the sides of models are made for.
    private const float k_most = 1.05f;

    /// <summary>Where half the picture is so many units high, players can't tell a small model from its plain sister, not even by its shadows.</summary>
    private readonly float m_farAway = world.Quality == 2 ? 15 : 10;

    /// <summary>What fills a larger share of half the picture is a sight: players look at it, so it keeps its details however far away it is.</summary>
    private readonly float m_sight = world.Quality == 2 ? 0.18f : float.PositiveInfinity;

    public void Gather(in View view, LayerMask layers, float blend)
    {
        seen.Clear();
        casters.Clear();
        foreach (ref readonly var sight in world.Own<Sights>().Of(world))
        {
            if ((!sight.MayShow(view) && !MayCast(sight)) || (layers != LayerMask.All && !IsSeen(sight.Thing, layers))) continue;
            if ((sight.Mesh ?? sight.Thing.FindMesh()) is not { } mesh) continue;
            if (sight.Thing is ModelView model) Gather(view, model, mesh, blend);
            else Gather(view, (PropField)sight.Thing, mesh);
        }
        GatherClods(view, layers, blend);
        seen.Sort();
    }

    public static bool IsSeen(Component component, LayerMask layers) =>
        component.IsRunning && (layers == LayerMask.All || layers.Has(component.World.Physics.Layers[component.Owner.Layer]));

    private bool MayCast(in Sight sight) => shadows != null && shadows.Shows(sight.Ball.Middle, sight.Ball.Radius);

    private void Gather(in View view, ModelView model, Mesh mesh, float blend)
    {
        if (model.IsCovered || model.Tint.A == 0) return;
        var pose = model.PoseAt(blend);
        if (model.Side is { } side && IsInFront(view.Eye, pose, mesh.Bounds)) mesh = side;
        var plain = world.Quality > 0 && !model.Look.IsSkyCloud ? model.FindPlain() : null;     // clouds are far away, but large
        var caster = shadows != null && model.CastsShadow && model.Tint.A >= 1 ? plain : null;
        bool isMirrored = pose.Scale.X * pose.Scale.Y * pose.Scale.Z < 0, isGhost = model.Tint.A < 1;
        var copy = new Instance(pose, model.Tint);
        model.Batch = Add(model.Batch, view, new Shapes(mesh, plain, caster, m_sight), model.Look, copy, model.DrawOrder, isMirrored, isGhost);
    }

    private void Gather(in View view, PropField field, Mesh mesh)
    {
        // At the simple quality only what moves or can be hit throws a shadow.
        var caster = field.CastsShadow && world.Quality == 2 ? field.FindShadowMesh() : null;
        var plain = world.Quality > 0 ? field.FindPlain() : null;
        var shapes = new Shapes(mesh, plain, caster) { Distant = mesh.IndexCount > k_richInNumbers ? plain ?? mesh : mesh };
        foreach (ref readonly var copy in field.Copies) field.Batch = Add(field.Batch, view, shapes, field.Look, copy);
    }

    private void GatherClods(in View view, LayerMask layers, float blend)
    {
        foreach (var system in world.Own<FlyingParticles>().Systems)
        {
            if (!IsSeen(system, layers) || system.FindMesh() is not { } mesh) continue;
            var shapes = new Shapes(mesh, null, system.Data.CastsShadow ? mesh : null);
            DrawBatch? batch = null;
            foreach (ref var particle in system.Particles)
            {
                var (position, size, color) = system.PlaceOf(particle, blend);
                var turn = Quaternion.CreateFromYawPitchRoll(particle.Turn, particle.Turn, 0);
                batch = Add(batch, view, shapes, Look.Toy, new Instance(new Pose(position, turn, new Vector3(size)), color with { A = 1 }));
            }
        }
    }

    /// <param name="batch">Where the one before went.</param>
    private DrawBatch? Add(
        DrawBatch? batch, in View view, in Shapes shapes, Look look, in Instance copy, int order = 0, bool isMirrored = false, bool isGhost = false)
    {
        var center = copy.ToWorld(shapes.Center);
        float radius = shapes.Radius * copy.Scale;
        Vector3 x = copy.Right * shapes.Half.X, y = copy.Up * shapes.Half.Y, z = copy.Ahead * shapes.Half.Z;
        bool mayBeInShade = shadows != null && shadows.Shows(center, x, y, z);
        if (view.Shows(center, radius, out float distance) && FootOf(view, center, x, y, z) is { } foot)
        {
            float half = distance * view.Slope.Y;
            bool isPlain = half > m_farAway && radius < shapes.Sight * half;
            var mesh = !isPlain ? shapes.Full : half > m_farAway * k_distant ? shapes.Distant : shapes.FromAfar;
            batch = seen.Find(batch, mesh, look, order, isMirrored, isGhost, mayBeInShade);
            batch.Add(copy, distance, radius, foot, view.LooksAcross ? center.Z : distance);
            if (batch.Mesh.Cells is { } land) horizon.FindSeen(land, batch.Mesh.IndexCount, batch.Runs);
        }
        if (shapes.Caster != null && mayBeInShade)
            casters.Find(null, shapes.Caster, Look.Toy, isMirrored: isMirrored).Add(copy, 0, radius, -1, 0);
        return batch;
    }

    /// <summary>The height of the picture from which on something of a box shows; none where nothing does.</summary>
    private float? FootOf(in View view, Vector3 center, Vector3 x, Vector3 y, Vector3 z) =>
        view.Shows(center, x, y, z) && horizon.FootOf(center, x, y, z) is var foot and <= 1 ? foot : null;

    private static bool IsInFront(Vector3 eye, in Pose pose, in Bounds bounds)
    {
        Vector3 way = pose.ToLocal(eye) - bounds.Center, half = bounds.Size / 2;
        return new Vector2(MathF.Abs(way.X) + half.X, MathF.Abs(way.Y) + half.Y).Length() < (-way.Z - half.Z) * k_most;
    }

    /// <summary>The meshes of one model.</summary>
    /// <param name="sight">From this share of half the picture on, it keeps its details.</param>
    private readonly struct Shapes(Mesh full, Mesh? plain, Mesh? caster, float sight = float.PositiveInfinity)
    {
        public readonly Mesh Full = full, FromAfar = full.IndexCount > k_rich ? plain ?? full : full;
        public Mesh Distant { get; init; } = full.IndexCount > k_rich ? plain ?? full : full;
        public readonly Mesh? Caster = caster;
        public readonly Vector3 Center = full.Bounds.Center, Half = full.Bounds.Size / 2;
        public readonly float Radius = full.Bounds.Size.Length() / 2, Sight = sight;
    }
}
