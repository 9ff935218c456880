using Engine;

namespace BobbleRally;

/// <summary>
/// Locks a button: the button and its picture become dark, a padlock hangs in front, and a tag below says what unlocks it. As long as nobody knows
/// whether it is locked, it keeps its colours and has an hourglass.
/// </summary>
public sealed class Lock : Component
{
    private static readonly Color s_shape = new(0.05f, 0.07f, 0.15f, 0.8f);

    public bool IsClosed
    {
        get;
        set
        {
            field = value;
            var button = Owner.Require<Button>();
            var look = Owner.Require<ButtonLook>();
            look.StyleWhenDisabled = value ? Styles.Locked with { Radius = look.Style.Radius } : look.Style;
            button.IsInteractable = !value;
            look.Show(button.State);        // it may have been disabled before, and looked otherwise
            Icon.Tint = value ? s_shape : Color.White;
            Padlock.Owner.SetActive(value);
            Tag.Owner.SetActive(value);
            Hourglass.Owner.SetActive(false);
        }
    }

    internal Picture Icon { get; set; } = null!;
    internal Picture Padlock { get; set; } = null!;
    internal Picture Hourglass { get; set; } = null!;
    internal Tag Tag { get; set; } = null!;

    /// <summary>Null unlocks the button.</summary>
    public void CloseFor(string? reason)
    {
        Tag.Text = reason ?? "";
        IsClosed = reason != null;
    }

    /// <summary>The answer comes in a moment.</summary>
    public void Wait()
    {
        IsClosed = false;
        Owner.Require<Button>().IsInteractable = false;
        Hourglass.Owner.SetActive(true);
    }
}
