using Engine;

namespace BobbleRally;

/// <summary>Locks a button: the button and its picture become dark, a padlock hangs in front, and a tag below says what unlocks it.</summary>
public sealed class Lock : Component
{
    private static readonly Color s_shape = new(0.05f, 0.07f, 0.15f, 0.8f);

    private bool m_isClosed;

    public bool IsClosed
    {
        get => m_isClosed;
        set
        {
            m_isClosed = value;
            var look = Owner.Require<ButtonLook>();
            look.StyleWhenDisabled = value ? Styles.Locked with { Radius = look.Style.Radius } : null;
            Owner.Require<Button>().IsInteractable = !value;
            Icon.Tint = value ? s_shape : Color.White;
            Padlock.Owner.SetActive(value);
            Tag.Owner.SetActive(value && Tag.Text != "");
        }
    }

    internal Picture Icon { get; set; } = null!;
    internal Picture Padlock { get; set; } = null!;
    internal Tag Tag { get; set; } = null!;

    /// <summary>Null unlocks the button.</summary>
    public void CloseFor(string? reason)
    {
        Tag.Text = reason ?? "";
        IsClosed = reason != null;
    }
}
