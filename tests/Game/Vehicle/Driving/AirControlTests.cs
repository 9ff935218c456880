/*
 * Tests how the pedals turn a vehicle in the air, and how it rights itself once they are released.
 * Most tests drive a whole vehicle in a Drive, over flat ground or over the ramp in Leap, while
 * the pedal sequences go straight to AirPedals, without any physics. A positive angle or turning
 * is what gas causes, a negative one is the brake's.
 */
using System.Numerics;
using BobbleRally.Studio;

namespace BobbleRally.Tests;

public sealed class AirControlTests
{
    public static TheoryData<string> Vehicles => [.. Drive.Vehicles];

    [Theory]
    [MemberData(nameof(Vehicles))]
    public void Who_lets_go_comes_down_on_the_wheels_however_far_the_vehicle_has_turned(string vehicle)
    {
        const float Turned = 120;
        foreach (bool gas in (bool[])[true, false])
        {
            using var drive = new Drive(vehicle, Drive.Flat);
            var body = drive.Truck.RigidBodyNear;
            drive.Place(5, ground: 145);
            drive.Run(0.4f);
            (drive.Truck.RightInput, drive.Truck.LeftInput) = (gas, !gas);
            // Until gives null when the time runs out, so this also proves that the pedal can turn
            // the vehicle this far.
            Assert.NotNull(drive.Until(() => MathF.Abs(body.Angle) > Turned, atMost: 2));
            drive.Truck.RightInput = drive.Truck.LeftInput = false;
            drive.Run(1.1f);
            // Whole turns don't count: 350 degrees become -10, and so a lean of 10.
            Assert.InRange(MathF.Abs(MathF.IEEERemainder(body.Angle, 360)), 0, 50);
        }
    }

    [Theory]
    [MemberData(nameof(Vehicles))]
    public void Better_parts_throw_a_vehicle_further_but_held_gas_turns_it_no_further(string vehicle)
    {
        var (bare, best) = (Leap(vehicle, parts: 1), Leap(vehicle, parts: 7));
        Assert.True(best.Metres > bare.Metres, $"{best.Metres:F0} m instead of {bare.Metres:F0} m");
        // Better parts may turn the vehicle at most 8 degrees further during the leap, but up to
        // 40 degrees less.
        Assert.InRange(best.Turn - bare.Turn, -40, 8);
    }

    [Theory]
    [InlineData(0.1f, false)]
    [InlineData(0.5f, true)]
    public void Gas_turns_a_vehicle_over_only_when_it_is_pressed_well_above_the_road(float pressedAfter, bool turnsOver)
    {
        using var drive = new Drive("Vossik", Drive.Flat);
        drive.Place(5, ground: 60);
        drive.Run(pressedAfter);
        drive.Truck.RightInput = true;
        drive.Run(1.5f);
        Assert.Equal(turnsOver, drive.Truck.RigidBodyNear.Angle > 120);
    }

    [Theory]
    [InlineData("gas both both | both", 1)]        // as on the ground
    [InlineData("gas both | both", -1)]            // pressed while taking off
    [InlineData("gas both | both gas both", -1)]
    [InlineData("gas | gas both", -1)]             // a tap on the brake
    [InlineData("gas | gas both gas", 1)]
    [InlineData("gas | gas both gas both", -1)]
    [InlineData("gas both gas | both", 1)]         // drummed on, it is no tap
    [InlineData("gas both gas both | both", 1)]
    [InlineData("none | none brake both", 1)]
    [InlineData("none | none gas both", -1)]
    [InlineData("both | both brake none", 0)]
    public void A_pedal_that_is_pressed_in_the_air_takes_over_from_one_that_is_still_held(string quarterSeconds, int turning)
    {
        var pedals = new AirPedals();
        bool isOnGround = true;
        foreach (string pressed in quarterSeconds.Split(' '))
        {
            // The bar marks the take-off and takes no time itself. From there on, every later word
            // is in the air.
            isOnGround &= pressed != "|";
            // Twelve steps of 0.02 make 0.24 seconds for each word. In "gas | gas both", the brake
            // joins only after one such word in the air, and so wins with -1.
            for (int step = 0; step < 12 && pressed != "|"; step++) pedals.Step(pressed is "gas" or "both", pressed is "brake" or "both", isOnGround, 0.02f);
        }
        Assert.Equal(turning, pedals.Turning);
    }

    /// <summary>Over a ramp, with the gas held from the start to the landing.</summary>
    private static (float Metres, float Turn) Leap(string vehicle, int parts)
    {
        const float Edge = 60;
        // The ramp climbs 4 units over its last 12, then the ground falls to -6, ten below the
        // edge.
        Vector2[] ramp = [new(-50, 0), new(Edge - 12, 0), new(Edge, 4), new(Edge + 0.1f, -6), new(3000, -6)];
        using var drive = new Drive(vehicle, ramp, Race.HandlingOf(vehicle, Parts.All(parts)));
        drive.Place(0);
        drive.Run(1);
        drive.Truck.RightInput = true;
        var body = drive.Truck.RigidBodyNear;
        // Both conditions are needed: wheels that hop before the edge must not count as the
        // take-off.
        Assert.NotNull(drive.Until(() => body.Position.X > Edge + 1 && !drive.Truck.AreWheelsGrounded, atMost: 20));
        float start = body.Angle;
        // Whatever touches first ends the leap, so a landing on the body is measured too.
        Assert.NotNull(drive.Until(() => drive.Truck.AreWheelsGrounded || drive.Truck.AreShellsGrounded, atMost: 5));
        return (body.Position.X - Edge, body.Angle - start);
    }
}
