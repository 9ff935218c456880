using System.Numerics;
using Engine;
using static BobbleRally.LevelSection.Prop;

namespace BobbleRally;

/// <summary>Templates for all props: "PropBall" and so on. Props that vehicles push along are light and slippery, or they would climb the bonnet.</summary>
internal static class PropTemplates
{
    private const float k_kickerLength = 2.6f, k_kickerHeight = 1;
    private const float k_logVolume = 0.4f;         // soft, as several logs usually roll together

    private static readonly PropObject.TruckModifiers[] s_modifiers =
        [new("Tank", BlastForceScale: 0.8f), new("APC", BlastForceScale: 0.8f), new("BigRig", BlastForceScale: 0.8f)];

    public static void AddTo(World world)
    {
        Add(world, PropType.Ball, prop => BuildRound(prop, "ball", "ball-bounce", new(Radius: 2, Mass: 0.07f, Friction: 0.02f, Bounce: 0.4f)));
        Add(world, PropType.Tyre, prop => BuildRound(prop, "tyre", "tyre-bounce", new(Radius: 0.7f, Mass: 0.15f, Friction: 0.02f, Bounce: 0.7f)));
        Add(world, PropType.Log, prop => BuildLog(prop, "log", new(Radius: 0.25f, Mass: 0.4f, Friction: 0.2f)));
        Add(world, PropType.LogB, prop => BuildLog(prop, "logb", new(Radius: 0.35f, Mass: 0.4f, Friction: 0.2f)));
        Add(world, PropType.Boulder, BuildBoulder);
        Add(world, PropType.ExplosiveIncendiary, prop => BuildBomb(prop, "bombfire", PropEffects.k_fire, "bomb-fire").m_explosionKillsPlayer = true);
        Add(world, PropType.ExplosiveShockwave, prop => BuildBomb(prop, "bombwave", PropEffects.k_shock, "bomb-shock"));
        Add(world, PropType.Fan, BuildFan);
        Add(world, PropType.Kicker, BuildKicker);
        Add(world, PropType.Platform, prop => Raft.Build(prop, "platform", 15));
        Add(world, PropType.PlatformB, prop => Raft.Build(prop, "platformb", 10));
        Add(world, PropType.PlatformC, prop => Raft.Build(prop, "platformc", 5));
        Add(world, PropType.Trailer, prop => Trailer.Build(prop, "trailer", hasFarGate: false));
        Add(world, PropType.TrailerB, prop => Trailer.Build(prop, "trailerb", hasFarGate: true));
        Add(world, PropType.SpringMine, Surprises.BuildSpringMine);
        Add(world, PropType.Birds, Surprises.BuildBirds);
        Add(world, PropType.PiggyBank, Surprises.BuildPiggyBank);
        Add(world, PropType.PowderKeg, PowderKeg.Build);
    }

    /// <summary>Adds the moving part of a prop as an object of its own. The prop's object stays where it was laid.</summary>
    public static Body AddBody(SceneObject prop, string name, float mass, Pose? place = null)
    {
        var body = prop.World.Create(name, part => part.Layer = prop.Layer, prop, place).Add<Body>();
        body.Mass = mass;
        return body;
    }

    private static void Add(World world, PropType type, Action<SceneObject> build) => world.Templates.Add($"Prop{type}", prop =>
    {
        prop.Layer = CollisionLayers.Only(CollisionLayers.k_player);
        prop.Add<PropObject>().m_truckModifiers = s_modifiers;
        build(prop);
    });

    private static Body AddRoundBody(SceneObject prop, Stuff stuff)
    {
        var body = prop.Require<PropObject>().m_master = AddBody(prop, "Body", stuff.Mass);
        var round = body.Owner.Add<CircleCollider>();
        round.Radius = stuff.Radius;
        round.Friction = stuff.Friction;
        round.Bounciness = stuff.Bounce;
        return body;
    }

    private static void BuildRound(SceneObject prop, string model, string sound, Stuff stuff)
    {
        var thing = AddRoundBody(prop, stuff).Owner;
        var turn = WorldLook.AddTo(thing, model).Add<RandomStartRotation>();
        turn.m_randomiseX = false;
        turn.m_randomiseY = false;
        AddImpact(thing, sound);
        thing.Add<KnockedAside>();
    }

    private static void BuildLog(SceneObject prop, string model, Stuff stuff)
    {
        BuildRound(prop, model, "log-knock", stuff);
        var log = prop.Require<PropObject>().m_master!.Owner;
        var rolling = log.Add<BoulderAudio>().m_rollingLoopAudio = log.AddNearSound("log-roll");
        rolling.Volume = k_logVolume;
    }

    private static void AddImpact(SceneObject thing, string sound)
    {
        var clip = thing.AddNearSound(sound).Clip;
        var audio = thing.Add<ImpactAudio>();
        audio.m_clip = clip;
        audio.m_threshold = 1.5f;
        audio.m_volumeScale = 0.12f;
    }

