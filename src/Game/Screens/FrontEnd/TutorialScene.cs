using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// One jump as a comic: up a hill, through the air, where a hand presses the pedal, and down onto the next one. For the mascot it shows two ends of a jump, of
/// which one is to be avoided.
/// </summary>
public sealed class TutorialScene : Component
{
    public const float Width = 1130, Height = 494;

    private const float k_road = 56, k_length = 230, k_slope = 22, k_reach = 430, k_drop = 202;

    private static readonly Vector2 s_air = new(560, 318);

    /// <summary>A flash with sharp points, as comics draw a blow.</summary>
    private static readonly Sign s_blow = Sign.Star(12, outer: 0.48f, inner: 0.29f);

    private readonly List<Panel> m_path = [];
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

    /// <summary>The dots run along the flight, and grow on their way. The arrow in the middle has its place for itself.</summary>
    protected override void OnAnimate()
    {
        for (int i = 0; i < m_path.Count; i++)
        {
            float way = float.Lerp(-0.8f, 0.94f, (i + (float)(Time.RealNow % 1)) / m_path.Count), size = (17 + 7 * way) * Math.Clamp(25 * MathF.Abs(way) - 10.5f, 0, 1);
            m_path[i].At(Corner.BottomLeft, At(way).X - size / 2, At(way).Y - size / 2, size, size);
        }
    }

    private void AddJump(bool isBrake)
    {
        const float Turn = 380, Length = 246;
        // In the air, the pedals do the opposite for players who want it so.
        float side = Game.Settings.InvertedControls ? -1 : 1, turned = side * (isBrake ? -k_slope : 190), landed = isBrake ? turned : side * 360 - k_slope;
        for (int i = 0; i < 24; i++) m_path.Add(Kit.Panel("Dot", PanelStyle.Flat(0xffffff, 12) with { Border = 2, Edge = Styles.Ink }).In(m_stage));
        var onHill = Snapshot.TakeOwn(dress: static (vehicle, _) => Snapshot.AddGround(vehicle.Owner, 8));
        Add(onHill, At(-1), k_length, k_slope);
        Add(onHill, At(1), k_length, landed);
        // Round the nose, or round all of the vehicle but the mascot, which hangs down.
        var (from, to) = isBrake ? (side * 50, side * -58) : side > 0 ? (-28f, 208f) : (208f, -28f);
        TurnArrow.Build(from, to).In(m_stage).At(Corner.BottomLeft, s_air.X - Turn / 2, s_air.Y - Turn / 2, Turn, Turn);
        Add(Snapshot.TakeOwn(dress: Snapshot.Lift), s_air, Length, turned);
        AddPress(isBrake);
    }

    /// <param name="way">From -1 on the left hill to 1 on the right one.</param>
    private static Vector2 At(float way) => s_air + new Vector2(k_reach * way, -k_drop * way * way);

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
        const float Length = 330, Angle = 211, Crash = 290, Right = 846, Road = k_road + 70, Blow = 196;
        Add(Snapshot.Take("Ground", static (studio, _) => Snapshot.AddGround(studio, 16)), new(Crash, Road), Length);
        Add(Snapshot.TakeOwn(dress: static (vehicle, _) => Snapshot.AddGround(vehicle.Owner, 16)), new(Right, Road), Length);
        Poster.PlaceShadow(Kit.Panel("Shadow", Styles.Glass).In(m_stage), Corner.BottomLeft, Crash - 130, 60, 300);
        foreach (var (size, colour) in (ReadOnlySpan<(float, uint)>)[(Blow, Styles.Yellow.Edge), (0.84f * Blow, Styles.Yellow.Top)])
            Kit.Sign(s_blow, Color.Rgb(colour)).In(m_stage).At(Corner.BottomLeft, 448 - size / 2, 92 - size / 2, size, size).Owner.Add<Breathing>();
        // The dust at its nose rises although the whole picture is turned.
        Add(Snapshot.TakeOwn(this, dress: static (vehicle, data) => Snapshot.AddDust(
            vehicle, new Pose(new(2.5f, data.Axles[0].Mount.Y - data.Axles[0].WheelRadius + 1.6f, 0), Pose.Turn(-Angle), Vector3.One))), new(Crash, Road + 40), Length, Angle);
        Kit.Panel("Gutter", PanelStyle.Flat(0xffffff, 0)).In(m_stage).At(Corner.Middle, 0, 0, 10, Height + 40).Owner.LocalRotation = Pose.Turn(-5);
        Judge(Sign.Cross, Styles.Red, new(434, 300));
        Judge(Sign.Tick, Styles.Green, new(960, 300));
    }

    private void Judge(Sign sign, PanelStyle colour, Vector2 place)
    {
        const float Size = 116;
        var badge = Kit.Panel("Badge", colour with { Radius = Size / 2, Edge = 0xffffff, Border = 6, Lip = 0 }).In(this).At(Corner.BottomLeft, place.X, place.Y, Size, Size);
        Kit.Sign(sign).In(badge).Fill(24);
    }

    /// <param name="angle">In degrees, with the nose up.</param>
    private Picture Add(Sprite? picture, Vector2 middle, float length, float angle = 0)
    {
        var vehicle = Snapshot.Show(picture, m_stage, middle, length / Snapshot.Share);
        vehicle.Owner.LocalRotation = Pose.Turn(angle);
        return vehicle;
    }
}
