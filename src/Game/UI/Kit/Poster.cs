using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The left side of a popup. It shows what the popup is about, on the road of a world.</summary>
public sealed class Poster : Component
{
    public const float Margin = 12, Width = 350;

    private const float k_picture = 0.875f, k_floor = 50, k_border = 4, k_most = 1.04f;

    private Panel m_shadow = null!;
    private Landscape m_land = null!;
    private Panel m_plate = null!;

    public Picture Picture { get; private set; } = null!;

    /// <summary>Spans the height of the window.</summary>
    /// <param name="plate">Of the window's title, which takes the topic's colour.</param>
    public static Poster Build(Topic topic, float width, Panel plate)
    {
        var ground = Kit.Panel("Poster", topic.Ground);
        ground.IsHitTarget = false;
        ground.Box.AnchorMin = Vector2.Zero;
        ground.Box.AnchorMax = Vector2.UnitY;
        ground.Box.Pivot = new(0, 0.5f);
        ground.Box.SizeDelta = new(width, -2 * Margin);
        ground.Box.AnchoredPosition = new(Margin, 0);
        var poster = ground.Owner.Add<Poster>();
        poster.m_plate = plate;
        poster.m_land = Landscape.Build(topic, topic.Ground.Radius - k_border).In(ground).Fill(k_border);
        poster.m_shadow = Kit.Panel("Shadow", Styles.Glass).In(ground);
        poster.Picture = Interface.New<Picture>("Picture").In(ground);
        poster.Picture.KeepsShape = true;
        poster.Picture.IsHitTarget = false;
        poster.Show(topic);
        return poster;
    }

    public void Show(Topic topic)
    {
        float width = Owner.Require<Box>().SizeDelta.X, size = width * MathF.Min(k_picture * topic.Size, k_most);
        Picture.Sprite = topic.Picture;
        Picture.Owner.SetActive(topic.Picture != null);
        if (topic.Foot is { } foot) Picture.At(Corner.Bottom, 0, k_floor - (0.5f - foot) * size, size, size);
        else Picture.At(Corner.Middle, 0, 0, size, size);
        m_shadow.Owner.SetActive(topic is { Picture: not null, Foot: not null });
        float broad = (1.1f - 1.25f * (topic.Foot ?? 0)) * size;      // as what is low usually is
        PlaceShadow(m_shadow, Corner.Bottom, 0, k_floor, broad);
        m_land.Show(topic);
        Owner.Require<Panel>().Style = topic.Ground;
        m_plate.Style = topic.Colour with { Edge = topic.Ground.Edge, Radius = Styles.Plate.Radius, Border = Styles.Plate.Border, Lip = 0, Gloss = 0.45f };
    }

    /// <summary>Between the wheels or feet of a picture. It is nothing but the soft shadow of a panel, which falls clear of it.</summary>
    /// <param name="floor">Where what is nearest touches the ground.</param>
    internal static void PlaceShadow(Panel shadow, Corner corner, float x, float floor, float width)
    {
        float depth = 0.2f * width, drop = 2 * depth;
        shadow.At(corner, x, floor + drop - 0.1f * depth, width, depth);
        shadow.Style = new(0, 0, 0, depth / 2, Border: 0, Alpha: 0, Drop: drop, Blur: 0.5f * depth, Shadow: 0.75f);
    }
}
