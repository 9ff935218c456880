using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>What the ground of a world does under wheels.</summary>
internal sealed class GroundEffects(World world, EffectData effects, EnvironmentData environment)
{
    private static readonly Color s_earth = Color.Rgb(0xa88460), s_stone = Color.Rgb(0x9c98a8);

    /// <summary>That of the stage; where there is none, as the world usually is.</summary>
    private RoadDirt Dirt => world.Find<Scenery>()?.Dirt ?? RoadDirt.Of(environment.Ground, environment.Air);

    public void AddTo(string name)
    {
        world.Templates.Add($"{name}WheelEffect", effect => BuildSlip(effect, isFull: true));
        world.Templates.Add($"{name}WheelEffectLow", effect => BuildSlip(effect, isFull: false));
        world.Templates.Add($"{name}Landing", effect => BuildLanding(effect));
        world.Templates.Add($"{name}Stream", effect => BuildStream(effect));
        world.Templates.Add($"{name}Cloud", effect => BuildCloud(effect));
        world.Templates.Add($"{name}Trail", effect => BuildTrail(effect));
    }

    // The vehicle gives every system here the same size, 2 to 6, so their growth tells puffs from clods.
    private void BuildSlip(SceneObject effect, bool isFull)
    {
        AddDust(effect, isFull ? effects.GroundSlip : effects.GroundSlipLow).IsEmitting = false;
        AddSkid(effect);
        if (isFull) AddClods(effect, effects.GroundSlipClods)?.IsEmitting = false;
    }

    private void BuildLanding(SceneObject effect)
    {
        AddDust(effect, effects.GroundLanding);
        AddClods(effect, effects.GroundLandingClods);
    }

    /// <summary>Behind the wheels of a fast vehicle: thick puffs, or a low thin veil on clean roads.</summary>
    private void BuildTrail(SceneObject effect)
    {
        if (Dirt.Weather != Weather.Dry)
        {
            BuildWetTrail(effect, Dirt.Weather == Weather.Rain ? effects.GroundSpray : effects.GroundPowder);
            return;
        }
        var dust = effect.AddEffect(effects.GroundTrail);
        dust.StartColor = Dirt.Dust with { A = float.Lerp(0.4f, 1, Dirt.Thickness) };
        dust.EndColor = Dirt.Dust with { A = 0.4f * Dirt.Thickness };
        dust.Data.Size *= float.Lerp(0.5f, 1, Dirt.Thickness);
        dust.Data.Hardness *= Dirt.Thickness;
        AddClods(effect, effects.GroundTrailClods);
    }

    /// <summary>Water and snow are lighter than dust, and more of them flies: the weather brings their colour, each kind how much it covers.</summary>
    private void BuildWetTrail(SceneObject effect, ParticleData[] kinds)
    {
        effect.AddEffect(kinds);
        foreach (var kind in effect.FindAllBelow<ParticleSystem>())
        {
            kind.StartColor = Dirt.Dust with { A = kind.StartColor.A };
            kind.EndColor = Dirt.Dust with { A = kind.EndColor.A };
        }
    }

    /// <summary>Behind wheels that come down along the ground: low, long and bright.</summary>
    private void BuildStream(SceneObject effect)
    {
        var bright = Color.Blend(Dirt.Dust, Color.White, 0.1f);
        var dust = effect.AddEffect(effects.GroundStream);
        dust.IsEmitting = false;
        Paint(dust, bright, 0.5f);
        foreach (float side in (ReadOnlySpan<float>)[-0.75f, 0.75f]) AddBand(effect, bright, side);
    }

    /// <summary>Around a nose or a tail that comes down instead of the wheels: high, dark and slow to settle.</summary>
    private void BuildCloud(SceneObject effect)
    {
        Paint(effect.AddEffect(effects.GroundCloud), Dirt.Dust * (Dirt.Clod == null ? s_stone : s_earth), 0.65f);
        AddClods(effect, effects.GroundCloudClods);
    }

    private ParticleSystem AddDust(SceneObject effect, ParticleData[] particles)
    {
        var dust = effect.AddEffect(particles);
        Paint(dust, Dirt.Dust, float.Lerp(0.5f, 0.9f, Dirt.Thickness));
        return dust;
    }

    private static void Paint(ParticleSystem dust, Color color, float cover)
    {
        dust.StartColor = color with { A = cover };
        dust.EndColor = color with { A = cover / 3 };
    }

    private ParticleSystem? AddClods(SceneObject effect, ParticleData[] particles)
    {
        if (Dirt.Clod == null) return null;
        var clods = effect.World.Create("Clods", effect).AddEffect(particles);
        clods.Data.Model = $"models/{Dirt.Clod}";
        clods.StartColor = clods.EndColor = Dirt.ClodColour;
        return clods;
    }

    // A little above the ground, or half of it would lie below.
    private static void AddBand(SceneObject effect, Color color, float side)
    {
        const float Above = 0.16f;
        var band = effect.World.Create("Band", effect).Add<Trail>();
        band.IsTapered = true;
        band.Owner.LocalPosition = new(-Above, side, 0);
        band.Life = 0.6f;
        band.Width = 0.42f;
        band.Hardness = 0;
        band.IsEmitting = false;
        band.Color = color with { A = 0.4f };
    }

    private void AddSkid(SceneObject effect)
    {
        var mark = effect.World.Create("Skid", effect).Add<Trail>();
        mark.Life = 5;
        mark.Width = 0.42f;
        mark.Hardness = 0.6f;
        mark.IsEmitting = false;
        mark.Across = Vector3.UnitZ;
        mark.Color = Color.Rgb(0x2a1c14, environment.Ground.Skid);
    }
}
