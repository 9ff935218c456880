using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The first step in the template of every screen and popup. The widgets follow after that. ScreenTour has examples.</summary>
public static class ScreenBuilding
{
    /// <summary>Adds a full screen whose ways in and out are those of this controller.</summary>
    public static T AddScreen<T>(this SceneObject owner, AnimationController motion) where T : ScreenBase, new()
    {
        owner.Add<Canvas>();
        owner.Add<Group>();
        owner.Add<Animator>().Controller = motion;
        var screen = owner.Add<T>();
        screen.EnableUIControlTransitionIn = true;
        return screen;
    }

    /// <summary>Adds a window above everything else, with its title and its ways in and out. The back key only closes it.</summary>
    public static T AddPopup<T>(this SceneObject owner, float width, float height, out Frame frame) where T : PopupBase, new()
    {
        var popup = owner.AddScreen<T>(ScreenMotion.Popup);
        popup.BackButtonSwitch = ScreenBase.BackButtonSwitchType.None;
        frame = Kit.Popup(ScreenMotion.PopupFrame, "", width, height).In(popup);
        return popup;
    }

    /// <summary>Adds the text of the window, between its title and the part at the bottom.</summary>
    public static Label AddBody(this Frame frame, float foot)
    {
        const float Head = 52, Side = 40;
        var body = Kit.Text("", 26, name: "Body").In(frame.Window).Fill();
        body.Box.SizeDelta = new Vector2(-2 * Side, -Head - foot);
        body.Box.AnchoredPosition = new Vector2(0, (foot - Head) / 2);
        return body;
    }
}
