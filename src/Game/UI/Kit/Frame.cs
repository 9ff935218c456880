using Engine;

namespace BobbleRally;

/// <summary>A popup's window, and the dark layer behind it. While it is open, keys reach only this window.</summary>
public sealed class Frame : Component
{
    public const float OpenSeconds = 0.28f, CloseSeconds = 0.14f;

    public const float Darkness = 0.55f;

    private const float k_shadeSeconds = 0.15f, k_top = 90;

    private SceneObject? m_selectedBefore;

    public Panel Window { get; internal set; } = null!;
    public Picture Shade { get; internal set; } = null!;
    public Label Title { get; internal set; } = null!;

    /// <summary>What the popup's own widgets go into: the whole window, or what a poster leaves of it.</summary>
    public Component Content { get; internal set; } = null!;

    /// <summary>The width of the content.</summary>
    public float Room { get; internal set; }

    /// <summary>How far the shade has come, from 0 to 1.</summary>
    public float Dusk => Shade.Owner.Get<Group>() is { } group ? Math.Clamp(group.Alpha / Darkness, 0, 1) : 0;

    /// <summary>The window covers what stands at the top of the picture.</summary>
    public bool ReachesTop => Window.Box.Size.Y > Canvas.ReferenceSize.Y - 2 * k_top;

    public void Open()
    {
        Owner.SetActive(true);
        m_selectedBefore = EventSystem.Current?.Selected;
        Owner.FindBelow<Selectable>()?.Select();
        Window.ScaleTo(1, OpenSeconds, Ease.BackOut, from: 0.7f).FadeTo(1, 0.12f, from: 0);
        Shade.FadeTo(Darkness, k_shadeSeconds, from: 0);
    }

    public void Close(Action? then = null)
    {
        EventSystem.Current?.Select(m_selectedBefore);
        Shade.FadeTo(0, k_shadeSeconds);
        Window.FadeTo(0, CloseSeconds).ScaleTo(0.9f, CloseSeconds, Ease.QuadIn, then: () =>
        {
            Owner.SetActive(false);
            then?.Invoke();
        });
    }
}
