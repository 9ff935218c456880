using Engine;

namespace BobbleRally;

/// <summary>What the ground of a world does under wheels.</summary>
internal static class GroundEffects
{
    private static readonly Curve s_puff = Curve.Straight((0, 0.24f), (0.25f, 0.5f), (1, 0.95f)), s_clod = Curve.Straight((0, 0.045f), (1, 0.04f));

    public static void AddTo(World world, string environment, GroundData ground)
    {
        world.Templates.Add($"{environment}WheelEffect", effect => BuildSlip(effect, ground, isFull: true));
        world.Templates.Add($"{environment}WheelEffectLow", effect => BuildSlip(effect, ground, isFull: false));
        world.Templates.Add($"{environment}Landing", effect => BuildLanding(effect, ground));
        world.Templates.Add($"{environment}Trail", effect => BuildTrail(effect, ground));
    }

    // The vehicle gives every system here the same size, 2 to 6, so their growth tells puffs from clods.
    private static void BuildSlip(SceneObject effect, GroundData ground, bool isFull)
    {
        var dust = AddDust(effect, ground, rate: isFull ? 26 : 10);
        dust.Growth = s_puff;
        dust.Lifetime = 0.8f;
        dust.Spread = 22;
        dust.IsEmitting = false;
        AddSkid(effect, ground);
        if (!isFull || ground.Clod == null) return;
        var clods = AddClods(effect, ground, rate: 14);
        (clods.Growth, clods.IsEmitting) = (s_clod, false);
    }

    private static void BuildLanding(SceneObject effect, GroundData ground)
    {
        var dust = AddDust(effect, ground, rate: 0);
        dust.Burst = 9;
        dust.PlaysWhenEnabled = false;
        dust.Spread = 80;
        dust.Lifetime = 0.75f;
        (dust.Width, dust.Drag) = (0.9f, 0.93f);
        if (ground.Clod == null) return;
        var clods = AddClods(effect, ground, rate: 0);
        clods.Burst = 5;
        clods.PlaysWhenEnabled = false;
        clods.Spread = 60;
        clods.StartSize = 0.13f;
    }

    private static void BuildTrail(SceneObject effect, GroundData ground)
    {
        var dust = AddDust(effect, ground, rate: 0);
        dust.Lifetime = 0.9f;
        dust.StartSpeed = 1.4f;
        dust.StartSize = 0.8f;
        dust.Weight = -0.03f;
    }

    private static ParticleSystem AddDust(SceneObject effect, GroundData ground, float rate)
    {
        var dust = effect.Add<ParticleSystem>();
        dust.Rate = rate;
        dust.Width = 0.4f;
        dust.Drag = 0.7f;
        dust.Weight = -0.02f;
        dust.Growth = Curve.Straight((0, 0.6f), (0.3f, 1.5f), (1, 2.4f));
        (dust.StartColor, dust.EndColor) = (ground.Dust with { A = 0.8f * ground.Dustiness }, ground.Dust with { A = 0 });
        return dust;
    }

    private static ParticleSystem AddClods(SceneObject effect, GroundData ground, float rate)
    {
        var clods = effect.World.Create("Clods", effect).Add<ParticleSystem>();
        clods.Model = $"models/{ground.Clod}";
        clods.Rate = rate;
        clods.Lifetime = 0.7f;
        clods.Weight = 1;
        clods.Spin = 400;
        (clods.Spread, clods.Width, clods.StartSpeed) = (28, 0.4f, 4.5f);
        clods.StartColor = clods.EndColor = ground.ClodColour;
        return clods;
    }

    private static void AddSkid(SceneObject effect, GroundData ground)
    {
        var mark = effect.Add<Trail>();
        mark.Life = 5;
        mark.Width = 0.42f;
        mark.Hardness = 0.6f;
        mark.IsEmitting = false;
        (mark.Across, mark.Color) = (System.Numerics.Vector3.UnitZ, Color.Rgb(0x2a1c14, ground.Skid));
    }
}
