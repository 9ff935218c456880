/*
 * Builds the sample pages that Gallery puts behind its tabs. Each public method starts with an
 * empty box from Page, places widgets of the kit at fixed positions in it and returns it without a
 * parent; Gallery then names it, adds it to the canvas and hides it. The amounts, names and times
 * are invented. Some buttons have handlers, which change an amount, show an announcement or open
 * the popup from Question, so that movement can be tried as well as looks.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

internal static class GalleryPages
{
    public static Component Buttons()
    {
        var page = Page();
        // Buttons are 190 wide and 206 apart, so this row starts at 26, 232, 438, 644 and 850. It
        // ends at 1040, which leaves the icon buttons at 1070 free.
        float x = 26;
        foreach (var (name, style, icon) in ((string, PanelStyle, string)[])[
            ("Play", Styles.Yellow, "flag"), ("Buy", Styles.Green, "coin"), ("Map", Styles.Blue, "map"),
            ("Versus", Styles.Purple, "swords"), ("Daily", Styles.Red, "calendar")])
        {
            Kit.Button(name, style, name.ToUpperInvariant(), 30, icon, 38).In(page).At(Corner.TopLeft, x, 110, 190, 74);
            x += 206;
        }
        x = 26;
        // One button for each value of the enum, so a new state appears here by itself and moves
        // the MAX button further right.
        foreach (var state in Enum.GetValues<SelectableState>())
        {
            var button = Kit.Button($"{state}", Styles.Green, $"{state}", 27, "coin", 32).In(page).At(Corner.TopLeft, x, 204, 190, 66);
            // Disabled can be had by a property of the button. Highlighted and Pressed depend on
            // the pointer, so Posing forces their look; the other states are left as they come.
            button.IsInteractable = state != SelectableState.Disabled;
            if (state is SelectableState.Highlighted or SelectableState.Pressed) button.Owner.Add<Posing>().State = state;
            x += 206;
        }
        // After the loop, x is already one step past the last state, so this button continues the
        // row.
        Kit.Button("Max", Styles.Yellow with { Radius = 18 }, "MAX", 30).In(page).At(Corner.TopLeft, x, 204, 128, 60);
        Kit.IconButton("Pause", Styles.Blue, Sign.Pause).In(page).At(Corner.TopLeft, 1070, 110, 66, 62);
        Kit.IconButton("Options", Styles.Blue, "gear").In(page).At(Corner.TopLeft, 1150, 110, 66, 62);
        Kit.IconButton("Close", Styles.Red, Sign.Cross).In(page).At(Corner.TopLeft, 1070, 190, 66, 62);
        Kit.IconButton("Accept", Styles.Green, Sign.Tick).In(page).At(Corner.TopLeft, 1150, 190, 66, 62);
        Kit.Tile("Daily tile", Styles.Red, "calendar", "DAILY").In(page).At(Corner.TopLeft, 26, 300, 116, 112).With(Kit.Badge(1));
        Kit.Tile("Versus tile", Styles.Purple, "swords", "DUELS").In(page).At(Corner.TopLeft, 160, 300, 116, 112).With(Kit.Badge(2));
        Kit.Tile("Garage tile", Styles.Blue, "car", "GARAGE").In(page).At(Corner.TopLeft, 294, 300, 116, 112);
        Kit.Button("Map button", Styles.Green with { Radius = 30, Lip = 9, Border = 4 }, "MAP", 38, "map", 56)
            .In(page).At(Corner.BottomLeft, 26, 30, 176, 88);
        Kit.Switch("Music").In(page).At(Corner.TopLeft, 450, 330, 92, 44);
        var on = Kit.Switch("Effects").In(page).At(Corner.TopLeft, 560, 330, 92, 44);
        on.IsOn = true;
        Kit.Photo("Photo", 6, out var photo).In(page).At(Corner.TopLeft, 690, 300, 172, 102);
        photo.Sprite = Kit.Sprite("toy-truck");
        photo.KeepsShape = true;
        Kit.MainButton("Race", "RACE", 58, icon: "flag").In(page).At(Corner.BottomRight, 450, 22, 360, 98);
        Kit.MainButton("Start", "PLAY", 88, sign: Sign.Play).In(page).At(Corner.BottomRight, 36, 30, 400, 142);
        return page;
    }

    public static Component Gauges()
    {
        var page = Page();
        var coins = Kit.Purse("Coins", "coin", out var plus).In(page).At(Corner.TopLeft, 40, 120, 196, 46);
        coins.Show(12480);
        plus.Clicked += () => coins.Value += 250;
        // The variable for the plus button is used again here. That doesn't disturb the first
        // handler, as it has captured the purse and not the button.
        var gems = Kit.Purse("Gems", "gem", out plus).In(page).At(Corner.TopLeft, 270, 120, 146, 46);
        gems.Show(145);
        plus.Clicked += () => gems.Value += 10;
        Kit.Tag("Tag", "lock").In(page).At(Corner.TopLeft, 820, 128, 0, 28).Text = "12 stars";
        Kit.Counter("Stars", "star").In(page).At(Corner.TopLeft, 460, 120, 166, 46).Show(27);
        Kit.Counter("Clock", "clock", 36).In(page).At(Corner.TopLeft, 660, 124, 136, 36).Show(418);

        var fills = (ReadOnlySpan<PanelStyle>)[Kit.YellowFill, Kit.GreenFill, Kit.BlueFill, Kit.RedFill];
        // The bars lie 36 apart, at 200, 236, 272 and 308, and are filled to 0.85, 0.65, 0.45 and
        // 0.25, so each colour is seen at a different level.
        for (int i = 0; i < fills.Length; i++)
            Kit.Bar($"Bar {i}", fills[i]).In(page).At(Corner.TopLeft, 40, 200 + i * 36, 380, 22).Show(0.85f - i * 0.2f);
        var stars = Kit.Stars("Stars won", 90).In(page).At(Corner.TopLeft, 820, 200, 300, 110);
        stars.Show(2);
        var slider = Kit.Slider("Volume").In(page).At(Corner.TopLeft, 40, 380, 380, 44);
        slider.Value = 0.6f;
        // Can't be moved, to show the disabled look beside the working slider.
        Kit.Slider("Quality", Kit.GreenFill).In(page).At(Corner.TopLeft, 460, 380, 300, 44).IsInteractable = false;
        Kit.TextField("Name", "Your name").In(page).At(Corner.TopLeft, 40, 460, 380, 56).Limit = 16;
        // Mixes Cyrillic, Japanese, Korean and accented Latin letters, so a font that lacks one of
        // them is noticed here.
        Kit.TextField("Code", "Friend code").In(page).At(Corner.TopLeft, 460, 460, 300, 56).Text = "Пётр さくら 민준 Žižka";
        return page;
    }

    public static Component Lists()
    {
        var page = Page();
        var window = Kit.Window("Upgrades", "UPGRADES").In(page).At(Corner.TopRight, 26, 100, 464, 482);
        var list = Kit.List("List", out var rows, gap: 9).In(window).Fill();
        // The list fills the window, so its size is a difference from it: 20 narrower and 76
        // lower. The position below shifts the freed space to one end, where the window has its
        // title.
        list.Owner.Require<Box>().SizeDelta = new(-20, -76);
        list.Owner.Require<Box>().AnchoredPosition = new(0, -28);
        // The parts are listed twice, which gives the list more rows to scroll through.
        foreach (var (icon, fill) in GarageRows.Parts.Concat(GarageRows.Parts)) Kit.Row("Part", icon, fill, "Part").In(rows);
        for (int i = 0; i < 3; i++) Place(i).In(page).At(Corner.TopLeft, 60, 130 + i * BoardRow.Pitch, BoardRow.Width, BoardRow.Height);
        var strip = Kit.Line(10).In(page).At(Corner.BottomLeft, 24, 20, 740, 116);
        strip.Align = Align.Start;
        // A group of its own keeps these tabs apart from those of the pages; choosing a toy in a
        // shared group would switch off the tab of the open page.
        var group = strip.Owner.Add<ToggleGroup>();
        foreach (string toy in (ReadOnlySpan<string>)["toy-truck", "toy-buggy", "toy-city"]) Kit.Tab(toy, "", group, toy).Size(138, 104).In(strip);
        return page;
    }

    /// <summary>
    /// Counts from 0, while the texts count from 1. Number 0 is a rival with isWon false, 1 is the
    /// player's own row with isWon null and hasRisen true, and 2 is a rival with isWon true. Their
    /// times are 88.4, 89.4 and 90.4, so the three rows cover each value of isWon.
    /// </summary>
    private static BoardRow Place(int number)
    {
        var row = Kit.BoardRow($"Place {number + 1}");
        row.Place.Text = $"{number + 1}";
        row.Name.Text = number == 1 ? "You" : "Juno";
        row.Result.Text = Kit.ExactTime(88.4 + number);
        row.IsOwn = number == 1;
        row.Mark(isWon: number == 1 ? null : number > 1, hasRisen: number == 1);
        return row;
    }

    public static Component Windows()
    {
        var page = Page();
        var popup = Question();
        // The handler is the Open method of the one popup built above, so each press opens that
        // same popup instead of building another.
        Kit.Button("Ask", Styles.Blue, "OPEN A POPUP", 30).In(page).At(Corner.TopLeft, 40, 190, 300, 74).Clicked += popup.Open;
        var gift = Kit.Button("Gift", Styles.Purple, "2:41:05", 24, "gift", 54).In(page).At(Corner.TopLeft, 360, 196, 190, 66);
        // Added to the picture below the button and not to the button itself, so that it acts on
        // the icon alone.
        gift.Owner.FindBelow<Picture>()!.Owner.Add<Shaking>();
        var window = Kit.Window("Rules", "HOW IT WORKS").In(page).At(Corner.Bottom, 0, 40, 900, 320);
        const string Rules = "Keep your mascot off the ground. Each flip, wheelie and long jump fills the stunt chest; "
            + "a full chest opens at the end of the race. Fuel lies on the track: the further you come, the further apart it lies.";
        Kit.Text(Rules, 24).In(window).At(Corner.Top, 0, 84, 820, 200).AlignAlong = Align.Start;
        return page;
    }

    public static Component Race()
    {
        var page = Page();
        Kit.IconButton("Pause race", Styles.Blue, Sign.Pause).In(page).At(Corner.TopLeft, 22, 110, 66, 62);
        var coins = Kit.Counter("Race coins", "coin").In(page).At(Corner.TopLeft, 106, 118, 158, 44);
        coins.Show(148);
        var route = Kit.Route("Route").In(page).At(Corner.Top, 0, 126, 552, 34);
        route.Progress = 0.46f;
        route.Place(Kit.Pin("Ghost", "ghost", Styles.Card, 34), 0.58f);
        // Has the same 0.46 as the route's progress, so that the pin stands where the progress
        // ends. The ghost at 0.58 is ahead of it.
        route.Place(Kit.Pin("Player", "face-mascot", Styles.Yellow with { Top = 0xffffff, Bottom = 0xffc95a }, 42), 0.46f);
        Kit.Title("412 m", 24, Styles.Display, "Distance").In(page).At(Corner.Top, 0, 164, 140, 28);
        var fuel = Kit.Gauge("Fuel", "fuel", Kit.GreenFill);
        // Kit.Gauge returns the inner part of the widget. Its parent holds the panel around it, so
        // that is what has to be placed; moving the gauge alone would leave the panel behind.
        fuel.Owner.Parent!.Require<Panel>().In(page).At(Corner.TopRight, 38, 118, 236, 44);
        fuel.Show(0.72f);
        var clock = Kit.Counter("Clock", "clock", 36).In(page).At(Corner.TopRight, 38, 174, 136, 36);
        // The clock counts in tenths of a second: 418 is passed on as 41.8 seconds. The format is
        // set before Show, so that the first text already uses it.
        clock.Format = tenths => Kit.Time(tenths / 10.0);
        clock.Show(418);
        Kit.GhostTag("Pip").In(page).At(Corner.Middle, 0, 60, 70, 30);
        Kit.PedalHint("Hint", isLeft: true).In(page).At(Corner.BottomLeft, 30, 194, 0, PedalHint.Height).Say("BRAKE");
        var stunt = Kit.Announcement("Stunt", 700).In(page).At(Corner.Middle, 0, 120, 700, 92);
        Kit.Button("Show stunt", Styles.Yellow, "STUNT", 30).In(page).At(Corner.Bottom, -110, 30, 200, 70).Clicked += () => stunt.Show("DOUBLE FLIP!", "+150");
        Kit.Button("Collect", Styles.Yellow, "COINS", 30, "coin").In(page).At(Corner.Bottom, 110, 30, 200, 70).Clicked += () =>
        {
            // The five coins get points from 700 to 860 along X, 40 apart, and second values from
            // 0 to 0.32, which staggers them. The amount is raised once and separately, so
            // changing the number of coins doesn't change the 15.
            for (int i = 0; i < 5; i++) coins.Receive(new Vector2(700 + i * 40, 300), i * 0.08f);
            coins.Value += 15;
        };
        Kit.Pedal("Brake", "BRAKE", 3).In(page).At(Corner.BottomLeft, 34, 32, 140, 150);
        // Pressed from the start, to be compared with the brake beside it.
        Kit.Pedal("Gas", "GAS", 4).In(page).At(Corner.BottomRight, 36, 32, 132, 172).IsPressed = true;
        return page;
    }

    /// <summary>
    /// The popup gets a canvas of its own instead of a place in the page, so it isn't switched off
    /// together with the page when another tab is chosen.
    /// </summary>
    private static Frame Question()
    {
        var popup = Kit.Popup("Question", "LEAVE THE RACE?", 500, 400).In(Kit.Canvas("Popup", order: 6));
        popup.Poster("trophy");
        popup.AddBody().Text = "Coins you have collected stay yours, the distance is lost.";
        var leave = Kit.Button("Leave", Styles.Red, "LEAVE", 32);
        var stay = Kit.Button("Stay", Styles.Blue, "STAY", 28);
        // Both answers do the same here: they close the popup, and no race is left.
        foreach (var button in (ReadOnlySpan<Button>)[stay, leave]) button.Clicked += () => popup.Close();
        popup.AddAnswers(stay, leave);
        // Hidden once its contents are complete; it stays so until the button on the Windows page
        // opens it.
        popup.Owner.SetActive(false);
        return popup;
    }

    /// <summary>
    /// The box has no parent yet. Gallery calls Fill again after adding it to the canvas.
    /// </summary>
    private static Box Page() => Interface.New<Box>("Page").Fill();

    /// <summary>Keeps a widget in a state that it would otherwise have only while it is touched.</summary>
    private sealed class Posing : Component
    {
        public SelectableState State { get; set; }

        /// <summary>
        /// State is assigned only after the component has been added. As Gallery hides each page
        /// and switches it on later, this runs again with the state that was asked for. The
        /// button's look has to be on the same object.
        /// </summary>
        protected override void OnEnabled() => Owner.Require<ButtonLook>().Show(State);
    }
}
