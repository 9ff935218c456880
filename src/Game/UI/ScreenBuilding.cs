using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The first step in the template of every screen and popup. The widgets follow after that.</summary>
public static class ScreenBuilding
{
    /// <summary>The height of the part with the answers.</summary>
    public const float Foot = 122;

    private const float k_answer = 78;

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

    /// <summary>Catches every press and the pointer before they reach what lies below, even where the popup shows nothing.</summary>
    public static void AddShield(this ScreenBase popup)
    {
        var shield = Interface.New<Picture>("Shield").In(popup).Fill();
        shield.Tint = Color.Clear;
    }

    /// <summary>Adds the text of the window, between its title and the answers. Its letters are as large as those on the buttons.</summary>
    /// <param name="above">The room for something between text and answers.</param>
    public static Label AddBody(this Frame frame, float above = 0)
    {
        const float Head = 46, Side = 30, Air = 24;
        var body = Kit.Text("", 38, Styles.Dark, "Body").In(frame.Content).Fill();
        body.Box.SizeDelta = new Vector2(-2 * Side, -Head);
        body.Box.AnchoredPosition = new Vector2(0, -Head / 2);
        var paper = frame.Content.Owner.Add<Paper>();
        paper.Body = body;
        paper.Rest = Head + Air;
        paper.Lift(Foot + above);
        return body;
    }

    /// <summary>Adds short facts between the text and the answers, each with its icon in a row of its own.</summary>
    public static void AddFacts(this Frame frame, IReadOnlyList<(string Icon, string Text)> facts)
    {
        const float Height = 72, Gap = 8, Side = 20;
        float width = frame.Room - 2 * Side, height = facts.Count * (Height + Gap);
        var rows = Kit.Column(Gap).In(frame.Content).At(Corner.Bottom, 0, Foot, width, height);
        foreach (var (icon, text) in facts) Kit.Fact("Fact", icon, BraskCore.Localise(text), width - 92, out _).Size(width, Height).In(rows);
        frame.Content.Owner.Require<Paper>().Lift(height);
    }

    /// <summary>Adds the answers at the bottom of the window. No is smaller than yes.</summary>
    /// <param name="areEqual">Neither answer is preferable.</param>
    public static void AddAnswers(this Frame frame, Button? no, Button yes, bool areEqual = false)
    {
        const float Gap = 20, Most = 480;
        float room = MathF.Min(frame.Room - 2 * Gap, Most);
        float right = no == null ? 0.6f * room : (room - Gap) * (areEqual ? 0.5f : 0.56f);
        yes.Size(right, k_answer);
        no?.Size(room - Gap - right, k_answer);
        Kit.Line(Gap, no, yes).In(frame.Content).At(Corner.Bottom, 0, (Foot - k_answer) / 2 + 6, frame.Room, k_answer);
    }

    /// <summary>Adds a way back beside the button that accepts.</summary>
    public static Button AddAnswers(this Frame frame, Button yes, Action accept, Action refuse, string no = "BUTTON_CANCEL", bool areEqual = false)
    {
        var cancel = Kit.Button("Cancel", Styles.Blue, no, areEqual ? 32 : 28);
        frame.AddAnswers(cancel, yes, areEqual);
        cancel.Clicked += refuse;
        yes.Clicked += accept;
        return cancel;
    }

    /// <summary>Adds the only answer.</summary>
    public static Button AddAnswer(this Frame frame, ScreenBase popup, Action act, string text = "BUTTON_OK")
    {
        var button = Kit.Button("Confirm", Styles.Green, text, 32);
        frame.AddAnswers(null, button);
        button.Clicked += act;
        popup.FirstSelectedUIObject = button;
        return button;
    }
}
