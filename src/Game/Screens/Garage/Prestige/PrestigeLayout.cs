/*
 * Builds the prestige popup and hands its pieces to the components that run it. Build puts popup,
 * panel and frame on one object and stacks the window's content from crowns down to buttons. When
 * its data arrives, the popup writes the price and calls ShowCrowns, so Build must have set its
 * properties by then.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Beside the offer, nothing but the vehicle in its new coat.</summary>
internal static class PrestigeLayout
{
    private const float k_in = 0.32f, k_out = 0.16f, k_crown = 100, k_width = 464;

    /// <summary>One for each prestige.</summary>
    private static readonly string[] s_crowns = ["crown-bronze", "crown-silver", "crown"];

    private static readonly PanelStyle s_gain = Styles.Row with { Top = 0xfff7d6, Bottom = 0xffdf85, Edge = 0xffb52e, Border = 5 };

    /// <summary>
    /// The names must match those given in Build. Each clip's last call gives the back button back,
    /// so its time has to stay the clip's length. The window is 492 wide and 24 from the edge, 516
    /// together, so a shift of 520 takes it just out of the picture.
    /// </summary>
    private static readonly AnimationController s_motion = ScreenMotion.Transitions(
        new AnimationClip()
            .Fade("Shade", Frame.Darkness, k_in, from: 0)
            .Move("Window", Vector2.Zero, k_in, Ease.BackOut, from: new(520, 0))
            .Call<UIPrestigePanel>(0, panel => panel.OnPrestigeAnimationInBegin())
            .Call<UIPrestigePanel>(k_in, panel => panel.OnPrestigeAnimationInComplete()),
        new AnimationClip()
            .Fade("Shade", 0, k_out)
            .Move("Window", new(520, 0), k_out, Ease.QuadIn)
            .Call<UIPrestigePanel>(0, panel => panel.OnPrestigeAnimationOutBegin())
            .Call<UIPrestigePanel>(k_out, panel => panel.OnPrestigeAnimationOutComplete()));

    public static void Build(SceneObject owner)
    {
        var popup = owner.AddScreen<UIPrestigePopup>(s_motion);
        popup.BackButtonSwitch = ScreenBase.BackButtonSwitchType.None;
        var shade = Interface.New<Picture>("Shade").In(popup).Fill();
        shade.Tint = Color.Rgb(0x241a6a) with { A = 0.16f };
        // Without this, the panel would look for a graphic on its own object, but the shade is a
        // separate one.
        owner.Add<UIPrestigePanel>().PrestigeBackground = shade;
        var window = Kit.Panel("Window", Styles.Window).In(popup).At(Corner.Right, 24, 0, k_width + 28, 640);
        var frame = owner.Add<Frame>();
        frame.Shade = shade;
        frame.Content = frame.Window = window;
        popup.Crowns = Kit.Line(22).In(window).At(Corner.Top, 0, 22, k_width, k_crown);
        popup.TitleText = frame.Title = Kit.Title("", 54, Styles.Shout, "Title").In(window).At(Corner.Top, 0, 124, k_width - 40, 64);
        // What one gets comes first, and is larger than what it takes.
        var gain = Kit.Panel("Gain", s_gain).In(window).At(Corner.Top, 0, 198, k_width - 24, 118);
        popup.BodyText = Kit.Text("", 32, Styles.Dark, "Body").In(gain).Fill(14);
        popup.PartsLabel = AddFact(window, 332, Kit.Icon("wrench", "Picture"));
        popup.PartsLabel.Text = "PRESTIGE_PARTS";
        popup.CoinIcon = CoinIcon.Build("Coin", 52);
        popup.CostLabel = AddFact(window, 416, popup.CoinIcon);
        AddChoice(popup, window);
    }

    /// <summary>The next one is large.</summary>
    public static void ShowCrowns(Component place, Truck truck)
    {
        // The level reached is also the index of the next crown: at 1, silver is 100 wide and the
        // others 70. From 3 on, none is large.
        int next = Game.UpgradeLibrary.GetPrestigeLevel(truck.Name);
        foreach (var (i, crown) in s_crowns.Index()) Kit.Icon(crown, "Crown").Size(i == next ? k_crown : 0.7f * k_crown, k_crown).In(place);
    }

    private static Label AddFact(Panel window, float top, Component icon)
    {
        // The row is 424 wide: the icon ends at 68, and the text, 324 wide, begins at 84.
        var row = Kit.Panel("Fact", Styles.Row).In(window).At(Corner.Top, 0, top, k_width - 40, 76);
        icon.In(row).At(Corner.Left, 16, 0, 52, 52);
        var fact = Kit.Text("", Styles.SmallSize, Styles.Dark, "Text").In(row).At(Corner.Right, 16, 0, k_width - 140, 64);
        fact.Align = Align.Start;
        return fact;
    }

    private static void AddChoice(UIPrestigePopup popup, Panel window)
    {
        popup.CancelButton = Kit.Button("Cancel", Styles.Blue, "BUTTON_CANCEL", 28).Size(178, 84);
        popup.ConfirmButton = Kit.Button("Confirm", Styles.Green, "PRESTIGE_BUTTON", 30).Size(226, 84);
        // The panel routes this same event once the window has come in, so the button isn't
        // selected while it still moves.
        popup.ConfirmButton.Owner.Add<UINavigationController>().SelectionEvent = UIPrestigePanel.k_selectPrestigeConfirmationButtonEvent;
        popup.CancelButton.Clicked += popup.OnCancelButtonClicked;
        popup.ConfirmButton.Clicked += popup.OnConfirmButtonClicked;
        Kit.Line(18, popup.CancelButton, popup.ConfirmButton).In(window).At(Corner.Bottom, 0, 36, k_width, 84);
    }
}
