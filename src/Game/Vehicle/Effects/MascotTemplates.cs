/*
 * Registers the template "MascotSupercharged": its builder dresses the object as the mascot, adds
 * a short trail and hangs the glitter below it as a child.
 */
using Engine;

namespace BobbleRally;

/// <summary>The mascot of a supercharged vehicle.</summary>
internal static class MascotTemplates
{
    public static void AddTo(World world) => world.Templates.Add("MascotSupercharged", mascot =>
    {
        MascotToy.Dress(mascot);
        var trail = mascot.Add<Trail>();
        trail.Life = 0.35f;
        trail.Width = 0.5f;
        trail.Color = Color.Rgb(0x5ad2ff, 0.6f);
        world.Create("Glitter", mascot).AddEffect(EffectData.Of(world).MascotGlitter);
    });
}
