using Engine;

namespace BobbleRally;

/// <summary>The mascot of a supercharged vehicle, and the burning fuse that warns of the end of either.</summary>
internal static class MascotTemplates
{
    public static void AddTo(World world)
    {
        world.Templates.Add("MascotFlash", flash => BuildFlash(flash, 0xff5a2a));
        world.Templates.Add("MascotFlashSupercharged", flash => BuildFlash(flash, 0x3c8cff));
        world.Templates.Add("MascotSupercharged", BuildSupercharged);
    }

    private static void BuildFlash(SceneObject flash, uint color)
    {
        flash.LocalPosition = new(0, 0.5f, 0);
        var sparks = flash.Add<ParticleSystem>();
        sparks.PlaysWhenEnabled = false;
        sparks.Rate = 70;
        sparks.Lifetime = 0.35f;
        sparks.Spread = 180;
        sparks.IsCarried = true;
        sparks.Width = 0.5f;
        sparks.StartSize = 0.5f;
        sparks.StartSpeed = 3.6f;
        sparks.Hardness = 0.9f;
        sparks.StartColor = Color.Rgb(0xffe14a);
        sparks.EndColor = Color.Rgb(color, 0.8f);
    }

    private static void BuildSupercharged(SceneObject mascot)
    {
        MascotToy.Dress(mascot);
        var trail = mascot.Add<Trail>();
        trail.Life = 0.35f;
        trail.Width = 0.5f;
        trail.Color = Color.Rgb(0x5ad2ff, 0.6f);
        var glitter = mascot.World.Create("Glitter", mascot).Add<ParticleSystem>();
        glitter.Owner.LocalPosition = new(0, 0.6f, 0);
        glitter.Rate = 9;
        glitter.Lifetime = 0.6f;
        glitter.Spread = 180;
        glitter.Width = 0.7f;
        glitter.StartSpeed = 0.5f;
        glitter.StartSize = 0.12f;
        glitter.Hardness = 0.6f;
        glitter.StartColor = Color.Rgb(0xf2fbff);
        glitter.EndColor = Color.Rgb(0x3cb4ff, 0);
    }
}
