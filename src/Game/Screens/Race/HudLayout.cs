using Engine;

namespace BobbleRally;

/// <summary>The instruments are at the top, the pedals are in the lower corners, and the middle is free for the race.</summary>
internal static class HudLayout
{
    private static readonly AnimationController s_motion = ScreenMotion.Transitions(
        new AnimationClip().Fade("", 1, 0.2f, from: 0), new AnimationClip().Fade("", 0, 0.15f));

    private static readonly string[] s_stunts = ["Flip", "BackFlip", "Wheelie", "Endo", "Air"];

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIHudScreen>(s_motion);
        screen.EnableUIControlTransitionIn = false;
        screen.m_canvas = Kit.Canvas("Race").In(screen);
        screen.m_canvas.Box.Fill();
        screen.m_inRaceHud = Interface.New<Box>("Instruments").In(screen.m_canvas).Fill();
        screen.m_ghostLabel = GhostLabel().In(screen.m_inRaceHud);
        AddPurse(screen);
        AddCoinSum(screen);
        AddRoute(screen);
        AddGauges(screen);
        AddNews(screen);
        AddPedals(screen);
        AddOutOfFuel(screen);
        AddRecording(screen);
    }

    private static void AddPurse(UIHudScreen screen)
    {
        screen.m_pauseButton = Kit.IconButton("Pause", Styles.Blue, Sign.Pause).In(screen.m_inRaceHud).At(Corner.TopLeft, 22, 20, 66, 62);
        screen.m_pauseButton.Clicked += screen.OnPausedClicked;
        screen.m_cashLabel = Kit.CoinCounter("Coins", out screen.m_vehicleCurrencyIcon, 44).In(screen.m_inRaceHud).At(Corner.TopLeft, 108, 28, 158, 44);
    }

    private static void AddCoinSum(UIHudScreen screen)
    {
        var sum = screen.m_sumFigure = Interface.New<Box>("Coin sum").In(screen.m_inRaceHud).At(Corner.BottomLeft, 0, 0, 120, 44);
        screen.m_sumIcon = CoinIcon.Build("Coin", 34).In(sum).At(Corner.Left, 10, 0, 34, 34);
        screen.m_sumText = Kit.Title("", 38, Styles.Display, "Text").In(sum).At(Corner.Left, 48, 0, 120, 44);
        screen.m_sumText.Align = Align.Start;
    }

    private static void AddRoute(UIHudScreen screen)
    {
        var route = screen.m_route = Kit.Route("Route").In(screen.m_inRaceHud).At(Corner.Top, 0, 36, 552, 34);
        screen.m_bestMark = AddMark(route, "Best", "crown");
        screen.m_checkpointMark = AddMark(route, "Checkpoint", "gem");
        route.Place(screen.m_ghostPin = Kit.Pin("Ghost", "ghost", Styles.Card, 34), 0);
        route.Place(screen.m_playerPin = Kit.Pin("Player", PlayerFace.Icon("Face"), Styles.Yellow with { Top = 0xffffff, Bottom = 0xffc95a }, 42), 0);
        screen.m_distanceLabel = AddFact(route, "Distance", 30, 160);
        screen.m_pbLabel = AddFact(route, "Best result", Styles.SmallTitle, 130);
        screen.m_checkpointLabel = AddFact(route, "Checkpoint result", Styles.SmallTitle, 100);
        screen.m_pbCrown = Kit.Icon("crown").In(screen.m_pbLabel).At(Corner.Left, -2, 0, 24, 24);
    }

    private static Picture AddMark(Route route, string name, string icon)
    {
        var mark = Kit.Icon(icon, name).At(Corner.Middle, 0, 2, 26, 26);
        route.Place(mark, 0);
        mark.Box.AnchoredPosition = new(0, 2);
        return mark;
    }

    /// <summary>A text below its mark.</summary>
    private static Label AddFact(Route route, string name, float size, float width)
    {
        var fact = Kit.Title("", size, Styles.Display, name).At(Corner.Middle, 0, -39, width, size * 1.2f);
        route.Place(fact, 0);
        fact.Box.AnchoredPosition = new(0, -39);
        return fact;
    }

    private static void AddGauges(UIHudScreen screen)
    {
        screen.m_fuelBar = Kit.Gauge("Fuel", "fuel", Kit.GreenFill);
        var gauge = screen.m_fuelBar.Owner.Parent!.Require<Panel>().In(screen.m_inRaceHud).At(Corner.TopRight, 38, 28, 236, 44);
        screen.m_fuelIcon = gauge.Owner.Child("Icon")!.Require<Picture>();
        screen.m_fuelIcon.Owner.Add<Shaking>().IsEnabled = false;
        var clock = Kit.Counter("Clock", "clock", 36).In(screen.m_inRaceHud).At(Corner.TopRight, 38, 84, 136, 36);
        screen.m_clock = clock;
        screen.m_timeLabel = clock.Label;
        clock.IsEnabled = false;
        screen.m_stuntBar = Kit.Bar("Stunts", Kit.RedFill).In(screen.m_inRaceHud).At(Corner.TopRight, 38, 132, 136, 20);
        Kit.Icon("chest").In(screen.m_stuntBar).At(Corner.Left, -22, 0, 40, 40);
        screen.m_stuntTimerText = Kit.Title("", Styles.SmallTitle, Styles.Display, "Timer").In(screen.m_stuntBar).Fill();
    }

    public static UIGhostLabel GhostLabel()
    {
        var label = Interface.New<Box>("GhostLabel").At(Corner.BottomLeft, 0, 0, 200, 60).Owner.Add<UIGhostLabel>();
        var tag = Kit.GhostTag("").In(label).At(Corner.Bottom, 0, 0, 70, 30);
        label.m_tag = tag.Box;
        label.m_image = tag.Owner.FindBelow<Picture>()!;
        label.m_name = tag.Owner.FindBelow<Label>()!;
        label.m_gap = Kit.Text("", Styles.SmallSize, Styles.Light with { Ink = 0x2b4f98, Outline = 0.08f }, "Gap").Size(0, 24).In(tag);
        label.m_gap.FitsText = true;
        label.m_gap.Wraps = false;
        label.m_behind = Kit.Sign(Sign.Back).Size(14, 18).In(tag);
        label.m_ahead = Kit.Sign(Sign.Forward).Size(14, 18).In(tag);
        label.m_behind.Owner.Name = "Behind";
        label.m_ahead.Owner.Name = "Ahead";
        label.m_behind.Owner.SetSiblingIndex(0);
        label.m_score = Kit.Title("", Styles.SmallTitle, Styles.Display, "Result").In(label).At(Corner.Top, 0, 0, 200, 26);
        label.m_animator = label.Owner.Add<Animator>();
        label.m_animator.Controller = RaceMotion.GhostLabel;
        return label;
    }

    private static void AddNews(UIHudScreen screen)
    {
        // Just below the way to the finish: coins, obstacles and red signs are further down.
        screen.m_stuntsParent = Interface.New<Box>("Stunts").In(screen.m_canvas).At(Corner.Top, 0, 112, 900, 60);
        foreach (string stunt in s_stunts)
            Kit.Shout($"Stunt{stunt}", $"STUNT_{stunt.ToUpperInvariant()}").In(screen.m_stuntsParent).Fill();
        var message = Kit.Panel("Message", Styles.Glass with { Radius = 30, Border = 4, Edge = 0x6fd0ff }).In(screen.m_canvas).At(Corner.Top, 20, 128, 470, 60);
        Kit.Icon("gem", "Gem").In(message).At(Corner.Left, -24, 0, 84, 84);
        screen.m_hudMessageText = Kit.Title("", 25, Styles.Display, "Text").In(message).At(Corner.Right, 20, 0, 380, 44);
        (screen.m_hudMessage = message).Owner.SetActive(false);
        screen.m_news = Kit.Announcement("News", 700).In(screen.m_canvas).At(Corner.Top, 0, 190, 700, 92);
        screen.m_multiplayerRunMessageText = Kit.Title("", 32, name: "Match").In(screen.m_canvas).At(Corner.Top, 0, 118, 700, 42);
        screen.m_multiplayerRunMessageText.Owner.SetActive(false);
    }

    private static void AddPedals(UIHudScreen screen)
    {
        screen.m_pedals = Interface.New<Box>("Pedals").In(screen.m_canvas).Fill();
        screen.m_brakePedal = Kit.Pedal("Brake", "RACE_BRAKE", 3).In(screen.m_pedals).At(Corner.BottomLeft, 34, 32, 140, 150);
        screen.m_gasPedal = Kit.Pedal("Gas", "RACE_GAS", 4).In(screen.m_pedals).At(Corner.BottomRight, 36, 32, 132, 172);
        screen.m_preFirstRaceHud = Interface.New<Box>("Hint").In(screen.m_canvas).At(Corner.BottomRight, 20, 212, 360, 166);
        var hint = Kit.Panel("Bubble", Styles.Glass with { Radius = 24, Alpha = 0.92f }).In(screen.m_preFirstRaceHud).At(Corner.TopRight, 0, 0, 360, 80);
        screen.m_hintText = Kit.Text("", Styles.SmallSize, name: "Text").In(hint).Fill(10);
        var pointer = Kit.Icon("pointer").In(screen.m_preFirstRaceHud).At(Corner.BottomRight, 44, 0, 76, 76);
        pointer.Owner.Add<Animator>().Controller = ScreenMotion.Pointing;
        AddFingers(screen);
    }

    private static void AddFingers(UIHudScreen screen)
    {
        (screen.m_airFinger, screen.m_airText) = AddFinger(screen, "Air", Corner.BottomRight, Corner.Right, Align.End);
        (screen.m_brakeFinger, screen.m_brakeText) = AddFinger(screen, "Brake", Corner.BottomLeft, Corner.Left, Align.Start);
        screen.m_brakeText.At(Corner.Left, 146, -151, 560, 76);       // beside the pedal, as the vehicle is further up
    }

    /// <param name="side">The side of the finger on which its text is.</param>
    private static (Box Finger, Label Text) AddFinger(UIHudScreen screen, string name, Corner corner, Corner side, Align align)
    {
        var finger = Interface.New<Box>($"{name} finger").In(screen.m_canvas).At(corner, 50, 206, 104, 104);
        Kit.Icon("pointer").In(finger).Fill().Owner.Add<Animator>().Controller = ScreenMotion.Pointing;
        var text = Kit.Title("", 64, Styles.Shout, $"{name} text").In(finger).At(side, 116, 0, 560, 76);
        text.Align = align;
        finger.Owner.SetActive(false);
        return (finger, text);
    }

    private static void AddOutOfFuel(UIHudScreen screen)
    {
        var window = Kit.Window("OutOfFuel").In(screen.m_canvas).At(Corner.Bottom, 0, 30, 620, 128);
        Kit.Icon("fuel").In(window).At(Corner.Left, -34, 8, 128, 128);
        Kit.Title("RACE_OUT_OF_FUEL", 36).In(window).At(Corner.TopLeft, 100, 22, 250, 42).Align = Align.Start;
        Kit.Text("RACE_STILL_ROLLING", Styles.SmallSize, Styles.LightQuiet).In(window).At(Corner.TopLeft, 100, 66, 250, 46).Align = Align.Start;
        var goOn = Kit.Button("Continue", Styles.Yellow with { Radius = 30, Lip = 9 }, "BUTTON_CONTINUE", 34).In(window).At(Corner.Right, 22, 0, 228, 86);
        goOn.Clicked += screen.OnOutOfFuelContinue;
        goOn.Owner.Add<UINavigationController>().SelectionEvent = UIHudScreen.k_outOfFuelContinueButtonEvent;
        (screen.m_outOfFuelHud = window).Owner.SetActive(false);
    }

    private static void AddRecording(UIHudScreen screen)
    {
        var record = Kit.Button("Record", Styles.Blue, "INFO_RECORD", 24, "tv", 34).In(screen.m_inRaceHud).At(Corner.TopLeft, 22, 96, 170, 56);
        screen.m_replayButton = record.Owner.Add<UIRecordButton>();
        screen.m_replayButton.m_recordText = record.Owner.Require<ButtonLook>().Caption;
        var lamps = screen.m_recordInterface = Kit.Line(6).In(screen.m_inRaceHud).At(Corner.TopLeft, 22, 164, 120, 30).Owner.Add<UIRecordInterface>();
        lamps.m_recordImageOn = AddLamp(lamps, "tv", true);
        lamps.m_recordImageOff = AddLamp(lamps, "tv", false);
        lamps.m_microphoneImageOn = AddLamp(lamps, "speaker", true);
        lamps.m_microphoneImageOff = AddLamp(lamps, "mute", false);
        lamps.m_broadcastImageOn = AddLamp(lamps, "globe", true);
        lamps.m_broadcastImageOff = AddLamp(lamps, "globe", false);
        record.Owner.SetActive(false);
        lamps.Owner.SetActive(false);
    }

    private static Picture AddLamp(Component lamps, string icon, bool isLit)
    {
        var lamp = Kit.Icon(icon).Size(30, 30).In(lamps);
        if (!isLit) lamp.Tint = new Color(0.35f, 0.4f, 0.55f, 0.8f);
        return lamp;
    }
}
