/*
 * Turns a booster's data into a pad that pushes vehicles. Read and MistakesIn take and check the
 * force, and Build makes the template: floor, model, push area and wheels, tied together by a
 * BoosterSection. SetUp gives an instance its section's force and Tune the scale of the player's
 * vehicle; BoosterSection multiplies the two.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A pad that throws vehicles forward.</summary>
internal sealed class BoosterKind() : SectionKind(LevelSection.LevelSectionType.Booster, "booster")
{
    private const float k_strongest = 200;

    // Wheels beside the lane: low and far enough out to leave a gap to the widest vehicle, a tank.
    private const float k_wheelDepth = 2.15f, k_wheelHeight = 0.42f, k_wheelSize = 0.8f;

    public override void Read(SectionData data, LevelSection section) => section.m_boostForce = data.Force;

    public override IEnumerable<string> MistakesIn(LevelSection section, Track track)
    {
        // Written as "not within the range", this also catches NaN, for which every comparison is
        // false.
        if (section.m_boostForce is not (> 0 and <= k_strongest)) yield return $"a booster's \"force\" is above 0, and {k_strongest} at most.";
    }

    public override void AddTemplates(TrackTheme theme) => theme.Add(Suffix, booster => Build(booster, theme));

    public override void Tune(Track track, Truck player, Truck? ghost)
    {
        // A scale of 1 with a buff of 0.5 and a cap of 1.3 gives 1.3.
        float scale = MathF.Min(player.BoosterForceScale + player.SuperchargedBuff, player.BoosterForceScaleSupercharged);
        foreach (var booster in track.FindAssets<BoosterSection>()) booster.BoostForceScale = scale;
    }

    protected override void SetUp(SceneObject instance, LevelSection section) => instance.Require<BoosterSection>().BoostForce = section.m_boostForce;

    private static void Build(SceneObject booster, TrackTheme theme)
    {
        theme.AddGround(booster, from: 0, length: 10);
        booster.AddFloor(Vector2.Zero, new(10, 0));
        theme.AddModel(booster, "booster");
        // It has to exist before the push area is made, as the callback below stores its force in
        // it.
        var section = booster.Add<BoosterSection>();
        theme.World.Create("Push", push =>
        {
            var area = push.Add<BoxCollider>();
            area.Size = new Vector2(1, 3);
            area.IsTrigger = true;
            section.m_areaEffector = push.Add<DirectionalForce>();
            var layers = theme.World.Physics.Layers;
            // Only what is on the near layers of the player and the opponent is pushed.
            section.m_areaEffector.Layers = layers[CollisionLayers.Near(CollisionLayers.k_player)] | layers[CollisionLayers.Near(CollisionLayers.k_opponent)];
        }, booster, Pose.At(5, 1.5f));
        // The two wheels of a lane have to be neighbours here: BoosterSection turns even and odd
        // indices in opposite directions.
        float[] depths = [-Course.k_lane - k_wheelDepth, -Course.k_lane + k_wheelDepth, Course.k_lane - k_wheelDepth, Course.k_lane + k_wheelDepth];
        section.m_wheels = [.. depths.Select(depth =>
            theme.AddModel(booster, "boosterwheel", Pose.At(5, k_wheelHeight, depth) with { Scale = new Vector3(k_wheelSize) }).Owner)];
    }
}
