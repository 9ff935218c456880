/*
 * Assembles three props, each from a body stored as the prop's m_master, its looks, and a trigger
 * that vehicles set off. The spring mine and the birds put the trigger area on the prop itself and
 * add components there that respond to it. The piggy bank has its trigger on the body that also
 * carries the PiggyBank component.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Surprises on the track: a plate that springs up, birds that fly off, and a piggy bank.</summary>
internal static class Surprises
{
    private const float k_plateLength = 3.4f, k_plateThickness = 0.12f, k_plateMass = 0.5f;
    private const float k_leap = 1.2f, k_swings = 2.5f, k_damping = 0.1f;

    // The lights flash for a moment before the plate springs. The vehicle moves on meanwhile, so the trigger lies a little before the middle.
    private const float k_flash = 0.1f, k_armed = 0.2f;

    public static void BuildSpringMine(SceneObject prop)
    {
        var ground = prop.Add<Body>();
        ground.Motion = BodyMotion.Static;
        var plate = prop.Require<PropObject>().m_master = PropTemplates.AddBody(prop, "Plate", k_plateMass);
        var top = plate.Owner.Add<BoxCollider>();
        top.Size = new Vector2(k_plateLength, k_plateThickness);
        top.Offset = new Vector2(0, k_plateThickness / 2);
        top.Friction = TrackFloor.k_friction;
        var slider = prop.Add<SliderJoint>();
        slider.Connected = plate;
        slider.Angle = 90;
        slider.Limits = (0, k_leap);
        // The spring pulls the plate's origin to a point k_leap above the ground body, which is
        // also the slider's upper limit. The two have to change together, or the plate stops short
        // of the limit or is pressed against it.
        var spring = plate.Owner.Add<SpringJoint>();
        spring.Connected = ground;
        spring.Anchor = Vector2.Zero;
        spring.ConnectedAnchor = new Vector2(0, k_leap);
        spring.Distance = 0;
        spring.Frequency = k_swings;
        spring.DampingRatio = k_damping;
        WorldLook.AddTo(plate.Owner, "mine");
        WorldLook.AddTo(prop, "minebed");
        // Bed and coil belong to the prop and stay in place while the plate rises. The coil is
        // given the plate as its moving end.
        WorldLook.AddTo(prop, "minecoil").Add<Coil>().m_top = plate.Owner;
        AddArea(prop, new Vector2(0.4f, 2), new Vector2(k_armed, 1));
        PropTemplates.AddSoundOfVehicles(prop, "spring", pause: 2);
        var mine = prop.Add<SpringMineController>();
        mine.m_deployDelay = k_flash;
        mine.m_resetDelay = 1;
        // One light beyond each end of the plate: 3.4 / 2 + 0.1 puts them at x = -1.8 and 1.8.
        mine.m_flashingLights =
            [.. new[] { -1, 1 }.Select(side => PropEffects.AddWarningLight(prop, new Vector3(side * (k_plateLength / 2 + 0.1f), 0.2f, -1.5f)))];
    }

    public static void BuildBirds(SceneObject prop)
    {
        var birds = prop.Require<PropObject>();
        birds.m_static = true;
        birds.m_master = PropTemplates.AddBody(prop, "Nest", mass: 1);
        // Reaches from x = -9.5 to -8.5 and from y = -2 to 10, so a vehicle from the left sets off
        // the birds well before it gets to them.
        AddArea(prop, new Vector2(1, 12), new Vector2(-9, 4));
        PropTemplates.AddSoundOfVehicles(prop, "birds", pause: 5);
        var flock = WorldLook.AddParticles(prop, "bird", EffectData.Of(prop.World).Birds);
        flock.Owner.LocalRotation = Pose.Facing(new Vector3(0.8f, 1, 0.2f), Vector3.UnitZ);
        // No call here starts the particles, so they have to play as soon as the trigger enables
        // their object.
        flock.Data.PlaysAtOnce = true;
        prop.Add<EnableOnTrigger>().m_objectsToEnable = [flock.Owner];
    }

    /// <summary>A piggy bank, which doesn't slow vehicles down. If it is laid in the air, it hangs there from a thread.</summary>
    public static void BuildPiggyBank(SceneObject prop)
    {
        const float Radius = 0.85f, Thread = 20;
        var whole = prop.Require<PropObject>();
        whole.m_static = true;
        whole.m_master = PropTemplates.AddBody(prop, "Bank", mass: 1);
        // The height is 0.85 + 20 - 0.2 = 20.65. A thread reaching 20 down from there ends at
        // 0.65, which is 0.2 inside the bank, so no gap shows.
        whole.m_thread = WorldLook.AddTo(prop, "liftrope", Pose.At(0, Radius + Thread - 0.2f) with { Scale = new Vector3(1, Thread, 1) });
        var reach = whole.m_master.Owner.Add<CircleCollider>();
        reach.Radius = Radius;
        reach.IsTrigger = true;
        // Track.LoadProp finds the bank through m_bank and fills it with the coins locked to this
        // prop.
        var bank = whole.m_bank = whole.m_master.Owner.Add<PiggyBank>();
        bank.m_look = WorldLook.AddTo(whole.m_master.Owner, "piggy");
        bank.m_audio = whole.m_master.Owner.AddNearSound("piggy-bank");
        bank.m_shards = PropEffects.AddShards(whole.m_master.Owner);
    }

    /// <summary>
    /// The offset is that of the area's centre from the prop's origin.
    /// </summary>
    private static void AddArea(SceneObject prop, Vector2 size, Vector2 offset)
    {
        var area = prop.Add<BoxCollider>();
        area.Size = size;
        area.Offset = offset;
        area.IsTrigger = true;
    }
}
