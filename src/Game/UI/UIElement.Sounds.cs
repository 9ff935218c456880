using Engine;

namespace BobbleRally;

public partial class UIElement
{
    /// <summary>Gives this object's buttons, and those below, their click sound. Buttons that belong to another element are left to that element.</summary>
    public static void TraverseChildren(SceneObject place)
    {
        foreach (var component in place.Components)
            if (component is Button button) GiveSound(button);
        foreach (var child in place.Children)
            if (child.Get<UIElement>() == null) TraverseChildren(child);
    }

    private static void GiveSound(Button button)
    {
        if (button.Owner.Get<UIOverrideButtonSound>() is { } own) own.Setup();
        else button.Clicked += () => button.World.Find<FrontEndAudio>()?.ClickOf(button).Play();
    }
}
