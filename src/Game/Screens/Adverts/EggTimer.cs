using Engine;

namespace BobbleRally;

/// <summary>A round clock with the seconds that are left. Its beads go out one after the other.</summary>
internal sealed class EggTimer : Component
{
    public const float Size = 116;

    private const int k_beads = 12;

    private static readonly PanelStyle s_on = PanelStyle.Flat(Styles.Yellow.Top, 6), s_off = PanelStyle.Flat(0x7d2020, 6, 0.6f);

    private readonly Panel[] m_beads = new Panel[k_beads];
    private Label m_seconds = null!;

    public static EggTimer Build()
    {
        const float Radius = 43, Bead = 12;
        var clock = Kit.Panel("Clock", Styles.BadgeRed with { Radius = Size / 2, Border = 5, Drop = 6, Blur = 12 }).Owner.Add<EggTimer>();
        for (int i = 0; i < k_beads; i++)
        {
            var (sine, cosine) = MathF.SinCos((i + 0.5f) * MathF.Tau / k_beads);
            clock.m_beads[i] = Kit.Panel("Bead", s_on).In(clock).At(Corner.Middle, Radius * sine, Radius * cosine, Bead, Bead);
        }
        clock.m_seconds = Kit.Title("", 56, Styles.On(Styles.Red), "Seconds").In(clock).Fill(16);
        return clock;
    }

    /// <param name="share">Of the time that there was.</param>
    public void Show(float seconds, float share)
    {
        m_seconds.Text = Kit.Plain((int)MathF.Ceiling(seconds));
        for (int i = 0; i < k_beads; i++) m_beads[i].Style = k_beads - i <= MathF.Ceiling(share * k_beads) ? s_on : s_off;
    }
}
