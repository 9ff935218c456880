using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// One jump as a comic: up a ramp, through the air, where a hand presses the pedal, and down onto the wheels. For the mascot it shows two ends of a jump, of
/// which one is to be avoided.
/// </summary>
public sealed class TutorialScene : Component
{
    public const float Width = 1130, Height = 494;

    private const float k_road = 56, k_length = 250, k_slope = 24, k_moment = 1.1f, k_grown = 0.06f;

    private static readonly Vector2 s_ramp = new(-10, k_road - 8), s_air = new(560, 322), s_landed = new(946, k_road);

    private readonly List<Picture> m_moments = [];
    private Box m_stage = null!;
    private Pedal? m_pedal;

    /// <summary>What the player presses in the place of the pedal. Empty: the pedal.</summary>
    public string Key
    {
        get => m_pedal?.Key ?? "";
        set => m_pedal?.Key = value;
    }

    /// <param name="lesson">As <see cref="UITutorialPopup.TutorialIndex"/>.</param>
    /// <param name="radius">Of the window's corners.</param>
    internal static TutorialScene Build(int lesson, float radius)
    {
        var scene = Interface.New<Box>("Scene").Owner.Add<TutorialScene>();
        scene.m_stage = Interface.New<Box>("Stage").In(scene).Fill();
        scene.m_stage.Owner.Add<Clip>();
        // Only its upper corners are round.
        Landscape.Build(new(null, Styles.Blue), radius).In(scene.m_stage).At(Corner.Top, 0, 0, Width, Height + radius);
        if (lesson == 2) scene.AddEnds();
        else scene.AddJump(isBrake: lesson == 1);
        return scene;
    }

    /// <summary>One moment after the other comes to life.</summary>
    protected override void OnAnimate()
    {
        float now = (float)(Time.RealNow / k_moment % (m_moments.Count + 1));
        for (int i = 0; i < m_moments.Count; i++)
        {
            float life = now > i && now < i + 1 ? MathF.Sin((now - i) * MathF.PI) : 0;
            m_moments[i].Owner.LocalScale = new Vector3(new Vector2(1 + k_grown * life), 1);
        }
    }

    private void AddJump(bool isBrake)
    {
        const float Ramp = 330, Turn = 370, Way = 1426, Size = k_length / Snapshot.Share;
        // In the air, the pedals do the opposite for players who want it so.
        float side = Game.Settings.InvertedControls ? -1 : 1;
        var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(k_slope));
        var start = s_ramp + 0.62f * Ramp * new Vector2(cosine, sine) + Snapshot.Foot * Size * new Vector2(-sine, cosine);
        BobbleRally.Ramp.AddTo(m_stage, s_ramp, Ramp, k_slope);
        // Through the middle of all three vehicles.
        TurnArrow.Build(130, 57, weight: 0.26f, Styles.Blue with { Top = 0xffffff }).In(m_stage).At(Corner.BottomLeft, 513 - Way / 2, -246 - Way / 2, Way, Way);
        var picture = Snapshot.TakeOwn();
        (isBrake ? TurnArrow.Build(side * 86, side * 24) : TurnArrow.Build(side * 6, side * 156)).In(m_stage)
            .At(Corner.BottomLeft, s_air.X - Turn / 2, s_air.Y - Turn / 2, Turn, Turn);
        Add(picture, start, k_length, k_slope);
        Add(picture, s_air, k_length, side * (isBrake ? -14 : 166));
        Land(picture, s_landed, k_length);
        AddPress(isBrake);
    }

    /// <summary>What the player does meanwhile, right below.</summary>
    private void AddPress(bool isBrake)
    {
        const float Size = 138, Hand = 150, Lean = 42;
        m_pedal = Kit.Pedal("Pedal", isBrake ? "RACE_BRAKE" : "RACE_GAS", isBrake ? 2 : 3).In(this).At(Corner.BottomLeft, s_air.X - Size / 2, 14, Size, Size);
        m_pedal.IsPressed = true;
        var hand = Kit.Icon("pointer").In(this).At(Corner.BottomLeft, s_air.X - 1.2f * Size, 70, Hand, Hand);
        hand.Owner.LocalRotation = Pose.Turn(Lean);
        hand.Owner.Add<Breathing>();
    }

    private void AddEnds()
    {
        const float Length = 330, Angle = 207;
        Add(Snapshot.TakeOwn(this, dress: static (vehicle, data) => AddBlow(vehicle, data, Angle)), new(290, k_road + 110), Length, Angle);
        Land(Snapshot.TakeOwn(), new(830, k_road), Length);
        Kit.Panel("Gutter", PanelStyle.Flat(0xffffff, 0)).In(m_stage).At(Corner.Middle, 0, 0, 10, Height + 40).Owner.LocalRotation = Pose.Turn(-5);
        Judge(Sign.Cross, Styles.Red, new(356, 236));
        Judge(Sign.Tick, Styles.Green, new(872, 190));
    }

    private void Judge(Sign sign, PanelStyle colour, Vector2 place)
    {
        const float Size = 116;
        var badge = Kit.Panel("Badge", colour with { Radius = Size / 2, Edge = 0xffffff, Border = 6, Lip = 0 }).In(this).At(Corner.BottomLeft, place.X, place.Y, Size, Size);
        Kit.Sign(sign).In(badge).Fill(24);
    }

    private void Land(Sprite? picture, Vector2 place, float length)
    {
        float size = length / Snapshot.Share;
        Poster.PlaceShadow(Kit.Panel("Shadow", Styles.Glass).In(m_stage), Corner.BottomLeft, place.X - size / 4, place.Y, size / 2);
        Add(picture, place + Snapshot.Foot * size * Vector2.UnitY, length);
    }

    /// <param name="angle">In degrees, with the nose up.</param>
    private void Add(Sprite? picture, Vector2 middle, float length, float angle = 0)
    {
        var vehicle = Snapshot.Show(picture, m_stage, middle, length / Snapshot.Share);
        vehicle.Owner.LocalRotation = Pose.Turn(angle);
        m_moments.Add(vehicle);
    }

    /// <summary>Whatever lies on its mascot does so in dust, which rises although the whole picture is turned.</summary>
    private static void AddBlow(DisplayVehicle vehicle, VehicleData data, float angle)
    {
        float road = data.Axles[0].Mount.Y - data.Axles[0].WheelRadius;
        foreach (var place in (ReadOnlySpan<Vector3>)[new(-1.3f, road + 4.4f, 0), new(2.5f, road + 1.6f, 0)])
            Snapshot.AddDust(vehicle, new Pose(place, Pose.Turn(-angle), Vector3.One));
    }
}
