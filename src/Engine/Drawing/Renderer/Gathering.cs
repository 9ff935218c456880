using System.Numerics;

namespace Engine;

/// <summary>Culling and batching: sorts what a camera shows, and what throws a shadow into its picture, into draw lists.</summary>
internal readonly ref struct Gathering(World world, DrawList seen, DrawList casters, ShadowMap? shadows)
{
    public void Gather(in View view, LayerMask layers, float blend)
    {
        seen.Clear();
        casters.Clear();
        GatherModels(view, layers, blend);
        GatherFields(view, layers);
        GatherClods(view, layers, blend);
        seen.Sort();
    }

    private bool IsSeen(Component component, LayerMask layers) =>
        component.IsRunning && layers.Has(world.Physics.Layers[component.Owner.Layer]);

    private void GatherModels(in View view, LayerMask layers, float blend)
    {
        var all = world.FindAll<ModelView>();
        for (int i = 0; i < all.Count; i++)
        {
            var model = (ModelView)all[i];
            if (!IsSeen(model, layers) || model.FindMesh() is not { } mesh) continue;
            var pose = model.PoseAt(blend);
            var copy = new Instance(pose, model.Tint);
            var caster = shadows != null && model.CastsShadow && model.Tint.A >= 1 ? model.FindCaster() : null;
            bool isMirrored = pose.Scale.X * pose.Scale.Y * pose.Scale.Z < 0, isGhost = model.Tint.A < 1;
            Add(view, mesh, model.Look, copy, caster, model.DrawOrder, isMirrored, isGhost);
        }
    }

    private void GatherFields(in View view, LayerMask layers)
    {
        var all = world.FindAll<PropField>();
        for (int i = 0; i < all.Count; i++)
        {
            var field = (PropField)all[i];
            if (!IsSeen(field, layers) || field.FindMesh() is not { } mesh) continue;
            // At the simple quality only what moves or can be hit throws a shadow.
            var caster = field.CastsShadow && world.Quality == 2 ? field.FindShadowMesh() : null;
            foreach (ref readonly var copy in field.Copies) Add(view, mesh, field.Look, copy, caster);
        }
    }

    private void GatherClods(in View view, LayerMask layers, float blend)
    {
        var all = world.FindAll<ParticleSystem>();
        for (int i = 0; i < all.Count; i++)
        {
            var system = (ParticleSystem)all[i];
            if (system.Count == 0 || !IsSeen(system, layers) || system.FindMesh() is not { } mesh) continue;
            foreach (ref var particle in system.Particles)
            {
                var (position, size, color) = system.PlaceOf(particle, blend);
                var turn = Quaternion.CreateFromYawPitchRoll(particle.Turn, particle.Turn, 0);
                Add(view, mesh, Look.Toy, new Instance(new Pose(position, turn, new Vector3(size)), color with { A = 1 }), system.CastsShadow ? mesh : null);
            }
        }
    }

    private void Add(
        in View view, Mesh mesh, Look look, in Instance copy, Mesh? caster, int order = 0, bool isMirrored = false, bool isGhost = false)
    {
        var center = copy.ToWorld(mesh.Bounds.Center);
        float radius = mesh.Bounds.Size.Length() / 2 * copy.Scale;
        if (view.Shows(center, radius, out float distance)) seen.Add(mesh, look, copy, distance, order, isMirrored, isGhost);
        if (caster != null && shadows != null && shadows.Shows(center, radius)) casters.Add(caster, Look.Toy, copy, 0, isMirrored: isMirrored);
    }
}
