using Engine;

namespace BobbleRally;

/// <summary>A text field in focus has a rim.</summary>
public sealed class FieldLook : Component
{
    protected override void OnStarted()
    {
        var field = Owner.Require<TextField>();
        var panel = Owner.Require<Panel>();
        var style = panel.Style;
        field.StateChanged += state => panel.Style = state switch
        {
            SelectableState.Highlighted or SelectableState.Pressed => style with { Edge = 0x2580ea, Rim = 3 },
            SelectableState.Disabled => style.Disabled,
            _ => style,
        };
    }
}

/// <summary>The knob of a slider grows under the finger and has a rim in focus.</summary>
public sealed class SliderLook : Component
{
    public Panel Knob { get; internal set; } = null!;

    protected override void OnStarted()
    {
        var style = Knob.Style;
        var slider = Owner.Require<Slider>();
        slider.StateChanged += Show;
        Show(slider.State);

        void Show(SelectableState state)
        {
            Knob.Style = state switch
            {
                SelectableState.Highlighted => style.Focused with { Edge = 0x2580ea },
                SelectableState.Disabled => style.Disabled,
                _ => style,
            };
            Knob.ScaleTo(state == SelectableState.Pressed ? 1.15f : 1, 0.15f, Ease.BackOut);
        }
    }
}
