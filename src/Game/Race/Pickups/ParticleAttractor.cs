using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Draws the particles of the emitter on its object to a point of the screen, where they vanish.</summary>
[Order(TouchLook.k_order + 50)]
public class ParticleAttractor : Component
{
    private const int k_mostParticles = 10;
    private const float k_distance = 10;        // in front of the camera

    private ParticleSystem m_particleSpawner = null!;
    private Vector3 m_cameraLastFrame;

    /// <summary>The point: shares of the picture from its upper left.</summary>
    internal Vector2 Target { get; set; }

    /// <summary>Units a second.</summary>
    private protected virtual float Speed => 8;

    /// <summary>They keep their place on the screen while the camera moves.</summary>
    private protected virtual bool FollowsCamera => false;

    protected override void OnCreated() => m_particleSpawner = Owner.Require<ParticleSystem>();

    // An effect that waited in its pool hasn't seen where the camera went.
    protected override void OnEnabled() => m_cameraLastFrame = Camera.Main?.Owner.Position ?? Vector3.Zero;

    protected override void OnAfterFrame()
    {
        if (Camera.Main is not { } camera) return;
        var moved = FollowsCamera ? camera.Owner.Position - m_cameraLastFrame : Vector3.Zero;
        m_cameraLastFrame = camera.Owner.Position;
        if (m_particleSpawner.IsPlaying) Attract(camera.FromScreen(Target * World.Screen.Size, k_distance), moved);
    }

    private void Attract(Vector3 target, Vector3 moved)
    {
        var particles = m_particleSpawner.Particles;
        foreach (ref var particle in particles[..Math.Min(particles.Length, k_mostParticles)])
        {
            particle.Position += moved;
            var way = target - particle.Position;
            float step = Speed * Time.Delta, length = way.Length();
            if (length > step) particle.Position += way * (step / length);
            else particle.Age = particle.Life;
        }
    }
}

/// <summary>Attracts what flies from the vehicle to a display above it.</summary>
public sealed class CoinAttractor : ParticleAttractor
{
    private protected override float Speed => 10;
    private protected override bool FollowsCamera => true;
}
