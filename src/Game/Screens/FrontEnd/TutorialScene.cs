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

    private const float k_road = 152, k_key = 108, k_moment = 1.1f, k_grown = 0.08f;

    private static readonly Moment[]
        s_flip = [new(116, 246, 172, 22), new(284, 376, 184, 172, IsHeld: true), new(450, k_road, 210)],
        s_dip = [new(116, 246, 172, 36), new(276, 386, 184, 8, IsHeld: true), new(450, k_road, 210)],
        s_ends = [new(146, 328, 240, 146, IsHeld: true), new(430, k_road, 240)];

    private readonly List<(Picture Vehicle, Pedal Pedal)> m_moments = [];
    private Moment[] m_plan = null!;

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
        if (lesson == 2) scene.AddBlow();
        else scene.AddFlight(lesson == 0 ? TurnArrow.Build(side * 20, side * 200) : TurnArrow.Build(side * 54, side * -4));
        var picture = Game.Player.Truck is { } truck ? new Snapshot(truck).Take() : Kit.Sprite("toy-driver");
        foreach (var moment in scene.m_plan) scene.Add(moment, picture, side, isBrake: lesson == 1);
        if (lesson == 2) scene.Judge();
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
        if (moment.IsLanded) Poster.PlaceShadow(Kit.Panel("Shadow", Styles.Glass).In(this), Corner.BottomLeft, moment.X - size / 4, k_road, size / 2);
        var vehicle = Snapshot.Show(picture, this, new(moment.X, moment.IsLanded ? moment.Y + Snapshot.Foot * size : moment.Y), size);
        vehicle.Owner.LocalRotation = Pose.Turn(side * moment.Angle);
        var pedal = Kit.Pedal("Pedal", isBrake ? "RACE_BRAKE" : "RACE_GAS", isBrake ? 2 : 3).In(this).At(Corner.BottomLeft, moment.X - k_key / 2, 16, k_key, k_key);
        pedal.IsPressed = moment.IsHeld;
        if (moment.IsHeld) Kit.Icon("pointer").In(this).At(Corner.BottomLeft, moment.X + 16, 6, 80, 80).Owner.LocalRotation = Pose.Turn(140);
        m_moments.Add((vehicle, pedal));
    }

    /// <summary>Which of the two ends is good.</summary>
    private void Judge()
    {
        const float Size = 54;
        foreach (var moment in m_plan)
        {
            var badge = Kit.Panel("Badge", Styles.BadgeRed with { Radius = Size / 2 }).In(this)
                .At(Corner.BottomLeft, moment.X - k_key / 2 - Size / 2, k_key - Size / 2, Size, Size);
            if (moment.IsLanded) badge.Style = badge.Style with { Top = Styles.Green.Top, Bottom = Styles.Green.Bottom };
            Kit.Sign(moment.IsLanded ? Sign.Tick : Sign.Cross).In(badge).Fill(11);
        }
    }

    /// <summary>Where the mascot hits the ground.</summary>
    private void AddBlow()
    {
        const int Spikes = 11;
        var star = new Sign(0.02f, [[.. Enumerable.Range(0, 2 * Spikes + 1).Select(static i =>
        {
            var (sine, cosine) = MathF.SinCos(MathF.PI * i / Spikes);
            return new Vector2(0.5f) + (i % 2 == 0 ? 0.48f : 0.3f) * new Vector2(sine, cosine);
        })]], IsFilled: true);
        foreach (var (size, colour) in (ReadOnlySpan<(float, uint)>)[(206, Styles.Red.Bottom), (172, Styles.Yellow.Bottom), (128, Styles.Yellow.Top)])
            Kit.Sign(star).In(this).At(Corner.BottomLeft, m_plan[0].X - 10 - size / 2, k_road + 34 - size / 2, size, size).Tint = Color.Rgb(colour);
    }

    /// <summary>The way through the air, and in which way the pedal turns the vehicle.</summary>
    private void AddFlight(Box turn)
    {
        const int Dots = 17;
        const float Dot = 12, Turn = 326;
        Vector2 a = new(m_plan[0].X, m_plan[0].Y), b = new(m_plan[1].X, m_plan[1].Y), c = new(m_plan[2].X, k_road + 50);
        for (int i = 4; i < Dots - 2; i++)
        {
            float x = float.Lerp(a.X, c.X, i / (float)Dots);
            float y = a.Y * (x - b.X) * (x - c.X) / ((a.X - b.X) * (a.X - c.X)) + b.Y * (x - a.X) * (x - c.X) / ((b.X - a.X) * (b.X - c.X))
                + c.Y * (x - a.X) * (x - b.X) / ((c.X - a.X) * (c.X - b.X));
            Kit.Panel("Way", PanelStyle.Flat(0xffffff, Dot / 2, 0.95f)).In(this).At(Corner.BottomLeft, x - Dot / 2, y - Dot / 2, Dot, Dot);
        }
        turn.In(this).At(Corner.BottomLeft, b.X - Turn / 2, b.Y - Turn / 2 - 4, Turn, Turn);
    }
}
