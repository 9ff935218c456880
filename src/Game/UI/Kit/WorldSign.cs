using Engine;

namespace BobbleRally;

/// <summary>Shows the name of a world.</summary>
public sealed class WorldSign : Component
{
    public Label Name { get; internal set; } = null!;
    public Label Note { get; internal set; } = null!;

    internal Picture Icon { get; set; } = null!;
    internal Picture Star { get; set; } = null!;

    /// <param name="asksForStars">The note is a number of stars, and gets a star as its icon.</param>
    public void Show(string name, Sprite? picture, Color colour, string note, bool asksForStars)
    {
        Name.Text = name;
        Note.Text = note;
        Icon.Sprite = picture;
        Star.Owner.SetActive(asksForStars);
        var panel = Owner.Require<Panel>();
        panel.Style = panel.Style with { Top = colour.ToRgb(), Bottom = Color.Blend(colour, Color.Black, 0.4f).ToRgb() };
    }
}
