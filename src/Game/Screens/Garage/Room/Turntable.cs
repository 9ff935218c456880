using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Turns what stands on it, by a push that dies away. Left alone it only sways a little, so that light plays on the vehicle.</summary>
public sealed class Turntable : Component
{
    private const float k_sway = 6, k_swaySeconds = 11;
    private const float k_loss = 0.94f, k_mostSpeed = 500;      // of its speed in a second; degrees a second

    /// <summary>Degrees, seen from above: clockwise.</summary>
    public float Heading { get; set; }

    public float Speed { get; private set; }

    /// <summary>The player holds the table and moves it this far.</summary>
    public void Push(float degrees)
    {
        Heading += degrees;
        Speed = Math.Clamp(float.Lerp(Speed, degrees / Time.RealDelta, 0.5f), -k_mostSpeed, k_mostSpeed);
    }

    /// <summary>Whole turns, quick at first; it comes to rest as it was meant to stand.</summary>
    public void Spin(int turns, float rest)
    {
        float way = 360 * turns + ((rest - Heading) % 360 + 360) % 360;
        Speed = way * -MathF.Log(1 - k_loss);
    }

    protected override void OnFrame()
    {
        Heading += Speed * Time.RealDelta;
        Speed *= MathF.Pow(1 - k_loss, Time.RealDelta);
        float sway = k_sway * (float)Math.Sin(Time.RealNow / k_swaySeconds * Math.Tau);
        Owner.LocalRotation = Turned(Heading + sway);
    }

    internal static Quaternion Turned(float heading) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(heading));
}
