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
        GroundEffects.AddTo(world, "City", new GroundEffects.Surface(0xe2e2ee, 0.3f, Clod: null, Skid: 0.5f));
        GroundEffects.AddTo(world, "Canyon", new GroundEffects.Surface(0xffe6be, 1, Clod: "redrock", Skid: 0.2f));
        GroundEffects.AddTo(world, "Forest", new GroundEffects.Surface(0xfaecd4, 0.8f, Clod: "stone", Skid: 0.28f));
    }
}
