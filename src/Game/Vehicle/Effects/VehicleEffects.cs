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
        ExplosionTemplates.AddTo(world);
        ExhaustTemplates.AddTo(world);
        MascotTemplates.AddTo(world);
        SplashTemplates.AddTo(world);
        foreach (string name in EnvironmentData.AllNames(world))
            if (EnvironmentData.Find(world, name) is { } data) GroundEffects.AddTo(world, name, data.Ground);
    }
}
