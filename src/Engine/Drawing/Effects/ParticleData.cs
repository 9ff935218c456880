using System.Numerics;

namespace Engine;

/// <summary>How one kind of particles flies, as designers write it. <see cref="ParticleSystem"/> explains the values.</summary>
public sealed record ParticleData
{
    public string Name { get; set; } = "Particles";

    /// <summary>A model in content/models, such as "stone". Without one they are soft puffs.</summary>
    public string? Model { get; init; }
    public bool CastsShadow { get; set; } = true;

    /// <summary>Of particles without a model.</summary>
    public ParticleShape Shape { get; init; }

    /// <summary>So many at once, each time that it is played.</summary>
    public int Burst { get; set; }

    /// <summary>So many a second. With a burst, none follow it.</summary>
    public float Rate { get; set; } = 10;
    public bool PlaysAtOnce { get; set; } = true;
    public bool PlaysInPause { get; set; }
    public float Lifetime { get; set; } = 1;
    public float Speed { get; set; } = 1;
    public float Size { get; set; } = 1;
    public Curve? Growth { get; init; }
    public float Spread { get; set; } = 15;
    public float Hollow { get; set; }
    public float Width { get; set; }
    public float Weight { get; set; }
    public float Drag { get; set; }
    public float Spin { get; set; }
    public float Hardness { get; set; } = 0.35f;
    public bool IsCarried { get; set; }
    public bool IsUpright { get; set; }
    public float SortingBias { get; set; }

    /// <summary>Beside the object that has the effect.</summary>
    public Vector3 Place { get; set; }

    /// <summary>From birth to death, and how much each covers: 1 is solid.</summary>
    public Color From { get; set; } = Color.White;
    public Color To { get; set; } = Color.White;
    public Vector2 Cover { get; set; } = Vector2.UnitX;

    /// <summary>In the middle at birth. Without one, they are of one colour.</summary>
    public Color? Heart { get; init; }
    public float Relief { get; init; }

    public ParticleSystem AddTo(SceneObject part)
    {
        part.LocalPosition += Place;
        var particles = part.Add<ParticleSystem>();
        particles.Model = Model == null ? null : $"models/{Model}";
        particles.CastsShadow = CastsShadow;
        particles.Shape = Shape;
        particles.Burst = Burst;
        particles.Rate = Burst > 0 ? 0 : Rate;
        particles.PlaysWhenEnabled = PlaysAtOnce && Burst == 0;
        particles.PlaysInPause = PlaysInPause;
        particles.Lifetime = Lifetime;
        particles.StartSpeed = Speed;
        particles.StartSize = Size;
        if (Growth != null) particles.Growth = Growth;
        particles.Spread = Spread;
        particles.Hollow = Hollow;
        particles.Width = Width;
        particles.Weight = Weight;
        particles.Drag = Drag;
        particles.Spin = Spin;
        particles.Hardness = Hardness;
        particles.IsCarried = IsCarried;
        particles.IsUpright = IsUpright;
        particles.SortingBias = SortingBias;
        particles.StartColor = From with { A = Cover.X };
        particles.EndColor = To with { A = Cover.Y };
        particles.Heart = Heart;
        particles.Relief = Relief;
        return particles;
    }
}