    private static void BuildBoulder(SceneObject prop)
    {
        const float Radius = 1.5f, Thread = 20;
        var small = Pose.Identity with { Scale = new Vector3(Radius / BoulderBashSection.k_radius) };
        var boulder = AddRoundBody(prop, new(Radius, Mass: 0.5f, Friction: 0.02f)).Owner;
        WorldLook.AddTo(boulder, prop.World.Random.Pick(BoulderBashKind.Looks), small);
        prop.Require<PropObject>().m_thread = WorldLook.AddTo(prop, "liftrope", Pose.At(0, Radius + Thread - 0.2f) with { Scale = new Vector3(1, Thread, 1) });
        boulder.Add<BoulderFace>().m_faces = new(
            WorldLook.AddTo(boulder, "boulderasleep", small), WorldLook.AddTo(boulder, "bouldercalm", small), WorldLook.AddTo(boulder, "boulderdizzy", small));
        var audio = boulder.Add<BoulderAudio>();
        audio.m_rollingLoopAudio = boulder.AddNearSound("boulder-roll");
        audio.m_groundImpactAudio = boulder.AddNearSound("boulder-land");
        audio.m_truckImpactAudio = boulder.AddNearSound("boulder-hit");
    }

    public static PropObject BuildBomb(SceneObject prop, string model, string effect, string sound)
    {
        var body = AddRoundBody(prop, new(Radius: 0.25f, Mass: 0.3f, Friction: 1));
        body.AngularDamping = 8;        // it should be rolled over, not pushed along
        prop.AddNearSound(sound);
        var bomb = prop.Require<PropObject>();
        bomb.m_explodes = true;
        bomb.m_explosionEffect = effect;
        var look = Pose.At(0, 0.25f);      // its model is larger than its collider
        bomb.m_cold = WorldLook.AddTo(body.Owner, model, look);
        bomb.m_lit = WorldLook.AddTo(body.Owner, model + "lit", look);
        bomb.m_audioPitchRange = 0.1f;
        bomb.m_killRange = 1.5f;
        bomb.m_extendDeactivateRange = 30;      // long enough for its fuse
        return bomb;
    }

    /// <summary>The fan stands between the lanes, and its wind reaches both.</summary>
    private static void BuildFan(SceneObject prop)
    {
        const float Height = 4.4f;
        var fan = prop.Require<PropObject>();
        fan.m_isFan = true;
        fan.m_static = true;
        fan.m_extendDeactivateRange = 20;       // as far as the wind may reach
        fan.m_master = AddBody(prop, "Body", mass: 1, Pose.At(0, 0, Course.k_lane));
        fan.m_fanLook = prop.World.Create("Look", fan.m_master.Owner);
        fan.m_standing = AddStandingFan(fan.m_fanLook);
        fan.m_lying = AddLyingFan(fan.m_fanLook);
        fan.m_streakParticles = PropEffects.AddStreaks(fan.m_fanLook);
        prop.World.Create("Wind", wind =>
        {
            wind.Layer = prop.Layer;
            var area = wind.Add<BoxCollider>();
            area.Size = new Vector2(1, 2 * Height);
            area.IsTrigger = true;
            var force = fan.m_areaEffectorDefault = wind.Add<DirectionalForce>();
            force.Angle = 180;
            force.IsByMass = true;
            AddSoundOfVehicles(wind, "fan", pause: 2);
        }, prop);
    }

    // Both are turned towards the viewer, as their blades would hardly be visible from the side.
    private static PropObject.FanMachine AddStandingFan(SceneObject look)
    {
        const float Size = 0.75f;       // higher, it would stand behind the driver who passes
        var turned = Quaternion.CreateFromAxisAngle(Vector3.UnitY, -0.75f);
        var machine = WorldLook.AddTo(look, "fan", Pose.Identity with { Rotation = turned, Scale = new Vector3(Size) });
        return new(machine, WorldLook.AddTo(machine, "fanblades", Pose.At(0, 2.2f)));
    }

    private static PropObject.FanMachine AddLyingFan(SceneObject look)
    {
        const float Above = 0.65f;      // so that the ground doesn't hide its face
        var upright = Pose.Turn(90);    // the prop lies on its side
        var tilted = upright * Quaternion.CreateFromAxisAngle(Vector3.UnitX, -0.3f);
        var machine = WorldLook.AddTo(look, "groundfan", Pose.At(-Above, 0) with { Rotation = tilted });
        return new(machine, WorldLook.AddTo(machine, "fanblades", Pose.At(0, 0.6f) with { Rotation = Quaternion.Inverse(upright) }));
    }

    /// <summary>Adds a sound that is played when a vehicle comes.</summary>
    public static void AddSoundOfVehicles(SceneObject area, string sound, float pause)
    {
        area.AddNearSound(sound);
        var audio = area.Add<AudioTrigger2D>();
        audio.m_triggeredOnlyByTrucks = true;
        audio.m_triggerDeltaTime = pause;
    }

    private static void BuildKicker(SceneObject prop)
    {
        var kicker = prop.Require<PropObject>();
        kicker.m_static = true;
        kicker.m_master = AddBody(prop, "Body", mass: 1);
        var slope = kicker.m_master.Owner.Add<PolygonCollider>();
        slope.SetOutline(new(-k_kickerLength / 2, 0), new(k_kickerLength / 2, 0), new(k_kickerLength / 2, k_kickerHeight));
        slope.Friction = TrackFloor.k_friction;
        WorldLook.AddTo(kicker.m_master.Owner, "kicker");
    }

    private readonly record struct Stuff(float Radius, float Mass, float Friction, float Bounce = 0);
}
