using Engine;

namespace BobbleRally;

/// <summary>A row of a stage's leaderboard: place, name, result, and the star for beating this ghost.</summary>
public sealed class BoardRow : Component
{
    public const float Width = 336, Height = 40, Pitch = 46;

    private const float k_standsOut = 6;

    private static readonly PanelStyle
        s_own = Styles.Yellow with { Radius = 14, Lip = 0, Border = 3, Edge = 0xffffff, Drop = 4, Blur = 8 },
        s_others = new(0x3b5394, 0x32488b, 0x3b5394, 10, Border: 0, Drop: 0, Blur: 0, Shadow: 0);

    public Panel Plate { get; internal set; } = null!;
    public Label Place { get; internal set; } = null!;
    public Label Name { get; internal set; } = null!;
    public Label Result { get; internal set; } = null!;
    public Picture Face { get; internal set; } = null!;

    /// <summary>Dark until the player has beaten this ghost.</summary>
    public Picture Star { get; internal set; } = null!;

    /// <summary>An arrow in the place of the star, which shows that the player has risen to this row.</summary>
    internal Strokes Rise { get; set; } = null!;

    /// <summary>The player's own row is yellow and larger.</summary>
    public bool IsOwn
    {
        get;
        set
        {
            field = value;
            float more = value ? 2 * k_standsOut : 0;
            Plate.Style = value ? s_own : s_others;
            Plate.At(Corner.Middle, 0, 0, Width + more, Height + more / 3);
            Place.Style = Name.Style = Result.Style = value ? Styles.Dark : Styles.Light;
        }
    }

    /// <summary>One of the two whose results are compared. There is no star for that.</summary>
    public void Show(string place, Sprite? face, string name, string result)
    {
        (Place.Text, Name.Text, Result.Text) = (place, name, result);
        Face.Sprite = face;
        Mark(null);
    }

    /// <param name="isWon">Whether the player has won this row's star. Null if it has none.</param>
    /// <param name="hasRisen">The player has just risen to this row.</param>
    public void Mark(bool? isWon, bool hasRisen = false)
    {
        Star.Owner.SetActive(isWon != null);
        Star.Tint = isWon == true ? Color.White : StarRow.Missing;
        Rise.Owner.SetActive(hasRisen);
    }
}
