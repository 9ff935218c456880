using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Smoke and flames at the end of a pipe.</summary>
internal static class ExhaustTemplates
{
    public static void AddTo(World world, EffectData effects)
    {
        world.Templates.Add("ExhaustSmall", effects.ExhaustSmall);
        world.Templates.Add("ExhaustMedium", effects.ExhaustMedium);
        world.Templates.Add("ExhaustLarge", effects.ExhaustLarge);
        world.Templates.Add("ExhaustBurst", effects.ExhaustBurst);
        world.Templates.Add("ExhaustSmallBoost", effects.ExhaustSmallBoost);
        world.Templates.Add("ExhaustMediumBoost", effects.ExhaustMediumBoost);
        world.Templates.Add("ExhaustLargeBoost", effects.ExhaustLargeBoost);
        world.Templates.Add("ExhaustBurstBoost", effects.ExhaustBurstBoost);
    }

    public static void AddExhaust(SceneObject body, Vector3 place, VehicleArt art)
    {
        var templates = body.World.Templates;
        var pose = Pose.At(place) with { Rotation = Pose.Facing(art.ExhaustsBlow, Vector3.UnitY) };
        body.World.Create("ExhaustSmoke", static exhaust =>
        {
            exhaust.AddEffect(EffectData.Of(exhaust.World).ExhaustSmoke);
            exhaust.Add<ExhaustSmoke>();
        }, body, pose);
        body.World.Create("ExhaustFlame", exhaust =>
        {
            var flame = exhaust.Add<ExhaustFlameController>();
            flame.m_flames = FlamesOf(templates, "");
            flame.m_flamesBoost = FlamesOf(templates, "Boost");
            flame.m_reach = art.ExhaustsReach;
            flame.m_fFrequency = 2.6f;
            flame.m_randomiseFrequency = true;
            flame.m_vExhaustBurstLocalPosition = new Vector3(0, 0, 0.1f);
        }, body, pose);
    }

    private static ExhaustFlames FlamesOf(Templates templates, string kind) => new(
        templates.Find($"ExhaustSmall{kind}"), templates.Find($"ExhaustMedium{kind}"), templates.Find($"ExhaustLarge{kind}"),
        templates.Find($"ExhaustBurst{kind}"));
}
