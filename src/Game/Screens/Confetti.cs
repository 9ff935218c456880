using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Shoots coloured paper when the player has won something.</summary>
internal static class Confetti
{
    private const float k_seconds = 4.4f, k_roof = 1;

    // Larger during a race, as the camera is further away.
    private const float k_size = 0.15f, k_sizeOnTrack = 0.3f;

    // Measured from the vehicle. The paper must never cover the mascot's face.
    private static readonly Vector3 s_cannon = new(2.6f, 0.2f, 3), s_aim = new(1.2f, 6, 4.4f);

    public static void Shoot(World world, in Pose aim, SceneObject? parent = null, float size = k_size) =>
        world.Create("Confetti", cannon =>
        {
            cannon.AddEffect(EffectData.Of(world).Confetti);
            foreach (var paper in cannon.FindAllBelow<ParticleSystem>()) paper.Data.Size = size;
            cannon.Add<Vanishing>().Seconds = k_seconds;
        }, parent, aim).Require<ParticleSystem>().Play();

    /// <summary>
    /// Shoots from both sides of a vehicle over its roof. If there is a parent, the vehicle's place is relative to it,
    /// and the paper disappears together with it.
    /// </summary>
    public static void ShootBeside(World world, Vector3 vehicle, SceneObject? parent = null, float size = k_size)
    {
        foreach (float side in (ReadOnlySpan<float>)[-1, 1])
            Shoot(world, Pose.Looking(vehicle + s_cannon with { X = side * s_cannon.X }, vehicle + s_aim with { X = side * s_aim.X }), parent, size);
    }

    /// <summary>Shoots from the ground of the track, even if the vehicle is high above it.</summary>
    public static void ShootFromGround(World world, Vector3 place) =>
        ShootBeside(world, place with { Y = MathF.Min(place.Y, Game.Level?.Line.HeightAt(place.X) + k_roof ?? place.Y) }, size: k_sizeOnTrack);
}
