using Engine;

namespace BobbleRally;

/// <summary>Closes a button: it goes dark, its picture is only a shape, and a lock hangs before it. A tag below says what opens it.</summary>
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

    /// <summary>None: it is open.</summary>
    public void CloseFor(string? reason)
    {
        Tag.Text = reason ?? "";
        IsClosed = reason != null;
    }
}
