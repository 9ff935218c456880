namespace Engine;

/// <summary>Opacity and interactivity of everything here and below.</summary>
public sealed class Group : Component
{
    /// <summary>Taken as it is given, below 0 and above 1 too; what is drawn stays between.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>How much it gives way to something above it, from 0 to 1. Animations don't touch this.</summary>
    public float Retreat { get; set; }

    /// <summary>Off: the pointer reaches what lies behind.</summary>
    public bool BlocksPointer { get; set; } = true;

    /// <summary>Off: what is below looks and acts disabled.</summary>
    public bool IsInteractable
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            foreach (var selectable in Owner.FindAllBelow<Selectable>()) selectable.RefreshLook();
        }
    } = true;

    internal override void RunningChanged() => World.Own<CanvasOrder>().Forget();
}
