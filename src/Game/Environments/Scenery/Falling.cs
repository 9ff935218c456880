using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Particles that fall or drift through the air. They stay around the camera: those that leave on one side come in again on the other.</summary>
internal sealed class Falling : Component
{
    private const float k_width = 36, k_reach = 10, k_lower = 1;

    private FallingData m_data = null!;
    private ParticleSystem m_particles = null!;

    public static Falling AddTo(SceneObject parent, FallingData data) => parent.World.Create("Falling", owner =>
    {
        var falling = owner.Add<Falling>();
        falling.m_data = data;
        falling.m_particles = new ParticleData
        {
            Model = data.Model, CastsShadow = false, Rate = data.Rate, Lifetime = data.Life, Size = data.Size, Speed = 0, Spin = data.Spin, Width = 1,
            From = data.Colour, To = data.Colour, Cover = new(data.Cover, 0),
        }.AddTo(owner);
        falling.m_particles.Drift = data.Speed;
        owner.LocalRotation = Pose.Turn(90, 0);         // they are emitted from a level plane
        owner.LocalScale = new Vector3(k_width, k_reach, 1);
    }, parent).Require<Falling>();

    /// <summary>Comes to where the camera looks, which is higher on the way up a hill than on the way down.</summary>
    public void Follow(in Pose camera)
    {
        var ahead = Vector3.Transform(Vector3.UnitZ, camera.Rotation);
        var middle = camera.Position + ahead * ((m_data.Depth - camera.Position.Z) / ahead.Z);
        middle.Y += m_data.Height - k_lower;
        Owner.Position = middle;
        foreach (ref var particle in m_particles.Particles)
        {
            float away = particle.Position.X - middle.X;
            if (MathF.Abs(away) > k_width / 2) particle.Jump(new Vector3(-MathF.Round(away / k_width) * k_width, 0, 0));
        }
    }
}
