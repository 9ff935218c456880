using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Five toys on stands in the first world, from which the player chooses a face. The chosen one steps up into the limelight and hops.</summary>
public sealed class FaceStage : Component
{
    private const float k_pitch = 2.65f, k_fieldOfView = 24;
    private const float k_stand = 0.36f, k_chosen = 1.26f, k_nearer = 1.6f, k_inwards = 0.08f, k_room = 0.9f, k_glide = 0.12f;
    private const float k_level = 0.41f;        // degrees: further aside, the lens shows round things askew
    private const float k_low = 0.36f, k_high = 0.58f;       // so far do stands rise out of the ground
    private const float k_size = 2.15f / k_stand;          // relative to their stands
    private const float k_hop = 0.4f, k_inAir = 0.52f, k_every = 1.6f, k_stretch = 0.13f;

    private static readonly Vector3 s_place = new(0, 2400, 0), s_eye = new(0, 3.4f, -19), s_target = new(0, 2.5f, 0);

    private static readonly Color s_gold = Color.Rgb(0xffc02e), s_plain = Color.Rgb(0x4f86dc);
    private static readonly Vector3 s_glow = new(0, 2, 1.2f);

    private static readonly int[] s_fromLeft = [1, 2, 0, 3, 4];

    /// <summary>What they have put on for the occasion, by the number of the face.</summary>
    private static readonly (string Hat, uint Scarf)[] s_clothes =
        [("goggles", 0xe0342c), ("teamcap", 0x2c7ae6), ("strawhat", 0xf2557a), ("tophat", 0xffb81f), ("propellercap", 0x14a09a)];

    private readonly List<Toy> m_toys = [];
    private LightDisc m_limelight = null!;

    /// <summary>The numbers of the faces, from left to right.</summary>
    public static IEnumerable<int> FromLeft => s_fromLeft;

    public Camera Camera { get; private set; } = null!;

    private sealed class Toy
    {
        public required int Face;
        public required float Side;
        public required SceneObject Stand, Body;
        public float Share, Speed;
        public double? ChosenAt;
    }

    public static FaceStage Open(World world)
    {
        var stage = world.Create("Faces").Add<FaceStage>();
        stage.Owner.LocalPosition = s_place;
        for (int i = 0; i < s_fromLeft.Length; i++) stage.Add(i);
        stage.m_limelight = PrizeStage.AddGlow(stage.Owner, s_glow, 6.5f);
        (stage.m_limelight.Hardness, stage.m_limelight.Color) = (0.4f, Color.Rgb(0xfff0b0, 0.9f));
        stage.Camera = Venue.Of("SET_FOREST").Show(stage.Owner, Pose.Looking(s_eye, s_target), new(Start: 21.5f, End: 39, Size: 4));
        return stage;
    }

    public void Close() => Owner.Destroy();

    /// <summary>In world space: the middle of a toy.</summary>
    public Vector3 PlaceOf(int face) => m_toys.Find(toy => toy.Face == face)!.Stand.Position + new Vector3(0, 1.6f, 0);

    public void Choose(int face)
    {
        foreach (var toy in m_toys) toy.ChosenAt = toy.Face != face ? null : toy.ChosenAt ?? Time.RealNow;
    }

    protected override void OnFrame()
    {
        Camera.KeepWidth(k_fieldOfView);
        foreach (var toy in m_toys) Move(toy);
        m_limelight.Owner.LocalPosition = s_glow with { X = m_toys.Sum(static toy => toy.Share * toy.Side) };
    }

    private void Add(int place)
    {
        float side = (place - (s_fromLeft.Length - 1) / 2f) * k_pitch;
        var stand = VehicleModel.AddPart(Owner, "Stand", "stand", new Vector3(side, 0, 0), k_stand);
        var body = World.Create("Body", stand);
        body.LocalScale = new Vector3(k_size);
        var (hat, scarf) = s_clothes[s_fromLeft[place]];
        var toy = MascotToy.BuildStanding(body, s_fromLeft[place], Vector3.Zero, 1);
        toy.Require<ModelView>().Repaint("red", Color.Rgb(scarf));
        VehicleModel.AddPart(toy, "Hat", hat, Vector3.Zero, 1);
        m_toys.Add(new Toy { Face = s_fromLeft[place], Side = side, Stand = stand, Body = body });
    }

    private void Move(Toy toy)
    {
        toy.Share = Damping.Step(toy.Share, toy.ChosenAt == null ? 0 : 1, ref toy.Speed, k_glide, Time.RealDelta);
        float size = k_stand * float.Lerp(1, k_chosen, toy.Share);
        // The outer ones would leave the picture if they came straight ahead, and their neighbours make room.
        float room = m_toys.Sum(other => other == toy ? 0 : other.Share * k_room / (toy.Side - other.Side));
        var place = new Vector3(room + toy.Side * (1 + (k_nearer / s_eye.Z - k_inwards) * toy.Share), float.Lerp(k_low, k_high, toy.Share), -k_nearer * toy.Share);
        toy.Stand.LocalPose = new Pose(place, Pose.Turn(0, 0, k_level * toy.Side), new Vector3(size));
        toy.Stand.Require<ModelView>().Repaint("blue", Color.Blend(s_plain, s_gold, Math.Clamp(toy.Share, 0, 1)));
        // Hops again and again, with a short rest in between.
        float way = MathF.Min((float)((Time.RealNow - toy.ChosenAt ?? k_every) % k_every) / k_inAir, 1), tall = 1 + (way < 1 ? k_stretch * (1 - 2 * way) : 0);
        toy.Body.LocalPosition = new Vector3(0, 4 * k_hop * way * (1 - way) / k_stand, 0);
        toy.Body.LocalScale = k_size * new Vector3(2 - tall, tall, 2 - tall);
    }
}
