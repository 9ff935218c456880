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
        var particles = owner.Add<ParticleSystem>();
        falling.m_data = data;
        falling.m_particles = particles;
        particles.Model = data.Model == null ? null : $"models/{data.Model}";
        particles.CastsShadow = false;
        particles.Rate = data.Rate;
        particles.Lifetime = data.Life;
        particles.StartSize = data.Size;
        particles.StartSpeed = 0;
        particles.Drift = data.Speed;
        particles.Spin = data.Spin;
        particles.StartColor = data.Colour with { A = data.Cover };
        particles.EndColor = data.Colour with { A = 0 };
        particles.Width = 1;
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
