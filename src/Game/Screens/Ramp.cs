/*
 * Builds a sloping ramp from panels: upright posts first, then one long board turned about its
 * lower end, with arrows on it that point up the slope.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Boards on posts, up which the vehicles of popups drive.</summary>
internal static class Ramp
{
    private const float k_thick = 40, k_post = 30, k_between = 92, k_arrow = 38;

    private static readonly PanelStyle s_wood = new(0xf0bd82, 0xc98b50, 0x6e4424, 9, Border: 3, Lip: 9, Drop: 6, Blur: 10, Shadow: 0.4f);

    /// <param name="start">The middle of its lower end, seen from the lower left.</param>
    /// <param name="angle">In degrees.</param>
    public static void AddTo(Component scene, Vector2 start, float length, float angle)
    {
        var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(angle));
        // Posts are set from the upper end down, and none within 92 of the start. For length 400
        // at 30 degrees, x is about 316, 224 and 132. Sine over cosine is the slope, so each post
        // reaches the middle line of the boards.
        for (float x = length * cosine - k_post; x > k_between; x -= k_between)
            Kit.Panel("Post", s_wood with { Top = 0xb97a43, Bottom = 0x8a5629, Lip = 0 }).In(scene)
                .At(Corner.BottomLeft, start.X + x, start.Y - k_thick / 2, k_post, k_thick / 2 + x * sine / cosine);
        var boards = Kit.Panel("Boards", s_wood).In(scene);
        boards.Box.Pivot = new(0, 0.5f);
        boards.At(Corner.BottomLeft, start.X, start.Y - k_thick / 2, length, k_thick).Owner.LocalRotation = Pose.Turn(angle);
        // The arrows are children of the boards and so turn with them. The last one begins more
        // than its own width before the end.
        for (float x = k_post; x < length - k_arrow; x += 84) Kit.Sign(Sign.Forward).In(boards).At(Corner.Left, x, 4, k_arrow, k_arrow).Tint = Color.Rgb(Styles.Yellow.Top);
    }
}
