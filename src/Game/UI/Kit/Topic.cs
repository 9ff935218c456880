using Engine;

namespace BobbleRally;

/// <summary>What a popup is about: a picture, and the colour that the matter has elsewhere, such as that of the button that leads to it.</summary>
/// <param name="Size">For pictures with much or little air around them.</param>
/// <param name="Foot">How far below its middle the picture stands on the ground, as a share of its height. None: it hangs in the air.</param>
/// <param name="Air">How much of the picture's height is empty above its head.</param>
/// <param name="Aside">How far to the right of the picture's middle it stands, as a share of the width: flames need room behind it.</param>
public sealed record Topic(Sprite? Picture, PanelStyle Colour, float Size = 0.94f, float? Foot = 0.475f, float Air = 0, float Aside = 0)
{
    private const string k_meadow = "SET_FOREST";

    /// <summary>Where it is, so that not all popups look the same: the name of a picture in content/pictures/worlds. Worlds have that of their set.</summary>
    public string Place { get; init; } = k_meadow;

    /// <summary>In the place of the picture: the name of one in content/pictures/topics, on which toys play what the popup is about.</summary>
    public string? Scene { get; init; }

    /// <summary>What fills the ground behind the picture.</summary>
    public string Land => LandOf(Engine.World.Current.Resources.Has<Texture>(LandOf(Place)) ? Place : k_meadow);

    /// <summary>Of rays behind the picture: cream would be grey before a violet sky.</summary>
    public uint Light => Place is "SET_LIGHTS" or "SET_NIGHT" ? 0xd49cff : Styles.Cream;

    /// <summary>The ground of small pictures: brighter than a button.</summary>
    public PanelStyle Ground => new(Lighter(0.25f), Colour.Bottom, Lighter(0.45f), 22, Border: 3, Drop: 0, Blur: 0, Shadow: 0);

    /// <summary>Toys play what the icon means.</summary>
    public static implicit operator Topic(string icon)
    {
        var (place, colour) = SettingOf(icon);
        var (size, foot) = icon == "rocket" ? (1.4f, default(float?)) : (0.94f, 0.475f);
        return new(null, colour, size, foot) { Place = place, Scene = icon };
    }

    private static (string Place, PanelStyle Colour) SettingOf(string icon) => icon switch
    {
        "bolt" => ("SET_LIGHTS", Styles.Purple),
        "broken" => ("rain", Styles.Red),
        "bulb" => ("lighthouse", Styles.Blue),
        "cart" => ("market", Styles.Green),
        "disk" => ("snow", Styles.Blue),
        "friends" => ("circus", Styles.Green),
        "gem" => ("snow", Styles.Purple),
        "globe" => ("ridge", Styles.Blue),
        "heart" => ("cottage", Styles.Green),
        "hourglass" => ("oasis", Styles.Blue),
        "route" => ("station", Styles.Green),
        "moon" => ("SET_LIGHTS", Styles.Purple),
        "piggy" => ("SET_MINES", Styles.Yellow),
        "rocket" => ("SET_CANYON", Styles.Blue),
        "swords" => ("SET_NIGHT", Styles.Purple),
        "trophy" => (k_meadow, Styles.Red),
        "tv" => ("cottage", Styles.Purple),
        "wrench" => ("works", Styles.Yellow),
        _ => (k_meadow, Styles.Blue),
    };

    private static string LandOf(string place) => $"pictures/worlds/{place}";

    private uint Lighter(float share) => Color.Blend(Color.Rgb(Colour.Top), Color.White, share).ToRgb();
}
