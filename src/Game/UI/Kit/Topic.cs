using Engine;

namespace BobbleRally;

/// <summary>What a popup is about: a picture, and the colour that the matter has elsewhere, such as that of the button that leads to it.</summary>
/// <param name="Size">For pictures with much or little air around them.</param>
/// <param name="Foot">How far below its middle the picture stands on the ground, as a share of its height. None: it has its own shadow.</param>
public sealed record Topic(Sprite? Picture, PanelStyle Colour, float Size = 1, float? Foot = 0.48f)
{
    /// <summary>The ground in front of which the picture stands: brighter than a button.</summary>
    public PanelStyle Ground => new(Lighter(0.25f), Colour.Bottom, Lighter(0.45f), 22, Border: 3, Drop: 0, Blur: 0, Shadow: 0);

    /// <summary>An icon says enough.</summary>
    public static implicit operator Topic(string icon) => new(Kit.Sprite(icon), ColourOf(icon), Foot: FootOf(icon));

    private static PanelStyle ColourOf(string icon) => icon switch
    {
        "calendar" or "trophy" => Styles.Red,
        "cart" or "heart" or "map" or "toy-friends" => Styles.Green,
        "bolt" or "gem" or "gift" or "moon" or "swords" or "tv" => Styles.Purple,
        "chest" or "coin" or "piggy" or "star" or "wrench" => Styles.Yellow,
        _ => Styles.Blue,
    };

    private static float FootOf(string icon) => icon switch
    {
        "toy-friends" => 0.31f,
        "chest" => 0.36f,
        _ => 0.48f,
    };

    private uint Lighter(float share) => Color.Blend(Color.Rgb(Colour.Top), Color.White, share).ToRgb();
}
