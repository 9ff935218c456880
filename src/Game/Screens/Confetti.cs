using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A shot of coloured paper for who has won something.</summary>
internal static class Confetti
{
    private const float k_life = 3.4f;

    // Seen from the vehicle. Paper never comes before the mascot's face.
    private static readonly Vector3 s_cannon = new(2.6f, 0.2f, 3), s_aim = new(1.2f, 6, 4.4f);

    private static readonly uint[] s_papers = [0xffd23e, 0xff5a4a, 0x4ab4ff, 0x7be04a, 0xff8fd0, 0xffffff];

    public static void Shoot(World world, in Pose aim, SceneObject? parent = null) => world.Create("Confetti", AddPapers, parent, aim);

    /// <summary>From both sides of a vehicle, over its roof. With a parent, its place is seen from there, and the paper goes when that does.</summary>
    public static void ShootBeside(World world, Vector3 vehicle, SceneObject? parent = null)
    {
        foreach (float side in (ReadOnlySpan<float>)[-1, 1])
            Shoot(world, Pose.Looking(vehicle + s_cannon with { X = side * s_cannon.X }, vehicle + s_aim with { X = side * s_aim.X }), parent);
    }

    private static void AddPapers(SceneObject cannon)
    {
        foreach (uint color in s_papers)
        {
            var paper = cannon.World.Create("Paper", cannon).Add<ParticleSystem>();
            paper.Model = "models/confetti";
            paper.PlaysInPause = true;
            (paper.Rate, paper.Burst, paper.Lifetime) = (0, 22, k_life);
            (paper.StartSize, paper.StartSpeed) = (0.15f, 12);
            (paper.Spread, paper.Spin) = (30, 520);
            (paper.Weight, paper.Drag, paper.CastsShadow) = (0.34f, 0.8f, false);
            paper.StartColor = paper.EndColor = Color.Rgb(color);
        }
        cannon.Add<Vanishing>().Seconds = k_life * 1.3f;
    }
}
