using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The player cheers between two friends. Their vehicles stand behind them.</summary>
internal static class Podium
{
    private const float k_width = 2.2f, k_block = 4.98f, k_toy = 1.65f, k_ahead = -3.2f;        // of a step, of its model, and the toys' size

    private static readonly int[] s_faces = [1, 3, 4];
    private static readonly float[] s_heights = [1.05f, 1.5f, 0.78f];

    public static void AddTo(SceneObject stage)
    {
        int[] friends = [.. s_faces.Where(static face => face != Game.Avatar)];
        var toys = new (int Face, Vector3 Place)[s_heights.Length];
        for (int i = 0; i < toys.Length; i++)
        {
            toys[i] = (i == 1 ? Game.Avatar : friends[i / 2], new Vector3((i - 1) * k_width, s_heights[i], k_ahead));
            var shadow = VehicleModel.AddPart(stage, "Step", "showstep", toys[i].Place, k_width / k_block).Add<SoftShadow>();
            (shadow.Floor, shadow.Length, shadow.Width, shadow.BesideSun) = (shadow.Owner.Position.Y, 1.5f, 1, 1);
        }
        CheeringToys.AddTo(stage, k_toy, toys).Cheer(1);
    }
}
