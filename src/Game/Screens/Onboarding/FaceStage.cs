using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Five toys on stands in the first world, from which the player chooses a face. The chosen one steps forward and hops.</summary>
public sealed class FaceStage : Component
{
    private const float k_pitch = 2.75f, k_fieldOfView = 32;
    private const float k_stand = 0.3f, k_chosen = 1.18f, k_nearer = 0.9f, k_glide = 0.12f;
    private const float k_grass = 0.1f;         // between the ruts, the road is higher
    private const float k_size = 1.42f / k_stand;          // relative to their stands
    private const float k_hop = 4.4f, k_gravity = 17, k_rest = 1.1f;

    private static readonly Vector3 s_place = new(0, 2400, 0), s_eye = new(0, 3.1f, -14), s_target = new(0, 1.42f, 0);

    /// <summary>Behind the faces is nothing that competes with them.</summary>
    private static readonly Blur s_behind = new(Start: 16.5f, End: 34, Size: 4);

    private static readonly Color s_gold = Color.Rgb(0xffc02e), s_plain = Color.Rgb(0xb9c3d6);

    private static readonly int[] s_fromLeft = [1, 2, 0, 3, 4];

    private readonly List<Toy> m_toys = [];

    /// <summary>The numbers of the faces, from left to right.</summary>
    public static IEnumerable<int> FromLeft => s_fromLeft;

    public Camera Camera { get; private set; } = null!;

    private sealed class Toy
    {
        public required int Face;
        public required float Side;
        public required SceneObject Stand, Body;
        public float Share, Speed, Height, Rise, Rest;
        public bool IsChosen;
    }

    public static FaceStage Open(World world)
    {
        var stage = world.Create("Faces", owner =>
        {
            var stage = owner.Add<FaceStage>();
            owner.LocalPosition = s_place;
            for (int i = 0; i < s_fromLeft.Length; i++) stage.Add(i);
            stage.Camera = world.Create("Camera", camera =>
            {
                camera.LocalPose = Pose.Looking(s_eye, s_target);
                var lens = camera.Add<Camera>();
                lens.HasOutlines = lens.HasSmoothEdges = true;
                lens.Blur = s_behind;
            }, owner).Require<Camera>();
        }).Require<FaceStage>();
        Venue.Of("SET_FOREST").Build(stage.Owner, stage.Camera, floor: 0);
        return stage;
    }

    public void Close() => Owner.Destroy();

    /// <summary>In world space: the middle of a toy.</summary>
    public Vector3 PlaceOf(int face) => m_toys.Find(toy => toy.Face == face)!.Stand.Position + new Vector3(0, 1, 0);

    public void Choose(int face)
    {
        foreach (var toy in m_toys)
        {
            bool isChosen = toy.Face == face;
            if (isChosen && !toy.IsChosen) toy.Rise = k_hop;
            toy.IsChosen = isChosen;
        }
    }

    protected override void OnFrame()
    {
        Camera.KeepWidth(k_fieldOfView);
        foreach (var toy in m_toys) Move(toy);
    }

    private void Add(int place)
    {
        float side = (place - (s_fromLeft.Length - 1) / 2f) * k_pitch;
        var stand = VehicleModel.AddPart(Owner, "Stand", "stand", new Vector3(side, 0, 0), k_stand);
        var body = World.Create("Body", stand);
        body.LocalScale = new Vector3(k_size);
        MascotToy.BuildStanding(body, s_fromLeft[place], Vector3.Zero, 1);
        foreach (var view in body.FindAllBelow<ModelView>()) view.Look = view.Look with { Outline = 1 };
        m_toys.Add(new Toy { Face = s_fromLeft[place], Side = side, Stand = stand, Body = body });
    }

    private void Move(Toy toy)
    {
        toy.Share = Damping.Step(toy.Share, toy.IsChosen ? 1 : 0, ref toy.Speed, k_glide, Time.RealDelta);
        float size = k_stand * float.Lerp(1, k_chosen, toy.Share);
        // Towards the viewer, or the outer ones would leave the picture.
        var place = new Vector3(toy.Side * (1 + k_nearer * toy.Share / s_eye.Z), 0.65f * size + k_grass * (1 - toy.Share), -k_nearer * toy.Share);
        toy.Stand.LocalPose = new Pose(place, Quaternion.Identity, new Vector3(size));
        toy.Stand.Require<ModelView>().Tint = Color.Blend(s_plain, s_gold, Math.Clamp(toy.Share, 0, 1));
        Hop(toy);
        float tall = 1 + 0.03f * toy.Rise * (toy.Height > 0 ? 1 : 0);
        toy.Body.LocalPosition = new Vector3(0, toy.Height / k_stand, 0);
        toy.Body.LocalScale = k_size * new Vector3(2 - tall, tall, 2 - tall);
    }

    // Hops again and again, with a short rest in between.
    private void Hop(Toy toy)
    {
        if (toy.Height <= 0 && toy.Rise <= 0)
        {
            toy.Rest += Time.RealDelta;
            if (!toy.IsChosen || toy.Rest < k_rest) return;
            toy.Rise = k_hop;
        }
        toy.Rest = 0;
        toy.Height += toy.Rise * Time.RealDelta;
        toy.Rise -= k_gravity * Time.RealDelta;
        if (toy.Height <= 0) toy.Height = toy.Rise = 0;
    }
}
