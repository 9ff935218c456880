namespace Engine;

public class Toggle : Selectable, IClickHandler, ISubmitHandler
{
    private bool m_isOn;

    public bool IsOn
    {
        get => m_isOn;
        set => Set(value, tells: true);
    }

    /// <summary>Shown while it is on.</summary>
    public SceneObject? Mark { get; set; }

    /// <summary>Of those in a group, one at most is on.</summary>
    public ToggleGroup? Group
    {
        get;
        set
        {
            field?.Leave(this);
            field = value;
            value?.Join(this);
        }
    }

    public event Action<bool>? Changed;

    /// <summary>Without an event: for showing what is already so.</summary>
    public void SetQuietly(bool isOn) => Set(isOn, tells: false);

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        SelectByPointer();
        Flip();
    }

    public virtual void OnSubmit(InterfaceEvent happening)
    {
        happening.Use();
        Flip();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Mark?.SetActive(m_isOn);
    }

    protected override void OnDestroyed() => Group?.Leave(this);

    private void Flip()
    {
        if (IsUsable) IsOn = !IsOn;
    }

    private void Set(bool isOn, bool tells)
    {
        if (isOn == m_isOn || !isOn && Group is { AllowsNone: false } && Group.On == this) return;
        m_isOn = isOn;
        Mark?.SetActive(isOn);
        Group?.TakeNote(this);
        if (tells) Changed?.Invoke(isOn);
    }
}

/// <summary>Toggles of which one at most is on, such as tabs.</summary>
public sealed class ToggleGroup : Component
{
    private readonly List<Toggle> m_members = [];

    /// <summary>Off: the one that is on goes off only when another goes on.</summary>
    public bool AllowsNone { get; set; }

    public Toggle? On { get; private set; }

    internal void Join(Toggle toggle)
    {
        m_members.Add(toggle);
        TakeNote(toggle);
    }

    internal void Leave(Toggle toggle)
    {
        m_members.Remove(toggle);
        if (On == toggle) On = null;
    }

    internal void TakeNote(Toggle changed)
    {
        if (!changed.IsOn)
        {
            if (On == changed) On = null;
            return;
        }
        On = changed;
        foreach (var other in m_members.ToArray())
            if (other != changed) other.IsOn = false;
    }
}
