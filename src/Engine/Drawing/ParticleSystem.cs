using System.Numerics;

namespace Engine;

internal struct Particle
{
    public Vector3 Position, Velocity;
    public float Size;

    /// <summary>In seconds.</summary>
    public float Age;
}

/// <summary>Throws particles along its object's z. They fly on when it moves, turns or stops.</summary>
public sealed class ParticleSystem : Component
{
    private readonly List<Particle> m_particles = [];
    private SeededRandom m_random = null!;      // its own, so that a game with less dust ends the same
    private float m_owed;

    /// <summary>Particles a second.</summary>
    public float Rate { get; set; } = 10;

    /// <summary>All at once when it begins to play.</summary>
    public int Burst { get; set; }
    public float Lifetime { get; set; } = 1;
    public float StartSpeed { get; set; } = 1;
    public float StartSize { get; set; } = 1;

    /// <summary>In degrees to every side.</summary>
    public float Spread { get; set; } = 15;

    /// <summary>1 falls like everything else; smoke rises with a little less than 0.</summary>
    public float Weight { get; set; }

    /// <summary>From birth to death.</summary>
    public Color StartColor { get; set; } = Color.White;
    public Color EndColor { get; set; } = Color.White with { A = 0 };

    /// <summary>Among all that is see-through, systems with a larger one are drawn as if they were further away.</summary>
    public float SortingBias { get; set; }

    public bool PlaysWhenEnabled { get; set; } = true;
    public bool IsPlaying { get; private set; }

    /// <summary>Off, it plays on without new particles.</summary>
    public bool IsEmitting { get; set; } = true;

    internal ReadOnlySpan<Particle> Particles => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(m_particles);

    /// <summary>With all systems below its object, as are the next two.</summary>
    public void Play()
    {
        foreach (var system in Owner.FindAllBelow<ParticleSystem>()) system.Begin();
    }

    /// <summary>What flies already lives to its end.</summary>
    public void Stop()
    {
        foreach (var system in Owner.FindAllBelow<ParticleSystem>()) system.IsPlaying = false;
    }

    public void Clear()
    {
        foreach (var system in Owner.FindAllBelow<ParticleSystem>()) system.m_particles.Clear();
    }

    protected override void OnCreated() => m_random = new SeededRandom((ulong)Owner.Id);

    protected override void OnEnabled()
    {
        if (PlaysWhenEnabled) Begin();
    }

    protected override void OnDisabled()
    {
        IsPlaying = false;
        m_particles.Clear();
    }

    protected override void OnFrame()
    {
        Fly(Time.Delta);
        if (Rate == 0 && m_particles.Count == 0) IsPlaying = false;
        if (!IsPlaying || !IsEmitting) return;
        for (m_owed += Rate * Time.Delta; m_owed >= 1; m_owed--) Emit();
    }

    private void Begin()
    {
        if (IsPlaying) return;
        IsPlaying = true;
        for (int i = 0; i < Burst; i++) Emit();
    }

    private void Emit()
    {
        float turn = m_random.Between(0, MathF.Tau), lean = float.DegreesToRadians(Spread) * m_random.Share();
        var (y, x) = MathF.SinCos(turn);
        var (side, ahead) = MathF.SinCos(lean);
        var pose = Owner.Pose;
        m_particles.Add(new Particle
        {
            Position = pose.Position,
            Velocity = Vector3.Transform(new Vector3(x * side, y * side, ahead), pose.Rotation) * StartSpeed,
            Size = StartSize,
        });
    }

    private void Fly(float seconds)
    {
        var fall = new Vector3(World.Physics.Gravity, 0) * (Weight * seconds);
        foreach (ref var particle in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(m_particles))
        {
            particle.Age += seconds;
            particle.Velocity += fall;
            particle.Position += particle.Velocity * seconds;
        }
        int gone = 0;
        while (gone < m_particles.Count && m_particles[gone].Age >= Lifetime) gone++;
        m_particles.RemoveRange(0, gone);
    }
}
