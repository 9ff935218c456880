using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The left side of a popup. In front of rays, it shows what the popup is about.</summary>
public sealed class Poster : Component
{
    public const float Margin = 12, Width = 244;

    private const float k_picture = 226, k_drop = 32;

    // Nothing but the soft shadow of a panel, which falls clear of it.
    private static readonly PanelStyle s_shadow = new(0, 0, 0, 4, Border: 0, Alpha: 0, Drop: k_drop, Blur: 20, Shadow: 0.5f);

    private Panel m_shadow = null!;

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
        Rays.Build(0.16f).In(ground);
        var poster = ground.Owner.Add<Poster>();
        poster.m_shadow = Kit.Panel("Shadow", s_shadow).In(ground);
        poster.Picture = Interface.New<Picture>("Picture").In(ground);
        poster.Picture.KeepsShape = true;
        poster.Picture.IsHitTarget = false;
        poster.Show(topic);
        return poster;
    }

    public void Show(Topic topic)
    {
        const float Above = 8;
        float size = k_picture * topic.Size;
        Picture.At(Corner.Middle, 0, Above, size, size).Sprite = topic.Picture;
        m_shadow.Owner.SetActive(topic.Foot != null);
        m_shadow.At(Corner.Middle, 0, Above - (topic.Foot ?? 0) * size + k_drop, 0.5f * size, 8);
        Owner.Require<Panel>().Style = topic.Ground;
    }
}
