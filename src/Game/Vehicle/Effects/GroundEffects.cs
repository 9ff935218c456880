using Engine;

namespace BobbleRally;

/// <summary>What the ground of a world does under wheels.</summary>
internal static class GroundEffects
{
    private static readonly Curve s_puff = Curve.Straight((0, 0.24f), (0.25f, 0.5f), (1, 0.95f)), s_clod = Curve.Straight((0, 0.045f), (1, 0.04f));

    private static readonly Color s_earth = Color.Rgb(0xa88460), s_stone = Color.Rgb(0x9c98a8);

    public static void AddTo(World world, string environment, GroundData ground)
    {
        world.Templates.Add($"{environment}WheelEffect", effect => BuildSlip(effect, ground, isFull: true));
        world.Templates.Add($"{environment}WheelEffectLow", effect => BuildSlip(effect, ground, isFull: false));
        world.Templates.Add($"{environment}Landing", effect => BuildLanding(effect, ground));
        world.Templates.Add($"{environment}Ring", effect => BuildRing(effect, ground));
        world.Templates.Add($"{environment}Stream", effect => BuildStream(effect, ground));
        world.Templates.Add($"{environment}Cloud", effect => BuildCloud(effect, ground));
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
        clods.Growth = s_clod;
        clods.IsEmitting = false;
    }

    private static void BuildLanding(SceneObject effect, GroundData ground)
    {
        var dust = AddDust(effect, ground, rate: 0);
        dust.Burst = 9;
        dust.PlaysWhenEnabled = false;
        dust.Spread = 80;
        dust.Lifetime = 0.75f;
        dust.Width = 0.9f;
        dust.Drag = 0.93f;
        if (ground.Clod == null) return;
        var clods = AddClods(effect, ground, rate: 0);
        clods.Burst = 5;
        clods.PlaysWhenEnabled = false;
        clods.Spread = 60;
        clods.StartSize = 0.13f;
    }

    /// <summary>All around a vehicle that comes down hard, along the ground.</summary>
    private static void BuildRing(SceneObject effect, GroundData ground)
    {
        var dust = AddDust(effect, ground, rate: 0);
        dust.Burst = LandingDust.k_fullRing;
        dust.PlaysWhenEnabled = false;
        dust.Hollow = 74;
        dust.Spread = 88;
        dust.Width = 2;
        dust.Lifetime = 0.6f;
        dust.Drag = 0.97f;
    }

    /// <summary>Behind wheels that come down along the ground: low, long and bright.</summary>
    private static void BuildStream(SceneObject effect, GroundData ground)
    {
        var dust = AddDust(effect, ground, rate: 70);
        dust.IsEmitting = false;
        dust.Spread = 5;
        dust.Width = 0.7f;
        dust.Lifetime = 0.5f;
        dust.StartSize = 0.3f;
        dust.Drag = 0.5f;
        var bright = Color.Blend(ground.Dust, Color.White, 0.85f);
        dust.StartColor = bright with { A = 0.7f };
        dust.EndColor = bright with { A = 0 };
        foreach (float side in (ReadOnlySpan<float>)[-0.75f, 0.75f]) AddBand(effect, bright, side);
    }

    // A little above the ground, or half of it would lie below.
    private static void AddBand(SceneObject effect, Color color, float side)
    {
        const float Above = 0.16f;
        var band = effect.World.Create("Band", effect).Add<Trail>();
        band.Owner.LocalPosition = new(-Above, side, 0);
        band.Life = 0.6f;
        band.Width = 0.42f;
        band.Hardness = 0.6f;
        band.IsEmitting = false;
        band.Color = color with { A = 1 };
    }

    /// <summary>Around a nose or a tail that comes down instead of the wheels: high, dark and slow to settle.</summary>
    private static void BuildCloud(SceneObject effect, GroundData ground)
    {
        var dust = AddDust(effect, ground, rate: 0);
        dust.Burst = 34;
        dust.PlaysWhenEnabled = false;
        dust.Spread = 85;
        dust.Width = 3.2f;
        dust.Lifetime = 1.3f;
        dust.Drag = 0.45f;
        var dark = ground.Dust * (ground.Clod == null ? s_stone : s_earth);
        dust.StartColor = dark with { A = 0.65f };
        dust.EndColor = dark with { A = 0 };
        if (ground.Clod == null) return;
        var clods = AddClods(effect, ground, rate: 0);
        clods.Burst = 12;
        clods.PlaysWhenEnabled = false;
        clods.Spread = 50;
        clods.StartSize = 0.2f;
        clods.StartSpeed = 7;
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
        dust.StartColor = ground.Dust with { A = 0.8f * ground.Dustiness };
        dust.EndColor = ground.Dust with { A = 0 };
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
        clods.Spread = 28;
        clods.Width = 0.4f;
        clods.StartSpeed = 4.5f;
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
        mark.Across = System.Numerics.Vector3.UnitZ;
        mark.Color = Color.Rgb(0x2a1c14, ground.Skid);
    }
}
