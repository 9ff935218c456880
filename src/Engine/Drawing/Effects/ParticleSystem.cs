// Throws particles along its object's z. They are only looked at: nothing in a game's outcome may hang on them.
using System.Numerics;

namespace Engine;

public sealed class ParticleSystem : Component
{
    private const float k_spread = 0.25f;

    private SeededRandom m_random = null!;      // its own, so that a game with less dust ends the same
    private Particle[] m_particles = [];
    private Mesh? m_mesh;
    private float m_owed, m_lastStep;

    /// <summary>Its model and its length of life stay as they are while it plays.</summary>
    public ParticleData Data { get; set; } = new();

    /// <summary>Particles a second.</summary>
    public float Rate { get; set; } = 10;

    /// <summary>What they bring along from whatever throws them, besides their own speed.</summary>
    public Vector3 Drift { get; set; }

    /// <summary>From birth to death.</summary>
    public Color StartColor { get; set; } = Color.White;
    public Color EndColor { get; set; } = Color.White with { A = 0 };

    public bool IsPlaying { get; private set; }

    /// <summary>Off, it plays on without new particles.</summary>
    public bool IsEmitting
    {
        get;
        set
        {
            field = value;
            if (value && IsPlaying) IsResting = false;
        }
    } = true;

    /// <summary>The living ones, oldest first, to read and to change.</summary>
    public Span<Particle> Particles => m_particles.AsSpan(0, Count);

    public int Count
    {
        get;
        private set
        {
            if (field == 0 && value > 0) World.Own<FlyingParticles>().Add(this);
            else if (field > 0 && value == 0) World.Own<FlyingParticles>().Remove(this);
            field = value;
        }
    }

    /// <summary>With all systems below its object, as are the next two.</summary>
    public void Play() => Tell(Owner, static system => system.Begin());

    /// <summary>What flies already lives to its end.</summary>
    public void Stop() => Tell(Owner, static system => system.IsPlaying = false);

    public void Clear() => Tell(Owner, static system => system.Count = 0);

    /// <summary>So many at once, whether it plays or not.</summary>
    public void Emit(int count)
    {
        for (int i = 0; i < count; i++) Emit();
    }

    internal Mesh? FindMesh() => Data.Model == null ? null : m_mesh ??= ModelStore.Find(World, Data.Model);

    /// <summary>As a picture between the last two frames shows it.</summary>
    internal (Vector3 Position, float Size, Color Color) PlaceOf(in Particle particle, float blend)
    {
        var position = particle.PositionBefore + (particle.Position - particle.PositionBefore) * blend;      // exact for one that rests
        float share = Math.Clamp((particle.Age - m_lastStep * (1 - blend)) / particle.Life, 0, 1);
        return (Data.IsCarried ? Owner.Pose.ToWorld(position) : position, particle.Size * (Data.Growth?.At(share) ?? 1), Color.Blend(StartColor, EndColor, share));
    }

    internal Color HeartOf(in Particle particle, Color color)
    {
        if (Data.Heart is not { } heart) return color;
        float share = particle.Age / particle.Life;
        return Color.Blend(heart, color, share * share) with { A = color.A };
    }

    /// <summary>The way that a particle points in the picture.</summary>
    internal Vector2 HeadingOf(in Particle particle, in View view)
    {
        if (Data.Shape is ParticleShape.Drop or ParticleShape.Spark || Data.IsCarried && Data.Shape == ParticleShape.Flame)
        {
            var speed = Data.IsCarried ? Vector3.Transform(particle.Speed, Owner.Pose.Rotation) : particle.Speed;
            var way = new Vector2(Vector3.Dot(speed, view.Right), Vector3.Dot(speed, view.Up));
            if (way != Vector2.Zero) return Vector2.Normalize(way);
        }
        var (sin, cos) = MathF.SinCos(particle.Turn);
        return new Vector2(cos, sin);
    }

    protected override void OnCreated() => m_random = new SeededRandom((ulong)Owner.Id);

    protected override void OnEnabled()
    {
        if (Data.PlaysAtOnce) Begin();
    }

    // Room for all that will fly at once: to make it in the middle of a race leaves garbage.
    protected override void OnStarted()
    {
        int most = Math.Max(Data.Burst, (int)MathF.Ceiling(Rate * Data.Lifetime * (1 + k_spread)));
        if (most > m_particles.Length) Array.Resize(ref m_particles, most);
    }

    protected override void OnDisabled()
    {
        IsPlaying = false;
        Count = 0;
    }

    protected override void OnFrame()
    {
        float seconds = Data.PlaysInPause ? Time.RealDelta : Time.Delta;
        m_lastStep = seconds;
        if (Count > 0) Fly(seconds);
        if (Rate == 0 && Count == 0) IsPlaying = false;
        IsResting = Count == 0 && !(IsPlaying && IsEmitting);
        if (!IsPlaying || !IsEmitting) return;
        for (m_owed += Rate * seconds; m_owed >= 1; m_owed--) Emit();
    }

    private static void Tell(SceneObject part, Action<ParticleSystem> order)
    {
        if (!part.IsActive) return;
        for (int i = 0; i < part.Components.Count; i++)
            if (part.Components[i] is ParticleSystem system) order(system);
        for (int i = 0; i < part.Children.Count; i++) Tell(part.Children[i], order);
    }

    private void Begin()
    {
        if (IsPlaying) return;
        IsPlaying = true;
        IsResting = false;
        Emit(Data.Burst);
    }

    private void Emit()
    {
        IsResting = false;
        if (Count == m_particles.Length) Array.Resize(ref m_particles, Math.Max(8, Count * 2));
        var place = Data.IsCarried ? Pose.Identity : Owner.Pose;
        var start = place.ToWorld(new Vector3(Either(Data.Width / 2), Either(Data.Width / 2), 0));
        var way = Vector3.Transform(Direction(), place.Rotation);
        m_particles[Count++] = new Particle
        {
            Position = start, PositionBefore = start, Speed = way * (Data.Speed * (1 + Either(Data.Unevenness))) + Drift,
            Size = Data.Size * (1 + Either(k_spread)), Life = Data.Lifetime * (1 + Either(k_spread)),
            Turn = Data.Shape == ParticleShape.Flame ? MathF.Atan2(way.Y, way.X) : Data.IsUpright ? 0 : Either(MathF.PI), Spin = float.DegreesToRadians(Either(Data.Spin)),
        };
    }

    private Vector3 Direction()
    {
        var (y, x) = MathF.SinCos(Either(MathF.PI));
        var (side, ahead) = MathF.SinCos(float.DegreesToRadians(m_random.Between(Data.Hollow, Data.Spread)));
        return new Vector3(x * side, y * side, ahead);
    }

    private float Either(float most) => m_random.Between(-most, most);

    private void Fly(float seconds)
    {
        var fall = new Vector3(World.Physics.Gravity, 0) * (Data.Weight * seconds);
        float kept = Data.Drag == 0 ? 1 : MathF.Pow(1 - Data.Drag, seconds);
        int alive = 0;
        foreach (ref var particle in Particles)
        {
            particle.Age += seconds;
            if (particle.Age >= particle.Life) continue;
            particle.PositionBefore = particle.Position;
            particle.Speed = (particle.Speed + fall) * kept;
            particle.Position += particle.Speed * seconds;
            particle.Turn += particle.Spin * seconds;
            m_particles[alive++] = particle;
        }
        Count = alive;
    }
}
