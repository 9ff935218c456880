using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>What the ground of a world does under wheels.</summary>
internal sealed class GroundEffects(EffectData effects, GroundData ground)
{
    private static readonly Color s_earth = Color.Rgb(0xa88460), s_stone = Color.Rgb(0x9c98a8);

    public void AddTo(World world, string environment)
    {
        world.Templates.Add($"{environment}WheelEffect", effect => BuildSlip(effect, isFull: true));
        world.Templates.Add($"{environment}WheelEffectLow", effect => BuildSlip(effect, isFull: false));
        world.Templates.Add($"{environment}Landing", effect => BuildLanding(effect));
        world.Templates.Add($"{environment}Ring", effect => AddDust(effect, effects.GroundRing));
        world.Templates.Add($"{environment}Stream", effect => BuildStream(effect));
        world.Templates.Add($"{environment}Cloud", effect => BuildCloud(effect));
        world.Templates.Add($"{environment}Trail", effect => AddDust(effect, effects.GroundTrail));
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

    /// <summary>Behind wheels that come down along the ground: low, long and bright.</summary>
    private void BuildStream(SceneObject effect)
    {
        var bright = Color.Blend(ground.Dust, Color.White, 0.85f);
        var dust = effect.AddEffect(effects.GroundStream);
        dust.IsEmitting = false;
        Paint(dust, bright, 0.7f);
        foreach (float side in (ReadOnlySpan<float>)[-0.75f, 0.75f]) AddBand(effect, bright, side);
    }

    /// <summary>Around a nose or a tail that comes down instead of the wheels: high, dark and slow to settle.</summary>
    private void BuildCloud(SceneObject effect)
    {
        Paint(effect.AddEffect(effects.GroundCloud), ground.Dust * (ground.Clod == null ? s_stone : s_earth), 0.65f);
        AddClods(effect, effects.GroundCloudClods);
    }

    private ParticleSystem AddDust(SceneObject effect, ParticleData[] particles)
    {
        var dust = effect.AddEffect(particles);
        Paint(dust, ground.Dust, 0.6f * ground.Dustiness);
        return dust;
    }

    private static void Paint(ParticleSystem dust, Color color, float cover)
    {
        dust.StartColor = color with { A = cover };
        dust.EndColor = color with { A = 0 };
    }

    private ParticleSystem? AddClods(SceneObject effect, ParticleData[] particles)
    {
        if (ground.Clod == null) return null;
        var clods = effect.World.Create("Clods", effect).AddEffect(particles);
        clods.Model = $"models/{ground.Clod}";
        clods.StartColor = clods.EndColor = ground.ClodColour;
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
        band.Color = color with { A = 0.55f };
    }

    private void AddSkid(SceneObject effect)
    {
        var mark = effect.Add<Trail>();
        mark.Life = 5;
        mark.Width = 0.42f;
        mark.Hardness = 0.6f;
        mark.IsEmitting = false;
        mark.Across = Vector3.UnitZ;
        mark.Color = Color.Rgb(0x2a1c14, ground.Skid);
    }
}
