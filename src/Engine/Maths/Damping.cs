using System.Numerics;

namespace Engine;

/// <summary>
/// One step of a critically damped spring: as quick as possible without swinging past the target. The caller keeps the speed.
/// </summary>
public static class Damping
{
    public static float Step(float from, float target, ref float speed, float seconds, float delta)
    {
        var velocity = new Vector3(speed, 0, 0);
        float to = Step(new Vector3(from, 0, 0), new Vector3(target, 0, 0), ref velocity, seconds, delta).X;
        speed = velocity.X;
        return to;
    }

    public static Vector2 Step(Vector2 from, Vector2 target, ref Vector2 speed, float seconds, float delta)
    {
        var velocity = new Vector3(speed, 0);
        var to = Step(new Vector3(from, 0), new Vector3(target, 0), ref velocity, seconds, delta);
        speed = new Vector2(velocity.X, velocity.Y);
        return new Vector2(to.X, to.Y);
    }

    /// <param name="seconds">About how long the way takes.</param>
    public static Vector3 Step(Vector3 from, Vector3 target, ref Vector3 speed, float seconds, float delta)
    {
        float stiffness = 2 / MathF.Max(seconds, 0.0001f), x = stiffness * delta;
        float rest = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        var away = from - target;
        var push = (speed + stiffness * away) * delta;
        speed = (speed - stiffness * push) * rest;
        var to = target + (away + push) * rest;
        if (Vector3.Dot(target - from, to - target) <= 0) return to;
        speed = Vector3.Zero;
        return target;
    }
}
