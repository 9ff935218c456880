using Engine;

namespace BobbleRally;

/// <summary>Foresees how a jump goes on.</summary>
public static class Jump
{
    private const float k_step = 0.1f, k_longest = 4;

    /// <summary>Until the vehicle comes down again, if nothing is in its way.</summary>
    public static float SecondsLeft(TruckController truck, IGroundLine ground)
    {
        var (place, speed, gravity) = (truck.RigidBodyNear.Position, truck.RigidBodyNear.Velocity, truck.World.Physics.Gravity);
        float time = 0;
        for (; time < k_longest && place.Y > ground.HeightAt(place.X) + truck.m_spawnHeight; time += k_step)
        {
            speed += gravity * k_step;
            place += speed * k_step;
        }
        return time;
    }
}
