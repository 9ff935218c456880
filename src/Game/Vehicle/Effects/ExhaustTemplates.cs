using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Smoke and flames at the end of a pipe.</summary>
internal static class ExhaustTemplates
{
    private static readonly Vector3 s_backwards = new(-1, 0.12f, 0);
    private static readonly Curve s_flame = Curve.Straight((0, 0.7f), (0.25f, 1), (1, 0.15f)), s_smoke = Curve.Straight((0, 0.5f), (1, 2.2f));

    public static void AddTo(World world)
    {
        AddFlames(world, "", core: 0xfff3b0, edge: 0xff6a14);
        AddFlames(world, "Boost", core: 0xf2fbff, edge: 0x3c8cff);
    }

    public static void AddExhaust(SceneObject body, Vector3 place)
    {
        var templates = body.World.Templates;
        var pose = Pose.At(place) with { Rotation = Pose.Facing(s_backwards, Vector3.UnitY) };
        body.World.Create("ExhaustSmoke", AddSmoke, body, pose);
        body.World.Create("ExhaustFlame", exhaust =>
        {
            var flame = exhaust.Add<ExhaustFlameController>();
            flame.m_flames = FlamesOf(templates, "");
            flame.m_flamesBoost = FlamesOf(templates, "Boost");
            flame.m_fFrequency = 2.6f;
            flame.m_randomiseFrequency = true;
            flame.m_vExhaustBurstLocalPosition = new Vector3(0, 0, 0.1f);
        }, body, pose);
    }

    /// <summary>The steady blue flame of a supercharged vehicle.</summary>
    public static void BuildJet(SceneObject flame)
    {
        BuildFlame(flame, core: 0xf2fbff, edge: 0x3c8cff, size: 0.42f, speed: 5.2f);
        foreach (var tongue in flame.FindAllBelow<ParticleSystem>(withInactive: true)) tongue.PlaysInPause = true;
    }

    private static ExhaustFlames FlamesOf(Templates templates, string kind) => new(
        templates.Find($"ExhaustSmall{kind}"), templates.Find($"ExhaustMedium{kind}"), templates.Find($"ExhaustLarge{kind}"),
        templates.Find($"ExhaustBurst{kind}"));

    private static void AddFlames(World world, string kind, uint core, uint edge)
    {
        world.Templates.Add($"ExhaustSmall{kind}", flame => BuildFlame(flame, core, edge, size: 0.2f, speed: 2.4f));
        world.Templates.Add($"ExhaustMedium{kind}", flame => BuildFlame(flame, core, edge, size: 0.28f, speed: 3.8f));
        world.Templates.Add($"ExhaustLarge{kind}", flame => BuildFlame(flame, core, edge, size: 0.36f, speed: 5.4f));
        world.Templates.Add($"ExhaustBurst{kind}", burst => BuildBurst(burst, edge));
    }

    // An orange sheath around a light core.
    private static void BuildFlame(SceneObject flame, uint core, uint edge, float size, float speed)
    {
        AddTongue(flame, edge, 0.9f, size, speed);
        AddTongue(flame.World.Create("Core", flame), core, 1, size * 0.6f, speed * 0.7f).SortingBias = -1;
    }

    private static ParticleSystem AddTongue(SceneObject part, uint color, float cover, float size, float speed)
    {
        var tongue = part.Add<ParticleSystem>();
        tongue.IsCarried = true;
        tongue.Rate = 60;
        tongue.Lifetime = 0.16f;
        tongue.Spread = 5;
        tongue.StartSize = size;
        tongue.StartSpeed = speed;
        tongue.Growth = s_flame;
        tongue.Hardness = 0.45f;
        tongue.StartColor = Color.Rgb(color, cover);
        tongue.EndColor = Color.Rgb(color, 0.25f);
        return tongue;
    }

    private static void BuildBurst(SceneObject burst, uint color)
    {
        var puff = burst.Add<ParticleSystem>();
        puff.IsCarried = true;
        puff.PlaysWhenEnabled = false;
        puff.Rate = 0;
        puff.Burst = 7;
        puff.Lifetime = 0.22f;
        puff.Spread = 22;
        puff.StartSize = 0.34f;
        puff.StartSpeed = 3;
        puff.Growth = s_flame;
        puff.Hardness = 0.3f;
        puff.StartColor = Color.Rgb(0xfff0b4);
        puff.EndColor = Color.Rgb(color, 0.1f);
    }

    private static void AddSmoke(SceneObject exhaust)
    {
        var smoke = exhaust.Add<ParticleSystem>();
        smoke.Lifetime = 0.8f;
        smoke.Spread = 14;
        smoke.Drag = 0.85f;
        smoke.Weight = -0.06f;
        smoke.Growth = s_smoke;
        smoke.StartColor = Color.Rgb(0x9a98a6, 0.42f);
        smoke.EndColor = Color.Rgb(0xd4d4de, 0);
        smoke.Hardness = 0.1f;
        exhaust.Add<ExhaustSmoke>();
    }
}
