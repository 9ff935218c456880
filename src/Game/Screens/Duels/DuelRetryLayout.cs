using Engine;

namespace BobbleRally;

/// <summary>The wreck fills the picture. On the right are the results, and below them the buttons for another try and for going on.</summary>
internal static class DuelRetryLayout
{
    /// <summary>The width that the card covers at the right of the canvas, with a margin.</summary>
    internal const float Covered = k_right + k_width + 16;

    private const float k_right = 46, k_width = 372;

    private static readonly PanelStyle
        s_wayOn = Styles.Yellow with { Radius = 36, Border = 5, Lip = 11, Edge = 0xb9540a, Drop = 12, Blur = 22, Shadow = 0.5f },
        s_other = Styles.Blue with { Radius = 32, Border = 5, Lip = 9 };

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIMultiplayerRetryScreen>(ScreenMotion.Results);
        screen.BackButtonSwitch = ScreenBase.BackButtonSwitchType.None;
        screen.m_headline = Kit.Title("", 84, Styles.Shout, "Headline").At(Corner.TopLeft, 30, 22, 780, 96);
        screen.m_headline.Align = Align.Start;
        var side = Interface.New<Box>("Side").Fill();
        AddCard(screen, side);
        screen.m_continueButton = Kit.Button("Continue", s_wayOn, "MP_SEND", 42, icon: "flag").In(side);
        screen.m_continueButton.Clicked += screen.OnContinue;
        screen.m_retryButton = RestartButton().In(side);
        screen.m_retryButton.m_button.Clicked += screen.OnRestart;
        screen.m_recordingPreview = RecordingPreview.InCorner();
        screen.m_recordingPreview.Button.In(side);
        Order(screen.m_continueButton, screen.m_retryButton.m_button, screen.m_recordingPreview.Button, isGivingUp: false);
        screen.m_premiumCurrency = Kit.Counter("Gems", "gem", 46).In(side).At(Corner.TopRight, 30, 24, 170, 46);
        screen.With(screen.m_headline, side);
    }

    /// <summary>The recommended button is yellow and in the corner; the other one is above it.</summary>
    /// <param name="isGivingUp">The player would give up the round by going on, so that button isn't yellow.</param>
    public static void Order(Button wayOn, Button other, Button preview, bool isGivingUp)
    {
        wayOn.At(Corner.BottomRight, 30, 24, 404, 106);
        other.At(Corner.BottomRight, k_right, 146, k_width, 92);
        wayOn.Owner.Require<ButtonLook>().Style = isGivingUp ? s_other : s_wayOn;
        other.Owner.Require<ButtonLook>().Style = s_other;
        wayOn.Navigation = new Navigation(NavigationMode.Explicit, Up: other, Left: preview);
        other.Navigation = new Navigation(NavigationMode.Explicit, Down: wayOn, Left: preview);
        preview.Navigation = new Navigation(NavigationMode.Explicit, Right: wayOn);
    }

    private static void AddCard(UIMultiplayerRetryScreen screen, Box side)
    {
        var card = Kit.Panel("Card", Styles.Board).In(side).At(Corner.BottomRight, k_right, 254, k_width, 212);
        screen.m_roundText = Kit.Title("", 36, name: "Round").In(card).At(Corner.Top, 0, 18, k_width - 40, 46);
        screen.m_player = Kit.BoardRow("Player").In(card).At(Corner.Top, 0, 130, BoardRow.Width, BoardRow.Height);
        screen.m_opponent = Kit.BoardRow("Rival").In(card).At(Corner.Top, 0, 130 - BoardRow.Pitch - 4, BoardRow.Width, BoardRow.Height);
        screen.m_player.IsOwn = true;
        screen.m_bodyText = Kit.Text("", Styles.SmallSize, name: "Body").In(card).At(Corner.Top, 0, 68, k_width - 50, 54);
    }

    private static UIRestartButton RestartButton()
    {
        var button = Kit.Button("Retry", s_other, "BUTTON_RETRY", 30, sign: Sign.Again);
        var restart = button.Owner.Add<UIRestartButton>();
        restart.m_button = button;
        var content = button.Owner.Require<ButtonLook>().Caption!.Owner.Parent!.Require<Box>();
        restart.m_multiplayerLiveImages = [Kit.Icon("toy-truck").Size(56, 44), Kit.Icon("toy-truck").Size(56, 44)];
        restart.m_crossImages = [.. restart.m_multiplayerLiveImages.Select(static image => Kit.Sign(Sign.Cross).In(image).At(Corner.Middle, 0, 0, 30, 30))];
        restart.m_multiplayerLivesObject = Kit.Line(2, restart.m_multiplayerLiveImages[0], restart.m_multiplayerLiveImages[1]).Size(0, 44).In(content);
        restart.m_currencyText = Kit.Title("0", 28, Styles.Display, "Price").Size(0, 34);
        restart.m_currencyText.FitsText = true;
        restart.m_currencyObject = Kit.Line(4, Kit.Icon("gem").Size(38, 38), restart.m_currencyText).Size(0, 40).In(content);
        foreach (var line in (ReadOnlySpan<Component>)[restart.m_multiplayerLivesObject, restart.m_currencyObject])
            line.Owner.Require<Stack>().FitsContent = true;
        return restart;
    }
}
