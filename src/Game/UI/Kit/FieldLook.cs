using Engine;

namespace BobbleRally;

/// <summary>Gives a text field a rim when it is in focus.</summary>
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

/// <summary>Lets the knob of a slider grow when it is pressed, and gives it a rim when it is in focus.</summary>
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
