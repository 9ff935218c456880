using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Light that flashes now and then on polished metal, and on gems.</summary>
internal sealed class Glint : Component
{
    private const float k_pause = 3.4f, k_flash = 0.7f, k_size = 0.34f, k_turn = 50;

    private static readonly Sign s_flash = Sign.Star(4, outer: 0.5f, inner: 0.09f);

    private float m_first;

    /// <summary>Each flashes at another time than its neighbours.</summary>
    public static void AddTo(Box metal, int number)
    {
        var (place, size) = (new Vector2(0.08f, 0.06f) * metal.Size, k_size * metal.Size.X);
        var glint = Kit.Sign(s_flash).In(metal).At(Corner.TopLeft, place.X, place.Y, size, size).Owner.Add<Glint>();
        glint.m_first = number * 0.618f % 1 * k_pause;
        glint.Show(0);
    }

    protected override void OnAnimate()
    {
        float time = (float)((Time.RealNow + m_first) % k_pause) / k_flash;
        Show(time < 1 ? MathF.Sin(time * MathF.PI) : 0);
        Owner.LocalRotation = Pose.Turn(k_turn * time);
    }

    private void Show(float strength) => Owner.LocalScale = new Vector3(strength);
}
