using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The left side of a popup. It shows what the popup is about, on the road of a world.</summary>
public sealed class Poster : Component
{
    public const float Margin = 12, Width = 350;

    private const float k_picture = 306, k_floor = 50, k_drop = 32, k_border = 4, k_most = 1.04f;

    // Nothing but the soft shadow of a panel, which falls clear of it.
    private static readonly PanelStyle s_shadow = new(0, 0, 0, 4, Border: 0, Alpha: 0, Drop: k_drop, Blur: 20, Shadow: 0.75f);

    private Panel m_shadow = null!;
    private Landscape m_land = null!;
    private Panel m_plate = null!;
    private Loading<Sprite>? m_scene;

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
        poster.m_shadow = Kit.Panel("Shadow", s_shadow).In(ground);
        poster.Picture = Interface.New<Picture>("Picture").In(ground);
        poster.Picture.KeepsShape = true;
        poster.Picture.IsHitTarget = false;
        poster.Show(topic);
        return poster;
    }

    public void Show(Topic topic)
    {
        float size = MathF.Min(k_picture * topic.Size, k_most * Owner.Require<Box>().SizeDelta.X);
        Picture.Sprite = topic.Picture;
        m_scene = topic.Scene == null ? null : World.Resources.Load<Sprite>(topic.Scene);
        TakeScene();
        if (topic.Foot is { } foot) Picture.At(Corner.Bottom, 0, k_floor - (0.5f - foot) * size, size, size);
        else Picture.At(Corner.Middle, 0, 0, size, size);
        m_shadow.Owner.SetActive(topic.Foot != null);
        float broad = 1.1f - 1.25f * (topic.Foot ?? 0);      // as what is low usually is
        m_shadow.At(Corner.Bottom, 0, k_floor + k_drop - 2, broad * size, 8);
        m_land.Show(topic);
        Owner.Require<Panel>().Style = topic.Ground;
        m_plate.Style = topic.Colour with { Edge = topic.Ground.Edge, Radius = Styles.Plate.Radius, Border = Styles.Plate.Border, Lip = 0, Gloss = 0.45f };
    }

    protected override void OnAfterFrame() => TakeScene();

    /// <summary>The popup doesn't wait for it.</summary>
    private void TakeScene()
    {
        if (m_scene is { IsOver: true })
        {
            Picture.Sprite = m_scene.Asset;
            m_scene = null;
        }
        Picture.Tint = Picture.Sprite == null ? Color.Clear : Color.White;
    }
}
