// Emits particles along its object's z. They are only looked at: nothing in the game's outcome may hang on them.
using System.Numerics;

namespace Engine;

public sealed class ParticleSystem : Component
{
    private readonly SeededRandom m_random = new(7);
    private ParticleStyle m_style = new();
    private Particle[] m_particles = [];
    private Mesh? m_mesh;
    private float m_owed, m_time;

    public ParticleStyle Style
    {
        get => m_style;
        set => (m_style, m_mesh) = (value, null);
    }

    /// <summary>Units a second.</summary>
    public float StartSpeed { get; set; } = 2;
    public float StartSize { get; set; } = 0.5f;

    /// <summary>Multiplies the style's colours.</summary>
    public Color Tint { get; set; } = Color.White;

    /// <summary>In a second.</summary>
    public float Rate { get; set; } = 20;

    /// <summary>So many at once when it starts to play.</summary>
    public int Burst { get; set; }

    /// <summary>Seconds until it stops by itself. None: it goes on.</summary>
    public float? Duration { get; set; }

    /// <summary>Off, it keeps playing without making new ones.</summary>
    public bool IsEmitting { get; set; } = true;

    public bool PlaysWhenEnabled { get; set; } = true;

    /// <summary>True until it has stopped and its last particle is gone.</summary>
    public bool IsPlaying { get; private set; }

    public int Count { get; private set; }

    /// <summary>The living ones, to read and to change.</summary>
    public Span<Particle> Particles => m_particles.AsSpan(0, Count);

    private bool HasEnded => Duration is { } end && m_time >= end;

    /// <summary>From the start, together with the systems below it unless told otherwise.</summary>
    public void Play(bool withChildren = true)
    {
        (IsPlaying, m_time, m_owed) = (true, 0, 0);
        for (int i = 0; i < Burst; i++) Emit();
        if (withChildren) ForEachBelow(static system => system.Play());
    }

    /// <summary>The living ones fade out as ever.</summary>
    public void Stop(bool withChildren = true)
    {
        m_time = float.PositiveInfinity;
        if (withChildren) ForEachBelow(static system => system.Stop());
    }

    public void Clear() => Count = 0;

    public void Emit()
    {
        if (Count == m_particles.Length) Array.Resize(ref m_particles, Math.Max(8, Count * 2));
        m_particles[Count++] = Birth();
    }

    internal Mesh? FindMesh() => Style.Model == null ? null : m_mesh ??= ModelStore.Find(World, Style.Model);

    /// <summary>As a picture between the last two frames shows it.</summary>
    internal (Vector3 Position, float Size, Color Color) PlaceOf(in Particle particle, float blend)
    {
        var position = Vector3.Lerp(particle.PositionBefore, particle.Position, blend);
        float share = Math.Clamp((particle.Age - World.FrameSeconds * (1 - blend)) / particle.Life, 0, 1);
        return (Style.IsCarried ? Owner.Pose.ToWorld(position) : position, particle.Size * Style.Growth.At(share), Tint * Color.Blend(Style.First, Style.Last, share));
    }

    protected override void OnEnabled()
    {
        if (PlaysWhenEnabled) Play(withChildren: false);
    }

    protected override void OnDisabled() => (Count, IsPlaying) = (0, false);

    protected override void OnAfterFrame()
    {
        if (!IsPlaying) return;
        Age(Time.Delta);
        bool isDone = HasEnded || float.IsPositiveInfinity(m_time);
        m_time += Time.Delta;
        if (isDone) IsPlaying = Count > 0;
        else if (IsEmitting) EmitOwed(Time.Delta);
    }

    private void Age(float seconds)
    {
        float kept = MathF.Pow(1 - Math.Clamp(Style.Drag, 0, 1), seconds);
        for (int i = Count - 1; i >= 0; i--)
        {
            ref var particle = ref m_particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life) { Remove(i); continue; }
            particle.PositionBefore = particle.Position;
            particle.Speed = (particle.Speed + Style.Pull * seconds) * kept;
            particle.Position += particle.Speed * seconds;
            particle.Turn += particle.Spin * seconds;
        }
    }

    // The others keep their order: the oldest are drawn first, behind the younger.
    private void Remove(int index)
    {
        Count--;
        Array.Copy(m_particles, index + 1, m_particles, index, Count - index);
    }

    private void EmitOwed(float seconds)
    {
        for (m_owed += Rate * seconds; m_owed >= 1; m_owed--) Emit();
    }

    private Particle Birth()
    {
        var turn = Quaternion.CreateFromYawPitchRoll(Spread(), Spread(), 0);
        var place = Style.IsCarried ? Pose.Identity : Owner.Pose;
        var start = place.ToWorld(new Vector3(m_random.Between(-0.5f, 0.5f), m_random.Between(-0.5f, 0.5f), 0) * Style.Breadth);
        return new Particle
        {
            Position = start, PositionBefore = start,
            Speed = Vector3.Transform(Vector3.Transform(Vector3.UnitZ, turn), place.Rotation) * StartSpeed * m_random.Between(0.7f, 1.3f),
            Size = StartSize * m_random.Between(0.75f, 1.25f),
            Life = m_random.Between(Style.ShortestLife, Style.LongestLife),
            Turn = m_random.Share() * MathF.Tau,
            Spin = float.DegreesToRadians(m_random.Between(-Style.Spin, Style.Spin)),
        };
    }

    private float Spread() => float.DegreesToRadians(m_random.Between(-Style.Spread, Style.Spread));

    private void ForEachBelow(Action<ParticleSystem> action)
    {
        foreach (var child in Owner.Children)
            if (child.Get<ParticleSystem>() is { } system) action(system);
    }
}
