using Engine;

namespace BobbleRally;

/// <summary>
/// A volume. With keys and gamepad the player first takes hold of it: until then up and down lead past it, and from then on only left
/// and right do anything.
/// </summary>
public sealed class UIOptionsSlider : Slider, ISubmitHandler
{
    private static readonly Color s_held = Color.Rgb(0xff7a5c);

    public bool IsHeld { get; private set; }

    internal Graphic NotchImage { get; set; } = null!;

    public void Gamepad_SetControl(bool activated)
    {
        IsHeld = activated;
        NotchImage.Tint = activated ? s_held : Color.White;
    }

    public void OnSubmit(InterfaceEvent happening)
    {
        happening.Use();
        Gamepad_SetControl(!IsHeld);
    }

    public override void OnMove(MoveEvent move)
    {
        bool isSideways = move.Direction is MoveDirection.Left or MoveDirection.Right;
        if (IsHeld == isSideways) base.OnMove(move);
        else move.Use();
    }

    public override void OnDeselect(InterfaceEvent happening)
    {
        base.OnDeselect(happening);
        Gamepad_SetControl(false);
    }
}
