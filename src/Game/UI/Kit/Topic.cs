using Engine;

namespace BobbleRally;

/// <summary>What a popup is about: a picture, and the colour that the matter has elsewhere, such as that of the button that leads to it.</summary>
/// <param name="Picture">None: toys play a scene instead, or there is only the land.</param>
/// <param name="Size">For pictures with much or little air around them.</param>
/// <param name="Foot">How far below its middle the picture stands on the ground, as a share of its height. None: it hangs in the air.</param>
public sealed record Topic(Sprite? Picture, PanelStyle Colour, float Size = 1, float? Foot = 0.48f)
{
    private const string k_meadow = "SET_FOREST";

    /// <summary>The world in which it stands, by the name of its set.</summary>
    public string World { get; init; } = k_meadow;

    /// <summary>The name of a picture in content/pictures/topics, which shows toys in that world.</summary>
    public string? Scene { get; init; }

    /// <summary>What fills the ground behind the picture.</summary>
    public string Land
    {
        get
        {
            string own = $"pictures/worlds/{World}";
            return Scene != null ? $"pictures/topics/{Scene}" : Engine.World.Current.Resources.Has<Texture>(own) ? own : $"pictures/worlds/{k_meadow}";
        }
    }

    /// <summary>The ground of small pictures: brighter than a button.</summary>
    public PanelStyle Ground => new(Lighter(0.25f), Colour.Bottom, Lighter(0.45f), 22, Border: 3, Drop: 0, Blur: 0, Shadow: 0);

    /// <summary>A toy that the game has, or a scene in which its toys play what the icon means.</summary>
    public static implicit operator Topic(string icon) => ToyOf(icon) is var (toy, size, foot)
        ? new(Kit.Sprite(toy), ColourOf(icon), size, foot) { World = WorldOf(icon) }
        : new(null, ColourOf(icon)) { World = WorldOf(icon), Scene = icon };

    private static PanelStyle ColourOf(string icon) => icon switch
    {
        "broken" or "calendar" or "trophy" => Styles.Red,
        "cart" or "friends" or "heart" or "karts" or "map" => Styles.Green,
        "bolt" or "gem" or "gift" or "moon" or "swords" or "tv" => Styles.Purple,
        "chest" or "coin" or "piggy" or "star" or "wrench" => Styles.Yellow,
        _ => Styles.Blue,
    };

    /// <summary>Where it belongs, so that not all popups look the same.</summary>
    private static string WorldOf(string icon) => icon switch
    {
        "chest" or "gem" or "lock" => "SET_MINES",
        "calendar" or "trophy" or "hourglass" or "rocket" => "SET_CANYON",
        "bolt" or "swords" => "SET_LIGHTS",
        "moon" => "SET_NIGHT",
        "globe" or "tv" or "wrench" or "cart" => "SET_CITY",
        _ => k_meadow,
    };

    /// <summary>What the game has as a toy, with its size and its foot.</summary>
    private static (string Toy, float Size, float Foot)? ToyOf(string icon) => icon switch
    {
        "toy-truck" => (icon, 1.1f, 0.29f),
        "chest" => (icon, 1.05f, 0.35f),
        "gem" => ("gems-3", 1.1f, 0.39f),
        _ => null,
    };

    private uint Lighter(float share) => Color.Blend(Color.Rgb(Colour.Top), Color.White, share).ToRgb();
}
