/*
 * Registers the template "Splash" as three bursts: the crown on the object itself, drops and foam
 * on children of it. Both water parts go through AddWater, and all three through Set, which makes
 * them single bursts; the foam then gets its own shape and colours.
 */
using Engine;

namespace BobbleRally;

/// <summary>How a river takes a vehicle: a crown of water, drops that fall back, and foam that spreads where it went under.</summary>
internal static class SplashTemplates
{
    /// <summary>
    /// Pairs of a share of the life and a factor, joined by straight lines. Water swells from 0.6
    /// to 1 and shrinks to 0.1, while foam ends at 2.2 times its size, as its colour fades to
    /// nothing.
    /// </summary>
    private static readonly Curve s_drop = Curve.Straight((0, 0.6f), (0.3f, 1), (1, 0.1f)), s_foam = Curve.Straight((0, 0.4f), (0.2f, 1.1f), (1, 2.2f));

    public static void AddTo(World world) => world.Templates.Add("Splash", splash =>
    {
        AddWater(splash, count: 26, size: 0.75f, speed: 11, spread: 22, life: 1.3f);
        AddWater(Below(splash, "Drops"), count: 34, size: 0.3f, speed: 13, spread: 42, life: 1.5f);
        var foam = Set(Below(splash, "Foam").Add<ParticleSystem>(), count: 18, size: 1.3f, speed: 4, life: 2.2f);
        foam.Spread = 88;
        foam.Width = 3;
        foam.Drag = 0.8f;
        foam.Growth = s_foam;
        foam.StartColor = Color.Rgb(0xffffff, 0.85f);
        foam.EndColor = Color.Rgb(0xd8f2ff, 0);
    });

    private static void AddWater(SceneObject part, int count, float size, float speed, float spread, float life)
    {
        var water = Set(part.Add<ParticleSystem>(), count, size, speed, life);
        water.Model = "models/puff";
        water.CastsShadow = false;
        water.Growth = s_drop;
        water.Weight = 1;
        water.Spread = spread;
        water.Width = 2.4f;
        water.StartColor = Color.Rgb(0xffffff);
        water.EndColor = Color.Rgb(0xbfe6fa);
    }

    private static ParticleSystem Set(ParticleSystem burst, int count, float size, float speed, float life)
    {
        // Nothing flows by itself: with a rate of 0 the particles come only as one burst, and not
        // merely because the object is switched on.
        burst.PlaysWhenEnabled = false;
        burst.Rate = 0;
        burst.Burst = count;
        burst.StartSize = size;
        burst.StartSpeed = speed;
        burst.Lifetime = life;
        return burst;
    }

    private static SceneObject Below(SceneObject splash, string name) => splash.World.Create(name, splash);
}
