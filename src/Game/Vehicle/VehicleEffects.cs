/*
 * Registers builders for a vehicle's explosion and for the dust of its wheels. AddTo gives
 * World.Templates a name and a callback for each effect, and the callback fills the scene object
 * it receives with components. Dust has a dense and a thin kind for each environment, both from
 * one builder that is told only colour and rate.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>What vehicles throw up, and how they end.</summary>
internal static class VehicleEffects
{
    private const float k_blastRadius = 6, k_blastForce = 550;

    public static void AddTo(World world)
    {
        world.Templates.Add("ExplosionDeath", BuildExplosion);
        AddWheelEffect(world, "City", Color.Rgb(0xd8dce4));
        AddWheelEffect(world, "Canyon", Color.Rgb(0xd98a50));
        AddWheelEffect(world, "Forest", Color.Rgb(0x8a5636));
    }

    private static void BuildExplosion(SceneObject explosion)
    {
        var area = explosion.Add<CircleCollider>();
        (area.Radius, area.IsTrigger) = (k_blastRadius, true);
        var blast = explosion.Add<RadialForce>();
        (blast.Force, blast.Centre) = (k_blastForce, new Vector2(1, -3.5f));       // from below: everything flies up
        explosion.Add<ExplosionController>();
        // With a rate of 0 all its particles come from the one burst of 40. Being enabled doesn't
        // set it off; it has to be started.
        var fire = explosion.Add<ParticleSystem>();
        (fire.PlaysWhenEnabled, fire.Rate, fire.Burst, fire.Spread) = (false, 0, 40, 180);
        (fire.StartSpeed, fire.StartSize, fire.Lifetime) = (5, 1.2f, 0.8f);
        (fire.StartColor, fire.EndColor) = (Color.Rgb(0xffc23a), Color.Rgb(0x5a4a48, alpha: 0));
    }

    /// <summary>
    /// The names are put together here: "City" gives "CityWheelEffect" and "CityWheelEffectLow".
    /// Whoever looks them up must spell them the same way.
    /// </summary>
    private static void AddWheelEffect(World world, string environment, Color color)
    {
        world.Templates.Add($"{environment}WheelEffect", effect => BuildDust(effect, color, rate: 40));
        world.Templates.Add($"{environment}WheelEffectLow", effect => BuildDust(effect, color, rate: 12));
    }

    private static void BuildDust(SceneObject effect, Color color, float rate)
    {
        // Dust begins switched off, so its user must turn emission on. It ends in its own colour
        // with alpha 0, and so fades without changing hue.
        var dust = effect.Add<ParticleSystem>();
        (dust.Rate, dust.Spread, dust.Weight, dust.Lifetime, dust.IsEmitting) = (rate, 25, 0.5f, 0.7f, false);
        (dust.StartColor, dust.EndColor) = (color, color with { A = 0 });
    }
}
