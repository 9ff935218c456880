using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Makes its object grow and shrink a little all the time, to show the player what to press.</summary>
public sealed class Breathing : Component
{
    private const float k_growth = 0.03f, k_seconds = 1.6f;

    protected override void OnAnimate()
    {
        float share = (float)(Time.RealNow / k_seconds % 1);
        Owner.LocalScale = new Vector3(new Vector2(1 + k_growth * Ease.Wave(share)), 1);
    }

    protected override void OnDisabled() => Owner.LocalScale = Vector3.One;
}

/// <summary>Shakes its object every few seconds, as if something inside wanted to get out.</summary>
public sealed class Shaking : Component
{
    private const float k_degrees = 6, k_seconds = 0.5f, k_every = 3, k_swings = 4;

    protected override void OnAnimate()
    {
        float time = (float)(Time.RealNow % k_every);
        float share = MathF.Min(time / k_seconds, 1);
        Owner.LocalRotation = Pose.Turn(k_degrees * (1 - share) * MathF.Sin(share * k_swings * MathF.Tau));
    }

    protected override void OnDisabled() => Owner.LocalRotation = Quaternion.Identity;
}
