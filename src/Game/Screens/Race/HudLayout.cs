/*
 * Builds the race HUD in code: Build adds a UIHudScreen to the given scene object, and the Add
 * methods create the widgets and store them in that screen's fields. The canvas and the
 * m_inRaceHud box must exist before an Add method runs, as the widgets are parented to them, and
 * AddNews also needs the ghost label. Instruments go into m_inRaceHud, while news, pedals and the
 * fuel window hang on the canvas, so hiding the instruments leaves them alone. Texts and places
 * set here are only a start: classes such as WayToFinish, StuntBar and PedalFinger change such
 * widgets during the race.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// The instruments stand in one row at the upper edge, the pedals in the lower corners, and hints beside the pedals. Everything between is free for the
/// race: climbs and loops come into sight just below the row.
/// </summary>
internal static class HudLayout
{
    /// <summary>
    /// Height of the plates, gauges and the route. It is less than k_row, which the pause button
    /// fills, so whatever is this high has to be centred in the row.
    /// </summary>
    private const float k_height = 37;
    private const float k_edge = 20, k_top = 10, k_row = 50, k_gap = 16;
    /// <summary>
    /// The row's middle lies at 10 + 25 = 35, the distance is centred 39 below it at 74, and its
    /// height of 30 * 1.2 = 36 ends at 92. A larger distance text or a lower row needs a larger
    /// value here.
    /// </summary>
    private const float k_news = 94;                       // below the distance
    /// <summary>
    /// The edge of 20, a pedal's width of 116 and a gap of 16. It has to grow with the pedals, or
    /// the hints overlap them.
    /// </summary>
    private const float k_besidePedal = 152;

    private static readonly AnimationController s_motion = ScreenMotion.Transitions(
        new AnimationClip().Fade("", 1, 0.2f, from: 0), new AnimationClip().Fade("", 0, 0.15f));

    /// <summary>
    /// Half the height as radius, here 18.5, makes both ends round. The route wears the same style,
    /// so that the row looks like one piece.
    /// </summary>
    private static readonly PanelStyle s_plate = Styles.Instrument with { Radius = k_height / 2 };

    /// <summary>
    /// Each name becomes a child "Stunt…" and a text key "STUNT_…". StuntMessages finds the child
    /// by that name and reads its width before it shows it, so a stunt that is to be praised needs
    /// an entry here.
    /// </summary>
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
        var row = AddRow(screen, "Purse", Corner.TopLeft, Align.Start);
        screen.m_pauseButton = Kit.IconButton("Pause", Styles.Blue, Sign.Pause).Size(56, k_row).In(row);
        screen.m_pauseButton.Clicked += screen.OnPausedClicked;
        screen.m_cashLabel = Kit.CoinCounter("Coins", out screen.m_vehicleCurrencyIcon, k_height);
        screen.m_stuntBar = Kit.Gauge("Stunts", "chest", Kit.RedFill, k_height, quarters: false);
        // Lies on the bar itself: while the chest is locked, StuntBar shows the bar empty and the
        // countdown in its place.
        screen.m_stuntTimerText = Kit.Title("", Styles.SmallTitle, Styles.Display, "Timer").In(screen.m_stuntBar).At(Corner.Middle, 1, 0, 98, k_height);
        AddPlate(row, screen.m_cashLabel, 134, screen.m_stuntBar, 144);
    }

    /// <summary>What is hidden in a race leaves no gap.</summary>
    private static Stack AddRow(UIHudScreen screen, string name, Corner corner, Align align)
    {
        // The width of 400 is only room to align in: the purse is packed to the left and the
        // gauges to the right, so both stay at their edge of the screen when something in them is
        // hidden.
        var row = Kit.Line(k_gap).In(screen.m_inRaceHud).At(corner, k_edge, k_top, 400, k_row);
        row.Owner.Name = name;
        row.Align = align;
        return row;
    }

    /// <summary>A number and a bar share a plate. Clouds and hills that pass behind it don't show.</summary>
    private static void AddPlate(Stack row, Counter counter, float width, Bar bar, float barWidth)
    {
        var plate = Kit.Panel("Plate", s_plate).Size(0, k_height).In(row);
        // The bar must already sit in a gauge with a Relief, as Kit.Gauge builds it. It is this
        // parent, with its icon, that is sized and moved to the plate, not the bar alone.
        var gauge = bar.Owner.Parent!.Require<Relief>();
        plate.Owner.Add<Relief>().Take(plate, bar.Owner.Require<Panel>());
        // Only the components that draw the two backgrounds are switched off, not their objects,
        // so number and bar stay visible on the shared plate.
        gauge.IsEnabled = counter.Owner.Require<Panel>().IsEnabled = false;
        Kit.Wrap(plate, 6, 0).With(counter.Size(width, k_height), gauge.Size(barWidth, k_height));
    }

    private static void AddCoinSum(UIHudScreen screen)
    {
        var sum = screen.m_sumFigure = Interface.New<Box>("Coin sum").In(screen.m_inRaceHud).At(Corner.BottomLeft, 0, 0, 110, 40);
        screen.m_sumIcon = CoinIcon.Build("Coin", 30).In(sum).At(Corner.Left, 10, 0, 30, 30);
        // Starts at 44, which is 4 behind the coin (10 + 30). Aligned to its start, the number
        // stays beside the coin and grows to the right.
        screen.m_sumText = Kit.Title("", 33, Styles.Display, "Text").In(sum).At(Corner.Left, 44, 0, 110, 40);
        screen.m_sumText.Align = Align.Start;
    }

    private static void AddRoute(UIHudScreen screen)
    {
        var route = screen.m_route = Kit.Route("Route", k_height);
        route.Owner.Require<Panel>().Style = s_plate;
        // Centres the route on the row: 10 + (50 - 37) / 2 = 16.5 from the top, so its middle is
        // at 35 like that of the two rows beside it.
        route.In(screen.m_inRaceHud).At(Corner.Top, 0, k_top + (k_row - k_height) / 2, 424, k_height);
        screen.m_bestMark = AddMark(route, "Best", "crown");
        screen.m_checkpointMark = AddMark(route, "Checkpoint", "gem");
        route.Place(screen.m_ghostPin = Kit.Pin("Ghost", "ghost", Styles.Card, 34), 0);
        route.Place(screen.m_playerPin = Kit.Pin("Player", PlayerFace.Icon("Face"), Styles.Yellow with { Top = 0xffffff, Bottom = 0xffc95a }, 42), 0);
        screen.m_distanceLabel = AddFact(route, "Distance", 30, 160);
        screen.m_pbLabel = AddFact(route, "Best result", Styles.SmallTitle, 130);
        screen.m_checkpointLabel = AddFact(route, "Checkpoint result", Styles.SmallTitle, 100);
        // A child of the best result, so it goes wherever that text is placed on the route.
        screen.m_pbCrown = Kit.Icon("crown").In(screen.m_pbLabel).At(Corner.Left, -2, 0, 24, 24);
    }

    private static Picture AddMark(Route route, string name, string icon)
    {
        var mark = Kit.Icon(icon, name).At(Corner.Middle, 0, 2, 26, 26);
        route.Place(mark, 0);
        // Set again after Place, so that the height of 2 holds whatever Place has done to the
        // position. AddFact does the same with its -39.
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
        var row = AddRow(screen, "Gauges", Corner.TopRight, Align.End);
        var clock = Kit.Counter("Clock", "clock", k_height);
        (screen.m_clock, screen.m_timeLabel) = (clock, clock.Label);
        clock.IsEnabled = false;
        screen.m_fuelBar = Kit.Gauge("Fuel", "fuel", Kit.GreenFill, k_height);
        AddPlate(row, clock, 108, screen.m_fuelBar, 204);
        // Found by the name "Icon" beside the bar in its gauge, so this depends on how Kit.Gauge
        // names its parts.
        screen.m_fuelIcon = screen.m_fuelBar.Owner.Parent!.Child("Icon")!.Require<Picture>();
        // The icon keeps still until this component is enabled.
        screen.m_fuelIcon.Owner.Add<Shaking>().IsEnabled = false;
    }

    /// <summary>
    /// Returns the label without a parent, so the caller decides where it belongs.
    /// </summary>
    public static UIGhostLabel GhostLabel()
    {
        var label = Interface.New<Box>("GhostLabel").At(Corner.BottomLeft, 0, 0, 200, 60).Owner.Add<UIGhostLabel>();
        label.m_pointer = Kit.Panel("Pointer", new PanelStyle(0x4f7fd8, 0x4f7fd8, 0xdcebff, 4, Border: 2, Drop: 0, Blur: 0)).In(label).At(Corner.Bottom, 0, -9, 24, 24);
        // Turned by 45 degrees, the square of 24 stands on a corner and is about 34 wide. Its
        // lower corner reaches out below the tag as a pointer.
        label.m_pointer.Owner.LocalRotation = Pose.Turn(45);
        var tag = Kit.GhostTag("").In(label).At(Corner.Bottom, 0, 0, 70, 30);
        label.m_tag = tag.Box;
        // Image and name are looked up before the sign, the gap and the arrows join the tag, so
        // the search can only meet what GhostTag has made. Moved further down, it might find one
        // of those instead.
        label.m_image = tag.Owner.FindBelow<Picture>()!;
        label.m_name = tag.Owner.FindBelow<Label>()!;
        label.m_sign = Kit.Icon("ghost", "Sign").Size(26, 26).In(tag);
        label.m_gap = Kit.Text("", Styles.SmallSize, Styles.Light with { Ink = 0x2b4f98, Outline = 0.08f }, "Gap").Size(0, 24).In(tag);
        label.m_gap.FitsText = true;
        label.m_gap.Wraps = false;
        label.m_behind = Kit.Sign(Sign.Back).Size(14, 18).In(tag);
        label.m_ahead = Kit.Sign(Sign.Forward).Size(14, 18).In(tag);
        label.m_behind.Owner.Name = "Behind";
        label.m_ahead.Owner.Name = "Ahead";
        // Goes in front of everything in the tag, while the other arrow stays last as it was added
        // last: one stands at each end.
        label.m_behind.Owner.SetSiblingIndex(0);
        label.m_score = Kit.Title("", Styles.SmallTitle, Styles.Display, "Result").In(label).At(Corner.Top, 0, 0, 200, 26);
        label.m_animator = label.Owner.Add<Animator>();
        label.m_animator.Controller = RaceMotion.GhostLabel;
        return label;
    }

    private static void AddNews(UIHudScreen screen)
    {
        // Starts in the lower left corner, from which PlaceByVehicle counts its places. The width
        // of 900 is provisional: StuntMessages sets it to that of the text before each praise.
        screen.m_stuntsParent = Interface.New<Box>("Stunts").In(screen.m_canvas).At(Corner.BottomLeft, 0, 0, 900, 60);
        // The invariant upper case keeps the text keys the same in every system language; Turkish
        // rules would turn the i of "Flip" into a dotted capital.
        foreach (string stunt in s_stunts)
            Kit.Shout($"Stunt{stunt}", $"STUNT_{stunt.ToUpperInvariant()}").In(screen.m_stuntsParent).Fill();
        // Just below the way to the finish: coins, obstacles and red signs are further down.
        screen.m_hudMessageText = Kit.BannerText(27, Styles.Display);
        screen.m_hudMessage = Kit.Banner("Message", 0x6fd0ff, 48, Kit.Icon("gem", "Gem").Size(62, 62), screen.m_hudMessageText)
            .In(screen.m_canvas).At(Corner.Top, 0, k_news, 0, 48);
        screen.m_hudMessage.Owner.SetActive(false);
        // The ghost label gets the same announcement as the screen, so it must have been built
        // before. At 164, the news begins 22 below the message banner, which ends at 94 + 48 =
        // 142.
        screen.m_ghostLabel.m_news = screen.m_news = Kit.Announcement("News", 700).In(screen.m_canvas).At(Corner.Top, 0, 164, 700, 92);
        screen.m_multiplayerRunMessageText = Kit.Title("", 32, name: "Match").In(screen.m_canvas).At(Corner.Top, 0, k_news, 700, 42);
        screen.m_multiplayerRunMessageText.Owner.SetActive(false);
    }

    private static void AddPedals(UIHudScreen screen)
    {
        screen.m_controls = Interface.New<Box>("Controls").In(screen.m_canvas).Fill();
        // A box of its own inside the controls: the hints are put beside it and not into it, so
        // the pedals can be hidden without them.
        screen.m_pedals = Interface.New<Box>("Pedals").In(screen.m_controls).Fill();
        screen.m_brakePedal = Kit.GlassPedal("Brake", "RACE_BRAKE", 3).In(screen.m_pedals).At(Corner.BottomLeft, k_edge, k_edge, 116, 112);
        screen.m_gasPedal = Kit.GlassPedal("Gas", "RACE_GAS", 4).In(screen.m_pedals).At(Corner.BottomRight, k_edge, k_edge, 116, 130);
        // They shrink into the corners.
        (screen.m_brakePedal.Plate.Box.Pivot, screen.m_gasPedal.Plate.Box.Pivot) = (new(0, 0), new(1, 0));
        AddHints(screen);
    }

    /// <summary>Beside the pedals that they mean, below the vehicle and the road.</summary>
    private static void AddHints(UIHudScreen screen)
    {
        screen.m_airFinger = Place(Kit.PedalHint("Gas hint", isLeft: false), Corner.BottomRight);
        screen.m_brakeFinger = Place(Kit.PedalHint("Brake hint", isLeft: true), Corner.BottomLeft);
        // The start hint stands 20 + 146 = 166 above the lower edge, and the gas pedal ends at 20
        // + 130 = 150, which leaves a gap of 16. If the pedal grows, the 146 has to follow.
        const float TwoLines = 66;
        var howToGo = Kit.Title("", 26, Styles.Display, "Text").Size(290, TwoLines - 6);
        howToGo.Wraps = true;
        // Above its pedal: beside it, two lines would reach to the wheels.
        screen.m_preFirstRaceHud = Kit.PedalHint("Start hint", isLeft: false, howToGo, TwoLines).In(screen.m_controls)
            .At(Corner.BottomRight, k_edge, k_edge + 146, 0, TwoLines);
        // No turn at all, because this hint has its pedal below it and not at its side.
        screen.m_preFirstRaceHud.Towards = Quaternion.Identity;
        // Both begin hidden, as a PedalFinger pops its hint up only if it isn't shown yet.
        screen.m_airFinger.Owner.SetActive(false);
        screen.m_brakeFinger.Owner.SetActive(false);

        PedalHint Place(PedalHint hint, Corner corner) => hint.In(screen.m_controls).At(corner, k_besidePedal, k_edge, 0, PedalHint.Height);
    }

    private static void AddOutOfFuel(UIHudScreen screen)
    {
        var window = Kit.Window("OutOfFuel").In(screen.m_canvas).At(Corner.Bottom, 0, 30, 620, 128);
        // Sticks out of the window by 34 and ends at 94, just before the texts at 100. These end
        // at 350, and the button begins at 620 - 22 - 228 = 370.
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
        // The width of 120 has room for one lamp of each pair: three of 30 with gaps of 6 take
        // 102, while all six would take 210.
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
        // An unlit lamp is dimmed and slightly transparent, so on and off differ even where both
        // use the same icon.
        if (!isLit) lamp.Tint = new Color(0.35f, 0.4f, 0.55f, 0.8f);
        return lamp;
    }
}
