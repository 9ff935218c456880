using Engine;

namespace BobbleRally;

/// <summary>A shot of coloured paper for who has won something.</summary>
internal static class Confetti
{
    private const float k_life = 3.4f;

    private static readonly uint[] s_papers = [0xffd23e, 0xff5a4a, 0x4ab4ff, 0x7be04a, 0xff8fd0, 0xffffff];

    public static void Shoot(World world, in Pose aim, SceneObject? parent = null) => world.Create("Confetti", AddPapers, parent, aim);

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
