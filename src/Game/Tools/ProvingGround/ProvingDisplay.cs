// Shows figures of the drive, in the style of a race.
using Engine;

namespace BobbleRally;

/// <summary>
/// Build hands over the truck and the tracker first and only then lays out the widgets, because
/// AddContacts already walks the truck's axles. From then on OnFrame copies the truck's state into
/// the widgets, while stunts arrive as events.
/// </summary>
public sealed class ProvingDisplay : Component
{
    private static readonly PanelStyle s_off = Styles.Groove with { Radius = 9 }, s_on = Kit.GreenFill with { Radius = 9 },
        s_hurt = Kit.RedFill with { Radius = 9 };

    /// <summary>
    /// Filled once in AddContacts, so a wheel that joins the truck later gets no lamp.
    /// </summary>
    private readonly List<(TruckController.AxleWheel Wheel, Panel Lamp)> m_wheels = [];
    private readonly NumberTexts m_speeds = new(Kit.Plain);
    private TruckController m_truck = null!;
    private StuntTracker m_stunts = null!;
    private Announcement m_message = null!;
    private RouterSubscription? m_news;
    private Label m_speed = null!;
    private Bar m_torque = null!, m_fuel = null!;
    private Panel m_body = null!;
    private Pedal m_brake = null!, m_gas = null!;

    public static void Build(TruckController truck, StuntTracker stunts)
    {
        var display = Kit.Canvas("ProvingDisplay").Owner.Add<ProvingDisplay>();
        display.m_truck = truck;
        display.m_stunts = stunts;
        display.Build();
    }

    /// <summary>
    /// The global router holds on to the handler, so OnDestroyed must end this subscription. It is
    /// null if the component goes before it has started.
    /// </summary>
    protected override void OnStarted() => m_news = EventRouter.Global.Subscribe(OnStunt, UIEventCode.StuntStart, UIEventCode.StuntAirEnd);

    protected override void OnDestroyed() => m_news?.Dispose();

    protected override void OnFrame()
    {
        // The length of the velocity has no sign, so reversing and falling count as well. Halves
        // round to the even number: 12.5 shows 12, 13.5 shows 14.
        m_speed.Text = m_speeds[(int)MathF.Round(m_truck.RigidBodyNear.Velocity.Length())];
        m_torque.Value = m_truck.NormalizedEngineLoad;
        m_fuel.Value = m_truck.FuelLevel;
        foreach (var (wheel, lamp) in m_wheels) lamp.Style = wheel.IsGrounded ? s_on : s_off;
        m_body.Style = m_truck.AreShellsGrounded ? s_hurt : s_off;
        m_gas.IsPressed = m_truck.RightInput;
        m_brake.IsPressed = m_truck.LeftInput;
    }

    private void Build()
    {
        var glass = Kit.Panel("Drive", Styles.Glass).In(this).At(Corner.TopLeft, 22, 20, 292, 88);
        m_speed = Kit.Title("0", 54, Styles.Display, "Speed").In(glass).At(Corner.Left, 14, 2, 74, 60);
        m_speed.Align = Align.End;
        Kit.Text("m/s", 20).In(glass).At(Corner.Left, 92, -8, 44, 26);
        Kit.Icon("bolt").In(glass).At(Corner.TopRight, 112, 10, 32, 32);
        m_torque = Kit.Bar("Torque", Kit.YellowFill).In(glass).At(Corner.TopRight, 16, 17, 92, 18);
        AddContacts(glass);
        m_fuel = Kit.Gauge("Fuel", "fuel", Kit.GreenFill);
        // The gauge's bar sits inside a panel of its own. That parent is what gets placed here, so
        // that the whole gauge moves and not just the bar.
        m_fuel.Owner.Parent!.Require<Panel>().In(this).At(Corner.TopRight, 38, 28, 232, 44);
        m_message = Kit.Announcement("Stunt", 700).In(this).At(Corner.Middle, 0, 120, 700, 92);
        AddPedals();
    }

    /// <summary>Shows the stunt, and the experience gained in this run.</summary>
    private void OnStunt(Enum code, object? stunt) =>
        m_message.Show((stunt as string ?? "StuntAir")["Stunt".Length..].ToUpperInvariant(), $"+{Kit.Number((int)m_stunts.LevelXP)}");

    /// <summary>A lamp for each wheel, beginning at the rear, and one for the body.</summary>
    private void AddContacts(Panel glass)
    {
        var lamps = Kit.Line(6).In(glass).At(Corner.BottomRight, 12, 12, 140, 18);
        // The highest index is the rear axle. Two axles take 4 × 18 + 34 = 106 of the 140 units,
        // gaps not counted; a third would need 142 and a wider line.
        for (int axle = m_truck.m_axles.Count - 1; axle >= 0; axle--)
            foreach (var wheel in (TruckController.AxleWheel[])[m_truck.m_axles[axle].m_left, m_truck.m_axles[axle].m_right])
                m_wheels.Add((wheel, Kit.Panel("Wheel", s_off).Size(18, 18).In(lamps)));
        m_body = Kit.Panel("Body", s_off).Size(34, 18).In(lamps);
    }

    private void AddPedals()
    {
        m_brake = Kit.Pedal("Brake", "BRAKE", 3).In(this).At(Corner.BottomLeft, 34, 32, 140, 150);
        m_gas = Kit.Pedal("Gas", "GAS", 4).In(this).At(Corner.BottomRight, 36, 32, 132, 172);
        // The pedals are also the touch areas, gas first and brake second, so both must exist by
        // now. Without a touch provider in the world they only show the input.
        World.Find<BraskInputProvider_TouchDragRacer>()?.AssignTouchRegions(m_gas.Owner.Require<Box>(), m_brake.Owner.Require<Box>());
    }
}
