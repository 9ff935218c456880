using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The left side of a popup. It shows what the popup is about, on the road of a world.</summary>
public sealed class Poster : Component
{
    public const float Margin = 12, Width = 310;

    private const float k_picture = 270, k_floor = 46, k_drop = 32, k_border = 4, k_sign = 112, k_aside = 46;

    // Nothing but the soft shadow of a panel, which falls clear of it.
    private static readonly PanelStyle s_shadow = new(0, 0, 0, 4, Border: 0, Alpha: 0, Drop: k_drop, Blur: 20, Shadow: 0.75f);

    private Panel m_shadow = null!;
    private Landscape m_land = null!;
    private Box m_bubble = null!;
    private Picture m_sign = null!;

    public Picture Picture { get; private set; } = null!;

    /// <summary>Spans the height of the window.</summary>
    public static Poster Build(Topic topic, float width = Width)
    {
        var ground = Kit.Panel("Poster", topic.Ground);
        ground.IsHitTarget = false;
        ground.Box.AnchorMin = Vector2.Zero;
        ground.Box.AnchorMax = Vector2.UnitY;
        ground.Box.Pivot = new(0, 0.5f);
        ground.Box.SizeDelta = new(width, -2 * Margin);
        ground.Box.AnchoredPosition = new(Margin, 0);
        var poster = ground.Owner.Add<Poster>();
        poster.m_land = Landscape.Build(topic, topic.Ground.Radius - k_border).In(ground).Fill(k_border);
        poster.m_shadow = Kit.Panel("Shadow", s_shadow).In(ground);
        poster.Picture = Interface.New<Picture>("Picture").In(ground);
        poster.Picture.KeepsShape = true;
        poster.Picture.IsHitTarget = false;
        poster.m_bubble = Interface.New<Box>("Bubble").In(ground).At(Corner.TopRight, 14, 40, k_sign, k_sign);
        Kit.AddPaper(poster.m_bubble, Corner.BottomLeft, 10, -8);
        poster.m_sign = Interface.New<Picture>("Sign").In(poster.m_bubble).Fill(14);
        poster.m_sign.KeepsShape = true;
        poster.m_sign.IsHitTarget = false;
        poster.Show(topic);
        return poster;
    }

    public void Show(Topic topic)
    {
        float size = k_picture * topic.Size, aside = topic.Sign == null ? 0 : -k_aside;
        Picture.Sprite = topic.Picture;
        if (topic.Foot is { } foot) Picture.At(Corner.Bottom, aside, k_floor - (0.5f - foot) * size, size, size);
        else Picture.At(Corner.Middle, 0, 0, size, size);
        m_shadow.Owner.SetActive(topic.Foot != null);
        float broad = 1.1f - 1.25f * (topic.Foot ?? 0);      // as what is low usually is
        m_shadow.At(Corner.Bottom, aside, k_floor + k_drop - 2, broad * size, 8);
        m_bubble.Owner.SetActive(topic.Sign != null);
        m_sign.Sprite = topic.Sign;
        m_land.Show(topic);
        Owner.Require<Panel>().Style = topic.Ground;
    }
}
