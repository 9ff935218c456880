using Engine;

namespace BobbleRally.Drov;

/// <summary>Gives an object an id for test drivers. If the text is set in code, the id is the same in every run.</summary>
public sealed class Sticky : Component
{
    private string? m_uniqueGuid;

    /// <summary>Random unless it has been set.</summary>
    public string UniqueGuid
    {
        get => m_uniqueGuid ??= Guid.NewGuid().ToString();
        set
        {
            m_uniqueGuid = value;
            IsUnsafe = false;
        }
    }

    public bool IsUnsafe { get; private set; } = true;

    public string StickyId => $"Drov-{(IsUnsafe ? "UNSAFE-" : "")}{UniqueGuid}";

    [ForPhones] public string Path => Element.ConstructXPath(Owner);

    [ForPhones] public string Name => Owner.Name;

    protected override void OnStarted()
    {
        if (Owner.Components.Count(component => component is Sticky) > 1)
            throw new InvalidOperationException("Drov.Sticky Error - You cannot attach more than one Sticky component to a single game object.");
    }
}
