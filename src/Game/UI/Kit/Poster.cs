using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// What a popup is about: it stands large at the left of the window, in a place that fills the window from edge to edge, and may be taller than that.
/// </summary>
public sealed class Poster : Component
{
    /// <summary>What players have longed for is larger, and stands in rays of light.</summary>
    public const float Width = 450, GreatWidth = 620;

    private const float k_floor = 36, k_over = 54, k_air = 12, k_border = 6, k_radius = 34, k_spring = 0.45f, k_heart = 0.3f;

    private static readonly Sign s_clap = new(0.07f, [.. Enumerable.Range(0, Sunburst.Rays).Select(static ray =>
    {
        var way = Vector2.Transform(Vector2.UnitX, Matrix3x2.CreateRotation((ray + 0.5f) * MathF.Tau / Sunburst.Rays));
        return new[] { new Vector2(0.5f) + 0.34f * way, new Vector2(0.5f) + 0.46f * way };
    })]);

    private Panel m_shadow = null!, m_plate = null!, m_window = null!;
    private Animator m_sway = null!;
    private Picture? m_rays, m_companion;
    private Strokes? m_clap;
    private Topic m_topic = null!;
    private Loading<Sprite>? m_loading;
    private string? m_next;
    private float m_room;

    public Picture Picture { get; private set; } = null!;
    public Landscape Land { get; private set; } = null!;

    /// <param name="plate">Of the window's title, which takes the topic's colour.</param>
    public static Poster Build(Topic topic, float width, Panel window, Panel plate)
    {
        var poster = Interface.New<Box>("Poster").Owner.Add<Poster>();
        poster.m_plate = plate;
        poster.m_window = window;
        poster.Land = Landscape.Build(topic, k_radius - k_border).In(window).Fill(k_border);
        poster.In(window);
        var box = poster.Owner.Require<Box>();
        box.AnchorMin = Vector2.Zero;
        box.AnchorMax = Vector2.UnitY;
        box.Pivot = new(0, 0.5f);
        box.SizeDelta = new(width, 0);
        box.AnchoredPosition = Vector2.Zero;
        if (width >= GreatWidth || topic.Scene == "bolt") poster.m_rays = Sunburst.AddTo(poster.AddStage(below: 260));
        poster.m_shadow = Kit.Panel("Shadow", Styles.Glass).In(poster);
        poster.Picture = Interface.New<Picture>("Picture").In(poster);
        poster.Picture.KeepsShape = true;
        poster.Picture.IsHitTarget = false;
        poster.m_sway = poster.Picture.Owner.Add<Animator>();
        poster.m_sway.Controller = ScreenMotion.Swaying;
        poster.Show(topic);
        return poster;
    }

    /// <summary>Two toys clap their hands. Both wave with the same one, so the second is shown as in a mirror.</summary>
    public void Accompany(Sprite? companion)
    {
        m_companion = Interface.New<Picture>("Companion").In(this);
        m_companion.Sprite = companion;
        m_companion.IsHitTarget = false;
        m_companion.Owner.Add<Mirrored>();
        m_clap = Kit.Sign(s_clap, Color.Rgb(0xffd83d)).In(this);
        m_clap.Owner.SetSiblingIndex(1);        // behind their hands
        Fit();
    }

    public void Show(Topic topic)
    {
        m_topic = topic;
        m_loading = null;
        m_next = topic.Scene;
        Put(topic.Picture);
        m_sway.IsEnabled = topic.Scene != null;
        m_shadow.Owner.SetActive(topic.Foot != null);
        Land.Show(topic);
        m_rays?.Tint = Color.Rgb(topic.Light);
        m_window.Style = topic.Ground with { Radius = k_radius, Border = k_border, Drop = 12, Blur = 26, Shadow = 0.5f };
        m_plate.Style = topic.Colour with { Edge = topic.Ground.Edge, Radius = Styles.Plate.Radius, Border = Styles.Plate.Border, Lip = 0, Gloss = 0.45f };
    }

    /// <summary>For what moves or burns: it never leaves the window.</summary>
    /// <param name="below">How far it reaches below the paper at the right.</param>
    public Box AddStage(float below = 40)
    {
        var stage = Interface.New<Box>("Stage").In(this).Fill(k_border);
        stage.SizeDelta += new Vector2(below, 0);
        stage.AnchoredPosition += new Vector2(below / 2, 0);
        stage.Owner.Add<Clip>();
        return stage;
    }

    /// <summary>As large as it can be: its head is above the edge of the window, and there is air between it and what it says.</summary>
    private void Fit()
    {
        const float Flight = 124, Share = 0.49f, Beside = 0.2265f, Hands = 0.325f, Flash = 0.26f;     // their hands touch
        if (Picture.Sprite == null) return;
        m_room = m_window.Box.SizeDelta.Y;
        bool isPair = m_companion?.Sprite != null;
        var (floor, over) = m_topic.Foot == null ? (0, Flight) : (k_floor, k_over);        // what flies bursts out of the window
        float above = 0.5f + (m_topic.Foot ?? 0.5f), width = Owner.Require<Box>().SizeDelta.X, aside = isPair ? Beside * width : 0;
        Place(Picture, -aside);
        if (isPair)
        {
            Place(m_companion!, aside);
            m_clap!.At(Corner.Bottom, -k_air, k_floor + Hands * width, Flash * width, Flash * width);
        }
        float middle = m_topic.Aside * Picture.Box.SizeDelta.X - k_air;
        m_rays?.Box.AnchoredPosition = new(width / 2 + middle, floor + k_heart * m_room);
        PlaceShadow(m_shadow, Corner.Bottom, middle, k_floor, 0.74f * above * Picture.Box.SizeDelta.X + 2 * aside);       // vehicles have air on all sides

        void Place(Picture picture, float x)
        {
            var shape = picture.Sprite!.Size;
            var size = shape * MathF.Min((isPair ? Share : m_topic.Size) * width / shape.X, (m_room - floor + over) / (above - m_topic.Air) / shape.Y);
            picture.Box.Pivot = new(0.5f, m_topic.Foot == null ? 0.5f : 1 - above);
            picture.At(Corner.Bottom, x - k_air, floor - (1 - above) * size.Y, size.X, size.Y);
        }
    }

    protected override void OnAfterFrame()
    {
        if (m_topic.Scene != null && m_room != m_window.Box.SizeDelta.Y) Fit();
        if (m_next != null) m_loading = World.Resources.Load<Sprite>($"pictures/topics/{m_next}");
        m_next = null;
        if (m_loading is not { IsOver: true }) return;
        Put(m_loading.Asset);
        m_loading = null;
    }

    private void Put(Sprite? picture)
    {
        Picture.Sprite = picture;
        Picture.Owner.SetActive(picture != null);
        Fit();
        if (picture != null) Picture.ScaleTo(1, k_spring, Ease.BackOut, from: 0.5f);
    }

    /// <summary>Between the wheels or feet of a picture. It is nothing but the soft shadow of a panel, which falls clear of it.</summary>
    /// <param name="floor">Where what is nearest touches the ground.</param>
    internal static void PlaceShadow(Panel shadow, Corner corner, float x, float floor, float width)
    {
        float depth = 0.2f * width, drop = 2 * depth;
        shadow.At(corner, x, floor + drop - 0.1f * depth, width, depth);
        shadow.Style = new(0, 0, 0, depth / 2, Border: 0, Alpha: 0, Drop: drop, Blur: 0.9f * depth, Shadow: 0.72f, Shade: 0x382238);
    }
}
