using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Builds the pointer to the first race, and the speech bubbles of the hints.</summary>
internal static class GarageHintLayout
{
    private const float k_right = GarageRows.Width + 46, k_width = 372;

    public static void AddTo(UIVehicleScreen screen)
    {
        var hints = screen.Hints;
        hints.FtuePointer = Pointer("First race").In(screen).At(Corner.BottomRight, GarageRows.Width + 36, 24, 92, 92);
        hints.Message1 = Bubble(screen, "GARAGE_HINT_UPGRADE", 142, out _, selectionEvent: null).Owner.Add<UIVehicleFTUE>();
        hints.Message2 = NextVehicle(screen, out var understood);
        hints.UpgradePrompt = Bubble(screen, "GARAGE_HINT_COINS", 166, out var reminded, UIVehicleScreen.k_UpgradePromptButtonSelect);
        hints.Message1.m_ftueIndex = "1";
        hints.Message2.m_ftueIndex = "2";
        hints.Message2Button = understood!;
        hints.UpgradePromptButton = reminded!;
        understood!.Navigation = new Navigation(NavigationMode.None);
        understood.Clicked += screen.OnFTUEFullOKClicked;
        reminded!.Clicked += screen.OnUpgradePromptDismissed;
    }

    /// <summary>A finger that points from the left, where it hides neither its subject nor anything else.</summary>
    public static Box Pointer(string name)
    {
        var side = Interface.New<Box>(name);
        side.Owner.LocalRotation = Pose.Turn(90);
        Kit.Icon("pointer", "Pointer").In(side).Fill().Owner.Add<Animator>().Controller = ScreenMotion.Pointing;
        return side;
    }

    /// <summary>Shows what the next vehicle can do, and then says how to get it.</summary>
    private static UIVehicleFTUE NextVehicle(UIVehicleScreen screen, out Button? understood)
    {
        var hints = screen.Hints;
        const float Scene = 560, Width = Scene + 48, Height = 432, Top = 94;        // below the top bar in every window
        var bubble = Bubble(screen, "", Top, out understood, UIVehicleScreen.k_FTUEMessage2ButtonSelect, tail: 26)
            .At(Corner.TopRight, k_right, Top, Width, Height);
        hints.NextVehicleLand = Landscape.Build("toy-truck", 18).In(bubble).At(Corner.Top, 0, 76, Scene, 168);
        hints.NextVehiclePicture = Snapshot.Show(null, hints.NextVehicleLand, new(Scene / 2, 82), 226);
        hints.NextVehicleTitle = Kit.Title("", 34, Styles.Dark, "Next name").In(bubble).At(Corner.Top, 20, 22, Scene - 60, 42);
        hints.NextVehicleText = Kit.Text("", Styles.SmallSize, Styles.Dark, "Next text").In(bubble).At(Corner.Top, 0, 250, Scene, 92);
        // The vehicle's name and stage stand at the bubble's upper corner.
        bubble.Owner.Child("Speaker")!.Require<Picture>().At(Corner.BottomLeft, 28, 8, 88, 88);
        return bubble.Owner.Add<UIVehicleFTUE>();
    }

    /// <param name="selectionEvent">The event that gives the bubble's button the focus. None: the bubble has no button.</param>
    /// <param name="tail">How far below the bubble's upper edge the tail points to what the hint speaks of.</param>
    private static Box Bubble(UIVehicleScreen screen, string text, float top, out Button? button, string? selectionEvent, float tail = 54)
    {
        const float Foot = 90;
        float foot = selectionEvent == null ? 0 : Foot;
        var bubble = Interface.New<Box>(text).In(screen).At(Corner.TopRight, k_right, top, k_width, 148 + foot);
        Kit.AddPaper(bubble, Corner.TopRight, -12, tail);
        PlayerFace.Icon("Speaker").In(bubble).At(Corner.TopLeft, -40, -46, 100, 100);
        var words = Kit.Text(text, Styles.SmallSize, Styles.Dark).In(bubble).Fill();
        words.Box.SizeDelta = new Vector2(-48, -44 - foot);
        words.Box.AnchoredPosition = new Vector2(0, foot / 2 - 8);
        button = null;
        if (selectionEvent == null) return bubble;
        button = Kit.Button("OK", Styles.Green, "BUTTON_OK", 28).In(bubble).At(Corner.Bottom, 0, 20, 170, 62);
        button.Owner.Add<UINavigationController>().SelectionEvent = selectionEvent;
        return bubble;
    }
}
