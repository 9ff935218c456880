/*
 * Checks the engine's own angle functions and turns, in three ways. Single floats in awkward
 * places are compared to the last digit, many doubles are compared with the system's functions,
 * and turns in space with those of System.Numerics. The last test makes sure that the physics
 * library that gets loaded refers to the engine, since simulations are only alike on different
 * systems if the library computes its angles there, too.
 */
using System.Numerics;
using System.Reflection;

namespace Engine.Tests;

public sealed class ExactTests
{
    private const float k_pi = MathF.PI, k_infinite = float.PositiveInfinity;

    /// <summary>
    /// The awkward places are where rounding shows most. The float nearest to pi is about 8.7e-8
    /// too great, so its sine is that much below 0 instead of 0. 355 is only 3e-5 more than 113
    /// half turns, so a sloppy reduction of the angle would leave few right digits.
    /// </summary>
    [Fact]
    public void Angles_are_right_to_the_last_digit_in_awkward_places_too()
    {
        (string What, float Is, float ShouldBe)[] angles =
        [
            ("Sine", Exact.Sin(0.5f), 0.47942555f),
            ("Sine of what is nearly pi", Exact.Sin(k_pi), -8.742278e-8f),
            ("Sine of many turns, just beside a whole number of them", Exact.Sin(-355), 3.0144354e-5f),
            ("Sine of very many", Exact.Sin(1000000), -0.3499935f),
            ("Sine without a size", Exact.Sin(k_infinite), float.NaN),
            ("Sine of -0, whose sign sends an angle to the other side", Exact.Atan2(Exact.Sin(-0f), -1), -k_pi),
            ("Cosine", Exact.Cos(-2.5f), -0.8011436f),
            ("Cosine of what is nearly a quarter", Exact.Cos(k_pi / 2), -4.371139e-8f),
            ("Slope", Exact.Tan(1), 1.5574077f),
            ("Slope of a wall", Exact.Tan(k_pi / 2), -22877332),
            ("Angle of a sine", Exact.Asin(-0.3f), -0.30469266f),
            ("Angle of the greatest sine", Exact.Asin(1), k_pi / 2),
            ("Angle of none", Exact.Asin(1.1f), float.NaN),
            ("Angle of a slope", Exact.Atan(0.1f), 0.09966865f),
            ("Angle of an endless slope", Exact.Atan(-k_infinite), -k_pi / 2),
            ("Angle of a way", Exact.Atan2(-3, 2), -0.98279375f),
            ("Angle of no way", Exact.Atan2(0, 0), 0),
            ("Angle backwards", Exact.Atan2(0, -1), k_pi),
            ("Angle of an endless way", Exact.Atan2(k_infinite, -k_infinite), 2.3561945f),
            ("Angle of nothing", Exact.Atan2(float.NaN, 0), float.NaN),
        ];
        // No tolerance is given, so a float that is off by its last digit fails, while NaN equals
        // NaN. 0 and -0 count as equal, too, which is why the sign of a zero sine is checked by
        // way of Atan2, where it decides between pi and -pi.
        Assert.All(angles, angle => Assert.Equal(angle.ShouldBe, angle.Is));
    }

    [Fact]
    public void All_round_they_are_as_good_as_those_of_the_system()
    {
        // This covers more than three turns in both directions, so angles beyond one turn are
        // tried as well.
        for (double angle = -20; angle < 20; angle += 0.0137)
        {
            var (sine, cosine) = Math.SinCos(angle);
            // Atan2 gets the system's sine and cosine on both sides, so an error of the sine can't
            // hide one of the angle.
            Assert.Equal((sine, cosine, Math.Atan2(sine, cosine)), (Exact.Sin(angle), Exact.Cos(angle), Exact.Atan2(sine, cosine)), IsNear);
        }

        static bool IsNear((double, double, double) a, (double, double, double) b) =>
            Math.Abs(a.Item1 - b.Item1) + Math.Abs(a.Item2 - b.Item2) + Math.Abs(a.Item3 - b.Item3) < 1e-11;
    }

    [Fact]
    public void Turns_in_space_mean_the_same_as_those_of_dotnet()
    {
        Quaternion one = Exact.Turn(0.4f, -1.9f, 2.6f), other = Exact.Turn(Vector3.UnitX, 0.8f);
        var point = new Vector3(3, -4, 5);
        // Turn takes the angles about x, y and z, whereas .NET wants yaw, pitch and roll, that is
        // y, x and z.
        AssertNear(Vector3.Transform(point, Quaternion.CreateFromYawPitchRoll(-1.9f, 0.4f, 2.6f)), Exact.Transform(point, one));
        // Join has the order of the product in .NET: the second turn is applied first.
        AssertNear(Vector3.Transform(point, one * other), Exact.Transform(point, Exact.Join(one, other)));
        // A turn in the plane is one about z, which leaves the depth of 5 as it is.
        AssertNear(Exact.Transform(point, Exact.Turn(Vector3.UnitZ, 0.7f)), new Vector3(Exact.Transform(new Vector2(3, -4), 0.7f), 5));

        static void AssertNear(Vector3 a, Vector3 b) => Assert.InRange(Vector3.Distance(a, b), 0, 1e-5f);
    }

    // With the original library, vehicles would still drive, but a little differently on each system.
    [Fact]
    public void The_physics_library_at_hand_is_the_one_that_asks_for_them() =>
        Assert.Contains("Engine", Assembly.Load("Aether.Physics2D").GetReferencedAssemblies().Select(assembly => assembly.Name));
}
