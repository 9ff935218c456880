/*
 * Builds the race display in code and writes the readings into it. Build creates the screen and
 * its canvas, and the Add methods fill the fields; the other methods use these without null
 * checks, so it has to come first. ShowRace sets what stays the same during a race, while Show
 * copies the changing values from the level and the truck. Positions in the world pass through the
 * camera and the window to the canvas, for the ghost's tag as well as for collected coins.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class UIHudScreen
{
    private static readonly AnimationController s_motion = ScreenMotion.Transitions(
        new AnimationClip().Fade("", 1, 0.2f, from: 0), new AnimationClip().Fade("", 0, 0.15f));

    // Each text is written once: a steady race leaves no garbage.
    private readonly Texts m_clockTexts = new(tenths => Kit.Time(tenths / 10.0)), m_distanceTexts = new(metres => $"{metres} m");

    private Counter m_coins = null!;
    private Route m_route = null!;
    private Panel m_playerPin = null!, m_ghostPin = null!, m_ghostTag = null!;
    private Label m_clock = null!, m_distance = null!;
    private Bar m_fuel = null!;
    private Pedal m_brake = null!, m_gas = null!;

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIHudScreen>(s_motion);
        screen.EnableUIControlTransitionIn = false;
        var race = Kit.Canvas("Race").In(screen);
        race.Box.Fill();
        screen.AddReadings(race);
        screen.AddRoute(race);
        screen.AddPedals(race);
    }

    private void AddReadings(Component race)
    {
        m_coins = Kit.Counter("Coins", "coin").In(race).At(Corner.TopLeft, 38, 28, 158, 44);
        m_fuel = Kit.Gauge("Fuel", "fuel", Kit.GreenFill);
        // The bar is a child of the gauge's panel, so the panel is what gets placed.
        m_fuel.Owner.Parent!.Require<Panel>().In(race).At(Corner.TopRight, 38, 28, 236, 44);
        var clock = Kit.Counter("Clock", "clock", 36).In(race).At(Corner.TopRight, 38, 84, 136, 36);
        // Show writes the time straight into this label, with the counter component around it
        // disabled.
        m_clock = clock.Label;
        clock.IsEnabled = false;
    }

    private void AddRoute(Component race)
    {
        m_route = Kit.Route("Route", 4).In(race).At(Corner.Top, 0, 36, 552, 34);
        m_ghostPin = Kit.Pin("Ghost", "ghost", Styles.Card, 34);
        m_playerPin = Kit.Pin("Player", "rabbit", Styles.Yellow with { Top = 0xffffff, Bottom = 0xffc95a }, 42);
        m_route.Place(m_ghostPin, 0);
        m_route.Place(m_playerPin, 0);
        m_distance = Kit.Title("", 24, Styles.Display, "Distance").In(race).At(Corner.Top, 0, 74, 140, 28);
        m_ghostTag = Kit.GhostTag("").In(race).At(Corner.BottomLeft, 0, 0, 70, 30);
    }

    private void AddPedals(Component race)
    {
        m_brake = Kit.Pedal("Brake", "RACE_BRAKE", 3).In(race).At(Corner.BottomLeft, 34, 32, 140, 150);
        m_gas = Kit.Pedal("Gas", "RACE_GAS", 4).In(race).At(Corner.BottomRight, 36, 32, 132, 172);
    }

    /// <summary>All that doesn't change during a race.</summary>
    private void ShowRace()
    {
        // Touch regions are assigned only if the pointer provider is of this type; otherwise this
        // step is skipped.
        if (BraskInput.Get.GetInputProvider("Pointer") is BraskInputProvider_TouchDragRacer pointer)
            pointer.AssignTouchRegions(m_gas.Owner.Require<Box>(), m_brake.Owner.Require<Box>());
        m_coins.Show(Game.Player.Truck is { } truck ? Currency.GetBalance(truck.CurrencyName) : 0);
        m_fuel.Show(1);
        // Null without a level, an opponent or a name, which hides both the pin and the tag.
        string? ghost = Level?.OpponentReplayDesc?.DisplayName;
        m_ghostPin.Owner.SetActive(ghost != null);
        m_ghostTag.Owner.SetActive(ghost != null);
        // The tag may just have been deactivated, so the search has to include inactive objects.
        m_ghostTag.Owner.FindBelow<Label>(withInactive: true)!.Text = ghost ?? "";
    }

    private void Show(Level level, TruckController truck)
    {
        // The cast cuts off, so 12.38 s becomes index 123 and is written as 12.3 s.
        m_clock.Text = m_clockTexts[(int)(level.RaceTime * 10)];
        m_distance.Text = m_distanceTexts[(int)truck.CourseDistance];
        m_fuel.Value = truck.FuelLevel;
        (m_gas.IsPressed, m_brake.IsPressed) = (truck.RightInput, truck.LeftInput);
        float length = level.GetLevelDistance();
        // A share of the course: 150 of 600 gives 0.25.
        m_route.Progress = truck.PlayerPosition / length;
        m_route.Place(m_playerPin, truck.PlayerPosition / length);
        if (level.OpponentTruckController is not { } ghost) return;
        m_route.Place(m_ghostPin, level.OpponentPosition / length);
        FollowGhost(ghost);
    }

    private void FollowGhost(TruckController ghost)
    {
        const float Above = 3.2f;
        // Without a camera or a body, the tag stays where it was last put.
        if (Camera.Main is not { } camera || ghost.TransformNear is not { } body) return;
        var place = camera.ToScreen(body.Position + new Vector3(0, Above, 0));
        var onCanvas = TopCanvas!.FromWindow(new Vector2(place.X, place.Y));
        m_ghostTag.Box.AnchoredPosition = onCanvas;
    }

    private void OnPickupCollected(UIPickupObject.PickupData pickup)
    {
        if (pickup.Type != UIPickupObject.PickupType.Coin || Camera.Main is not { } camera) return;
        var place = camera.ToScreen(pickup.Position);
        m_coins.Receive(pickup.Amount, TopCanvas!.FromWindow(new Vector2(place.X, place.Y)));
    }

    /// <summary>By number; made when first asked for.</summary>
    private sealed class Texts(Func<int, string> write)
    {
        /// <summary>
        /// Null marks a number that hasn't been written yet. For the clock, which counts tenths,
        /// the first 1024 places last until 102.3 s.
        /// </summary>
        private string?[] m_texts = new string?[1024];

        /// <summary>
        /// The number must not be negative, as it is used directly as an array index.
        /// </summary>
        public string this[int number]
        {
            get
            {
                // Doubling the number, not the length, makes room for it in one step however far
                // it jumps: 5000 gives 10000 places.
                if (number >= m_texts.Length) Array.Resize(ref m_texts, number * 2);
                return m_texts[number] ??= write(number);
            }
        }
    }
}
