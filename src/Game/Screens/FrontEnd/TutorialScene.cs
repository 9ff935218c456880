using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// One jump in a few moments, up to the landing on the wheels, and below each what the player's finger does meanwhile: so it can be read like a comic.
/// For the mascot it shows two ends of a jump, of which one is to be avoided.
/// </summary>
public sealed class TutorialScene : Component
{
    public const float Width = 580;

    private const float k_tray = 100, k_road = 148, k_key = 86, k_moment = 1.1f, k_grown = 0.08f, k_slope = 24;

    private static readonly Moment[]
        s_flip = [new(118, 240, 196, k_slope), new(272, 406, 216, 172, IsHeld: true), new(456, k_road, 236)],
        s_dip = [new(118, 240, 196, k_slope), new(272, 400, 216, 8, IsHeld: true), new(456, k_road, 236)],
        s_ends = [new(138, k_road + 72, 240, 207, IsHeld: true), new(446, k_road, 240)];

    private readonly List<(Picture Vehicle, Pedal Pedal)> m_moments = [];
    private Moment[] m_plan = null!;
    private Box m_stage = null!;

    /// <summary>What the player presses in the place of the pedal. Empty: the pedal.</summary>
    public void ShowKey(string key) => m_moments.ForEach(moment => moment.Pedal.Key = key);

    /// <param name="X">The middle of the vehicle.</param>
    /// <param name="Y">The same; on the road, where the wheels stand.</param>
    /// <param name="Length">Of the vehicle.</param>
    /// <param name="Angle">In degrees, with the nose up.</param>
    private sealed record Moment(float X, float Y, float Length, float Angle = 0, bool IsHeld = false)
    {
        public bool IsLanded => Y == k_road;
    }

    /// <param name="lesson">As <see cref="UITutorialPopup.TutorialIndex"/>.</param>
    internal static TutorialScene AddTo(Poster poster, int lesson)
    {
        var scene = poster.Owner.Add<TutorialScene>();
        scene.m_plan = lesson switch { 0 => s_flip, 1 => s_dip, _ => s_ends };
        // In the air, the pedals do the opposite for players who want it so. However it has come to lie on its roof, the mascot is below it.
        float side = lesson < 2 && Game.Settings.InvertedControls ? -1 : 1;
        scene.m_stage = poster.AddStage();
        // The pedals lie below the land.
        var land = poster.Land.Owner.Require<Box>();
        land.SizeDelta -= new Vector2(0, k_tray);
        land.AnchoredPosition += new Vector2(0, k_tray / 2);
        if (lesson < 2) scene.AddJump(lesson == 0 ? TurnArrow.Build(side * 20, side * 200) : TurnArrow.Build(side * 54, side * -4));
        var picture = Game.Player.Truck is { } truck ? new Snapshot(truck).Take() : Kit.Sprite("toy-driver");
        foreach (var moment in scene.m_plan) scene.Add(moment, picture, side, isBrake: lesson == 1);
        if (lesson < 2) return scene;
        if (Game.Player.Truck is { } own) scene.m_moments[0].Vehicle.Sprite = new Snapshot(own) { Viewer = scene, Dress = scene.AddBlow }.Take();
        scene.Judge();
        return scene;
    }

    /// <summary>One moment after the other comes to life.</summary>
    protected override void OnAnimate()
    {
        float now = (float)(Time.RealNow / k_moment % (m_plan.Length + 1));
        for (int i = 0; i < m_plan.Length; i++)
        {
            float life = now > i && now < i + 1 ? MathF.Sin((now - i) * MathF.PI) : 0;
            m_moments[i].Vehicle.Owner.LocalScale = new Vector3(new Vector2(1 + k_grown * life), 1);
        }
    }

    private void Add(Moment moment, Sprite? picture, float side, bool isBrake)
    {
        float size = moment.Length / Snapshot.Share;
        if (moment.IsLanded) Poster.PlaceShadow(Kit.Panel("Shadow", Styles.Glass).In(m_stage), Corner.BottomLeft, moment.X - size / 4, k_road, size / 2);
        var vehicle = Snapshot.Show(picture, m_stage, new(moment.X, moment.IsLanded ? moment.Y + Snapshot.Foot * size : moment.Y), size);
        vehicle.Owner.LocalRotation = Pose.Turn(side * moment.Angle);
        var pedal = Kit.Pedal("Pedal", isBrake ? "RACE_BRAKE" : "RACE_GAS", isBrake ? 2 : 3).In(this).At(Corner.BottomLeft, moment.X - k_key / 2, 14, k_key, k_key);
        pedal.IsPressed = moment.IsHeld;
        if (moment.IsHeld) Kit.Icon("pointer").In(this).At(Corner.BottomLeft, moment.X + 28, 2, 74, 74).Owner.LocalRotation = Pose.Turn(140);
        m_moments.Add((vehicle, pedal));
    }

    /// <summary>Which of the two ends is good.</summary>
    private void Judge()
    {
        const float Size = 54;
        foreach (var moment in m_plan)
        {
            var badge = Kit.Panel("Badge", Styles.BadgeRed with { Radius = Size / 2 }).In(this)
                .At(Corner.BottomLeft, moment.X - k_key / 2 - Size / 2, k_key - Size / 2 - 6, Size, Size);
            if (moment.IsLanded) badge.Style = badge.Style with { Top = Styles.Green.Top, Bottom = Styles.Green.Bottom };
            Kit.Sign(moment.IsLanded ? Sign.Tick : Sign.Cross).In(badge).Fill(11);
        }
    }

    /// <summary>Whatever lies on its mascot does so in dust, which rises although the whole picture is turned.</summary>
    private void AddBlow(DisplayVehicle vehicle, VehicleData data)
    {
        float road = data.Axles[0].Mount.Y - data.Axles[0].WheelRadius;
        foreach (var place in (ReadOnlySpan<Vector3>)[new(-1.3f, road + 4.4f, 0), new(2.5f, road + 1.6f, 0)])
            Snapshot.AddDust(vehicle, new Pose(place, Pose.Turn(-m_plan[0].Angle), Vector3.One));
    }

    /// <summary>The ramp, the way through the air, and in which way the pedal turns the vehicle.</summary>
    private void AddJump(Box turn)
    {
        const int Dashes = 12;
        const float Turn = 350;
        Ramp.AddTo(m_stage, new(-8, k_road - 6), 236, k_slope);
        Vector2 a = new(m_plan[0].X, m_plan[0].Y), b = new(m_plan[1].X, m_plan[1].Y), c = new(m_plan[2].X, k_road + 70);
        var way = new Sign(0.028f, [.. Enumerable.Range(0, Dashes).Select(i => new[] { At(i), At(i + 0.25f), At(i + 0.5f) })]);
        Kit.Sign(way).In(m_stage).At(Corner.BottomLeft, 0, 0, Width, Width);
        turn.In(this).At(Corner.BottomLeft, b.X - Turn / 2, b.Y - Turn / 2 - 4, Turn, Turn);

        Vector2 At(float dash)
        {
            float x = float.Lerp(a.X, c.X, dash / Dashes);
            var end = x < b.X ? a : c;
            return new Vector2(x, Width - float.Lerp(b.Y, end.Y, MathF.Pow((x - b.X) / (end.X - b.X), 2))) / Width;
        }
    }
}
