// Throws particles along its object's z. They are only looked at: nothing in a game's outcome may hang on them.
using System.Numerics;

namespace Engine;

public sealed class ParticleSystem : Component
{
    private const float k_spread = 0.25f;

    private static readonly Curve s_steady = Curve.Straight((0, 1), (1, 1));

    private SeededRandom m_random = null!;      // its own, so that a game with less dust ends the same
    private Particle[] m_particles = [];
    private Mesh? m_mesh;
    private float m_owed, m_lastStep;

    /// <summary>Flying pieces of a model, such as "models/stone". None: soft puffs.</summary>
    public string? Model { get; set; }

    /// <summary>Of those without a model.</summary>
    public ParticleShape Shape { get; set; }

    /// <summary>For pieces only: puffs never cast one.</summary>
    public bool CastsShadow { get; set; } = true;

    /// <summary>Particles a second.</summary>
    public float Rate { get; set; } = 10;

    /// <summary>All at once when it begins to play.</summary>
    public int Burst { get; set; }

    /// <summary>Seconds; some live a quarter longer, some shorter.</summary>
    public float Lifetime { get; set; } = 1;

    public float StartSpeed { get; set; } = 1;
    public float StartSize { get; set; } = 1;

    /// <summary>Share of the start size by share of life.</summary>
    public Curve Growth { get; set; } = s_steady;

    /// <summary>What they bring along from whatever throws them, besides their own speed.</summary>
    public Vector3 Drift { get; set; }

    /// <summary>In degrees to every side.</summary>
    public float Spread { get; set; } = 15;

    /// <summary>Degrees around the middle where none fly: with a little less than the spread, they form a ring.</summary>
    public float Hollow { get; set; }

    /// <summary>They appear in a place as wide as this.</summary>
    public float Width { get; set; }

    /// <summary>1 falls like everything else; smoke rises with a little less than 0.</summary>
    public float Weight { get; set; }

    /// <summary>Share of the speed that the air takes in a second.</summary>
    public float Drag { get; set; }

    /// <summary>Degrees a second, to either side.</summary>
    public float Spin { get; set; }

    /// <summary>They begin as their model stands, instead of turned by chance.</summary>
    public bool IsUpright { get; set; }

    /// <summary>From birth to death.</summary>
    public Color StartColor { get; set; } = Color.White;
    public Color EndColor { get; set; } = Color.White with { A = 0 };

    /// <summary>The colour in the middle at birth, which the others drive out. None: they are of one colour.</summary>
    public Color? Heart { get; set; }

    /// <summary>How much darker they are where the sun doesn't shine on them: 0 for what shines itself, 1 for black.</summary>
    public float Relief { get; set; }

    /// <summary>0 for smoke that fades all the way from the middle, 1 for what ends suddenly.</summary>
    public float Hardness { get; set; } = 0.35f;

    /// <summary>They move with the object, as a flame does. Otherwise they fly on when it moves, turns or stops.</summary>
    public bool IsCarried { get; set; }

    /// <summary>Among all that is see-through, systems with a larger one are drawn as if they were further away.</summary>
    public float SortingBias { get; set; }

    /// <summary>It flies on while the game stands still.</summary>
    public bool PlaysInPause { get; set; }

    public bool PlaysWhenEnabled { get; set; } = true;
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

    internal Mesh? FindMesh() => Model == null ? null : m_mesh ??= ModelStore.Find(World, Model);

    /// <summary>As a picture between the last two frames shows it.</summary>
    internal (Vector3 Position, float Size, Color Color) PlaceOf(in Particle particle, float blend)
    {
        var position = particle.PositionBefore + (particle.Position - particle.PositionBefore) * blend;      // exact for one that rests
        float share = Math.Clamp((particle.Age - m_lastStep * (1 - blend)) / particle.Life, 0, 1);
        return (IsCarried ? Owner.Pose.ToWorld(position) : position, particle.Size * Growth.At(share), Color.Blend(StartColor, EndColor, share));
    }

    internal Color HeartOf(in Particle particle, Color color)
    {
        if (Heart is not { } heart) return color;
        float share = particle.Age / particle.Life;
        return Color.Blend(heart, color, share * share) with { A = color.A };
    }

    /// <summary>The way that a particle points in the picture.</summary>
    internal Vector2 HeadingOf(in Particle particle, in View view)
    {
        if (Shape is ParticleShape.Drop or ParticleShape.Spark || IsCarried && Shape == ParticleShape.Flame)
        {
            var speed = IsCarried ? Vector3.Transform(particle.Speed, Owner.Pose.Rotation) : particle.Speed;
            var way = new Vector2(Vector3.Dot(speed, view.Right), Vector3.Dot(speed, view.Up));
            if (way != Vector2.Zero) return Vector2.Normalize(way);
        }
        var (sin, cos) = MathF.SinCos(particle.Turn);
        return new Vector2(cos, sin);
    }

    protected override void OnCreated() => m_random = new SeededRandom((ulong)Owner.Id);

    protected override void OnEnabled()
    {
        if (PlaysWhenEnabled) Begin();
    }

    // Room for all that will fly at once: to make it in the middle of a race leaves garbage.
    protected override void OnStarted()
    {
        int most = Math.Max(Burst, (int)MathF.Ceiling(Rate * Lifetime * (1 + k_spread)));
        if (most > m_particles.Length) Array.Resize(ref m_particles, most);
    }

    protected override void OnDisabled()
    {
        IsPlaying = false;
        Count = 0;
    }

    protected override void OnFrame()
    {
        float seconds = PlaysInPause ? Time.RealDelta : Time.Delta;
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
        Emit(Burst);
    }

    private void Emit()
    {
        IsResting = false;
        if (Count == m_particles.Length) Array.Resize(ref m_particles, Math.Max(8, Count * 2));
        var place = IsCarried ? Pose.Identity : Owner.Pose;
        var start = place.ToWorld(new Vector3(Either(Width / 2), Either(Width / 2), 0));
        var way = Vector3.Transform(Direction(), place.Rotation);
        m_particles[Count++] = new Particle
        {
            Position = start, PositionBefore = start, Speed = way * StartSpeed + Drift,
            Size = StartSize * (1 + Either(k_spread)), Life = Lifetime * (1 + Either(k_spread)),
            Turn = Shape == ParticleShape.Flame ? MathF.Atan2(way.Y, way.X) : IsUpright ? 0 : Either(MathF.PI), Spin = float.DegreesToRadians(Either(Spin)),
        };
    }

    private Vector3 Direction()
    {
        var (y, x) = MathF.SinCos(Either(MathF.PI));
        var (side, ahead) = MathF.SinCos(float.DegreesToRadians(m_random.Between(Hollow, Spread)));
        return new Vector3(x * side, y * side, ahead);
    }

    private float Either(float most) => m_random.Between(-most, most);

    private void Fly(float seconds)
    {
        var fall = new Vector3(World.Physics.Gravity, 0) * (Weight * seconds);
        float kept = Drag == 0 ? 1 : MathF.Pow(1 - Drag, seconds);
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
