using Engine;

namespace BobbleRally;

/// <summary>
/// What vehicles throw up, breathe out and leave behind, as templates: looks alone. When and how strongly is said by the state of the
/// vehicle.
/// </summary>
internal static class VehicleEffects
{
    public static void AddTo(World world)
    {
        var effects = EffectData.Of(world);
        world.Templates.Add("HitSparks", effects.HitSparks);
        world.Templates.Add("Splash", effects.Splash);
        world.Templates.Add("MascotFlash", effects.MascotFlash);
        world.Templates.Add("MascotFlashSupercharged", effects.MascotFlashSupercharged);
        ExplosionTemplates.AddTo(world);
        ExhaustTemplates.AddTo(world, effects);
        MascotTemplates.AddTo(world);
        foreach (string name in EnvironmentData.AllNames(world))
            if (EnvironmentData.Find(world, name) is { } data) new GroundEffects(world, effects, data).AddTo(name);
    }
}
