// Shows every widget of the kit in every state, to be looked at and tried with mouse, keys and gamepad.
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Build makes all pages at once and hides them; from then on a tab only switches its page on or
/// off. What the pages contain comes from GalleryPages.
/// </summary>
public static class Gallery
{
    public const string Scene = "Gallery";

    /// <summary>
    /// The order here is the order of the tabs, and the first entry is the page that the gallery
    /// opens with.
    /// </summary>
    private static readonly (string Name, Func<Component> Build)[] s_pages =
    [
        ("Buttons", GalleryPages.Buttons), ("Gauges", GalleryPages.Gauges), ("Lists", GalleryPages.Lists),
        ("Windows", GalleryPages.Windows), ("Race", GalleryPages.Race),
    ];

    public static void Build(World world)
    {
        // An event system that exists already is kept. Without one, the assignment at the end of
        // this method would have nothing to act on.
        if (EventSystem.Current == null) BuildEvents(world);
        var screen = Kit.Canvas("Gallery").With(Backdrop());
        var tabs = Tabs(screen, out var first);
        var back = Kit.IconButton("Back", Styles.Blue, Sign.Back);
        back.Clicked += () => world.Scenes.Load(Game.k_firstScene);
        screen.With(
            back.At(Corner.TopLeft, 22, 18, 70, 62),
            Kit.Title("GALLERY", 50, Styles.Title with { Bottom = 0xffd45e }).At(Corner.TopLeft, 108, 20, 200, 60),
            tabs.At(Corner.Top, 40, 22, 690, 56),
            LongerTexts(screen).At(Corner.TopRight, 26, 24, 92, 48));
        EventSystem.Current!.FirstSelected = first.Owner;
    }

    private static void BuildEvents(World world) => world.Create("Events", owner =>
    {
        owner.Add<EventSystem>();
        owner.Add<InputModule>();
    });

    private static Stack Tabs(Canvas screen, out Toggle first)
    {
        var group = screen.Owner.Add<ToggleGroup>();
        var tabs = Kit.Line(10);
        first = null!;
        foreach (var (name, build) in s_pages)
        {
            var page = build();
            page.Owner.Name = name;
            page.In(screen).Fill();
            page.Owner.SetActive(false);
            var tab = Kit.Tab($"{name} tab", name, group).Size(130, 56).In(tabs);
            tab.Changed += isOn => Show(page, isOn);
            first ??= tab;
        }
        // Comes after the handlers are attached, as it is the Changed event that shows the first
        // page; until then they are all hidden.
        first.IsOn = true;
        return tabs;
    }

    /// <summary>
    /// A page fades in while it slides 60 units along X to its place. Hiding happens at once, so
    /// two pages never overlap during an animation.
    /// </summary>
    private static void Show(Component page, bool isShown)
    {
        page.Owner.SetActive(isShown);
        if (!isShown) return;
        page.FadeTo(1, 0.15f, from: 0).MoveTo(Vector2.Zero, 0.25f, Ease.CubicOut, from: new Vector2(60, 0));
    }

    /// <summary>A switch that makes all texts 40 % longer, to check that they still fit.</summary>
    private static Toggle LongerTexts(Canvas screen)
    {
        var toggle = Kit.Switch("Longer texts");
        toggle.Changed += isOn =>
        {
            screen.World.Own<TextTrial>().ExtraLength = isOn ? 0.4f : 0;
            // Labels on hidden pages are included, otherwise a page opened later would still be
            // arranged for the former length.
            foreach (var label in screen.Owner.FindAllBelow<Label>(withInactive: true)) label.Rearrange();
        };
        return toggle;
    }

    private static Panel Backdrop()
    {
        var sky = Kit.Panel("Sky", new PanelStyle(0x3d9df0, 0xd9f1fb, 0xd9f1fb, 0, Border: 0, Drop: 0, Blur: 0, Shadow: 0)).Fill();
        var grass = Kit.Panel("Grass", new PanelStyle(0x9ddc55, 0x5c9e36, 0x5c9e36, 0, Border: 0, Drop: 0, Blur: 0, Shadow: 0)).In(sky);
        // The anchors span the full width and a quarter of the height. With no size of its own,
        // the grass keeps these shares at any screen size.
        grass.Box.AnchorMin = Vector2.Zero;
        grass.Box.AnchorMax = new(1, 0.25f);
        grass.Box.SizeDelta = Vector2.Zero;
        return sky;
    }
}
