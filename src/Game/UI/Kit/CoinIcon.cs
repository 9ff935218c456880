using Engine;

namespace BobbleRally;

/// <summary>An icon of a vehicle's coin, in its three colours.</summary>
public sealed class CoinIcon : Component
{
    private static readonly Sign s_star = Sign.Star(5, outer: 0.46f, inner: 0.23f, thickness: 0.08f);

    private readonly Panel[] m_discs = new Panel[2];
    private Strokes m_star = null!;
    private CoinColours? m_colours;

    public CoinColours Colours
    {
        get => m_colours ?? CoinColours.Default;
        set
        {
            if (value == m_colours) return;
            m_colours = value;
            Paint(value);
        }
    }

    internal static CoinIcon Build(string name, float size)
    {
        var icon = Interface.New<Box>(name).Size(size, size).Owner.Add<CoinIcon>();
        icon.m_discs[0] = Kit.Panel("Ring", Disc(size)).In(icon).Fill();
        icon.m_discs[1] = Kit.Panel("Face", Disc(size)).In(icon).Fill(size * 0.13f);
        icon.m_star = Interface.New<Strokes>("Star").In(icon).Fill(size * 0.24f);
        icon.m_star.Sign = s_star;
        foreach (var disc in icon.m_discs) disc.IsHitTarget = false;
        icon.Colours = CoinColours.Default;
        return icon;
    }

    private static PanelStyle Disc(float size) => new(0, 0, 0, size / 2, Border: size * 0.045f, Drop: 0, Blur: 0, Shadow: 0);

    private void Paint(CoinColours colours)
    {
        uint rim = Shade(colours.Ring, Color.Black, 0.45f);
        m_discs[0].Style = m_discs[0].Style with { Top = Shade(colours.Ring, Color.White, 0.35f), Bottom = colours.Ring.ToRgb(), Edge = rim, Gloss = 0.6f };
        m_discs[1].Style = m_discs[1].Style with { Top = Shade(colours.Background, Color.Black, 0.12f), Bottom = colours.Background.ToRgb(), Edge = rim };
        m_star.Tint = colours.Flame;
    }

    private static uint Shade(Color colour, Color towards, float share) => Color.Blend(colour, towards, share).ToRgb();
}
