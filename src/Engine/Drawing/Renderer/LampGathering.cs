using System.Numerics;
using static Engine.Gathering;

namespace Engine;

/// <summary>
/// The light of lamps and windows that stand in the country after dark: a glow around each, and a warm pool on what is before and below it.
/// A street has lamps of its own.
/// </summary>
internal sealed class LampGathering(World world)
{
    private const float k_dusk = 0.5f;              // the lamps' light from which on the land shows it
    private const float k_smallest = 0.006f;        // of half the picture: nobody sees less
    private const float k_wayBefore = 1.15f;        // of its radius: or walls and hills would cut it off

    private const int k_pools = 3;                  // the largest lights of a model have one
    private const float k_bulb = 0.35f;             // what isn't larger lights no ground

    private static readonly Color s_glow = Color.Rgb(0xff9830), s_pool = Color.Rgb(0xff8024);

    private Palette? m_palette;

    public void Gather(SoftMesh mesh, in View view, LayerMask layers, float blend)
    {
        var atmosphere = Atmosphere.Of(world);
        float strength = (atmosphere.Air.Lamps - k_dusk) / (1 - k_dusk);
        if (world.Quality < 2 || strength <= 0 || !atmosphere.HasLamplight || atmosphere.Lamps != null) return;
        m_palette ??= Palette.Of(world);
        foreach (ref readonly var sight in world.Own<Sights>().Of(world))
        {
            if (sight.Thing.HasOwnMesh || sight.Mesh is not { } model || !sight.MayShow(view) || !IsSeen(sight.Thing, layers)) continue;
            var lights = model.Lights ??= ModelLights.Of(model, m_palette);
            if (lights.Length == 0) continue;
            if (sight.Thing is PropField { Look.Through: 0 } field)             // rooms in the ground are small, and light enough
                foreach (ref readonly var copy in field.Copies) Add(mesh, view, lights, copy, strength);
            else if (sight.Thing is ModelView { Look.IsLand: true, IsCovered: false } thing)
                Add(mesh, view, lights, new Instance(thing.PoseAt(blend), Color.White), strength);
        }
    }

    private static void Add(SoftMesh mesh, in View view, ModelLight[] lights, in Instance copy, float strength)
    {
        const float Full = 0.9f, Largest = 2.4f, Smallest = 0.3f;
        for (int i = 0; i < lights.Length; i++)
        {
            var place = copy.ToWorld(lights[i].Place);
            var ahead = copy.ToWorld(lights[i].Place + lights[i].Ahead) - place;
            if (Vector3.Dot(ahead, view.Eye - place) < 0) continue;         // a window on the other side
            float size = Math.Clamp(lights[i].Size * copy.Scale, Smallest, Largest), share = strength * lights[i].Share * MathF.Min(size / Full, 1);
            AddGlow(mesh, view, place, size, share);
            if (i < k_pools && size > k_bulb) AddPool(mesh, view, place + ahead * (size / copy.Scale), copy.Position.Y, size, share);
        }
    }

    private static void AddGlow(SoftMesh mesh, in View view, Vector3 place, float size, float share)
    {
        const float Reach = 1.9f, Strength = 0.55f;
        AddSpot(mesh, view, place, new Vector2(size * Reach), s_glow with { A = Strength * share });
    }

    private static void AddPool(SoftMesh mesh, in View view, Vector3 place, float ground, float size, float share)
    {
        const float Reach = 3.6f, Flat = 0.45f, Below = 1.3f, Strength = 0.32f;
        place.Y -= Math.Clamp(place.Y - ground, 0, size * Below);
        AddSpot(mesh, view, place, new Vector2(size * Reach, size * Reach * Flat), s_pool with { A = Strength * share });
    }

    /// <summary>As large as it would be at its place, but nearer to the viewer.</summary>
    private static void AddSpot(SoftMesh mesh, in View view, Vector3 place, Vector2 half, Color color)
    {
        if (!view.Shows(place, half.X, out float distance) || half.X < k_smallest * distance * view.Slope.Y) return;
        float left = 1 - MathF.Min(half.X * k_wayBefore / distance, 0.5f);
        mesh.AddSpot(view.Eye + (place - view.Eye) * left, view.Right * half.X * left, view.Up * half.Y * left, color, 0, cover: 0);
    }
}
