using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The inside of the shop. Gems lie on its counter, from a handful to a hoard, and toys stand on the shelves behind it.</summary>
internal sealed class ShopCounter : ISetting
{
    /// <summary>How far the largest chest is above the counter.</summary>
    public const float Plate = 0.12f;

    private const int k_keeper = 4;         // the face of who sells here
    private const float k_gem = 0.46f, k_goldenAngle = 137.5f, k_flat = 8, k_front = -3.2f, k_shelf = 5.4f;

    public static readonly PrizeStage.View View = new(new(-5.4f, 4.05f, -22), new(-5.4f, 1.2f, 0), 25.6f);

    /// <summary>The head of who sells here.</summary>
    public static readonly Vector3 Keeper = new(-8.8f, 2.65f, 4);

    /// <summary>Where each pack lies. What else is sold has its price below the small ones.</summary>
    private static readonly float[] s_packs = [-11.5f, -8.4f, -4.7f, 0, -8.2f];

    private static readonly Air s_light = new()
    {
        ToSun = new(-0.35f, 0.8f, -0.9f), Sun = Color.Rgb(0xffe8c0), SunPower = 1.7f, Sky = Color.Rgb(0xf0dcfa), SkyPower = 0.8f,
        Horizon = Color.Rgb(0xfff2dc), Ground = Color.Rgb(0xd8a888), GroundPower = 0.7f, FogStart = 400, Lamps = 1,
    };

    private static readonly (string Model, float X, float Y, float Size, float Turn)[] s_toys =
    [
        ("train_engine", -13.8f, 2.2f, 0.5f, 20), ("ball_forest", -10.9f, 3, 0.4f, 0), ("present", -6.7f, 2.2f, 0.56f, 15),
        ("presentlid", -6.7f, 3.2f, 0.56f, 15), ("loudspeaker", -4.6f, 2.2f, 0.56f, 14), ("trophy", -2.9f, 2.2f, 0.42f, 0), ("piggy_forest", 4.9f, 2.8f, 0.6f, 30),
    ];

    private Camera m_eye = null!;
    private SceneObject m_stage = null!;
    private float m_floor;

    public void Build(SceneObject stage, Camera eye, float floor)
    {
        (m_stage, m_eye, m_floor) = (stage, eye, floor);
        var light = stage.Add<Atmosphere>();
        light.Air = s_light;
        light.Shadows = new ShadowArea { Size = 13, Distance = 26, Texels = 2048 };
        Add("shop", default, 1).Require<ModelView>().CastsShadow = false;
        foreach (var (model, x, y, size, turn) in s_toys) Add(model, new(x, y, k_shelf), size, turn);
        MascotToy.BuildStanding(stage, k_keeper, Keeper with { Y = -0.35f }, 2.3f);
        Heap(s_packs[0], 3, 0.65f);
        Heap(s_packs[1], 15, 1.3f);
        Heap(s_packs[2], 8, 1.9f, hollow: 1.5f);
        Heap(s_packs[3], 64, 3.2f, hollow: 1.95f);
        if (stage.World.Quality > 0) PrizeStage.AddGlow(stage, new(0, 2.4f, 3.4f), 13).Color = Color.Rgb(0xffc45a, 0.6f);
        var small = stage.World.Create("Small chest", _ => { }, stage, Pose.At(s_packs[2], floor, 0.3f) with { Scale = new Vector3(0.68f) });
        stage.World.Create("Box", box => ChestBox.AddTo(box, coins: null).Open(), small);
        small.FindBelow<InnerLight>()!.Owner.SetActive(false);      // only the largest one shines
    }

    /// <summary>Where its price hangs: on the front of the counter, so that the viewer sees it right below the pack.</summary>
    public static Vector3 PlaceOf(int pack) => new(float.Lerp(s_packs[pack], View.Eye.X, k_front / View.Eye.Z), -0.55f, k_front);

    public void Pin(Component sign, Vector3 place)
    {
        var pin = sign.Owner.Require<Pinned>();
        (pin.Eye, pin.Place) = (m_eye, m_stage.Position + place);
        pin.Follow();
    }

    private SceneObject Add(string model, Vector3 place, float size, float turn = 0)
    {
        var part = VehicleModel.AddPart(m_stage, model, model, place + m_floor * Vector3.UnitY, size, isInside: true);
        part.LocalRotation = Pose.Turn(0, turn);
        return part;
    }

    /// <summary>Gems on a round heap, the lowest ones first, in the same places each time.</summary>
    /// <param name="hollow">How far from the middle the heap begins.</param>
    private void Heap(float x, int count, float radius, float hollow = 0)
    {
        for (int i = 0; i < count; i++)
        {
            float share = MathF.Sqrt((i + 0.5f) / count), away = float.Lerp(hollow, radius, share);
            var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(i * k_goldenAngle + 40));
            float height = 0.7f * k_gem + (count > k_flat ? (1 - share) * (radius - 0.9f * hollow) * 0.6f : 0);
            var gem = Add("gem", new(x + away * sine, height, 0.7f * away * cosine), k_gem * (1 + 0.2f * MathF.Sin(i * 3.3f)));
            gem.LocalRotation = Pose.Turn(12 + 16 * MathF.Sin(i * 2.1f), 0, 28 * MathF.Cos(i * 1.7f)) * Pose.Turn(0, i * 77);
            Loot.Paint(gem.Require<ModelView>(), null);
        }
    }
}
