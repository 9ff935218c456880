using System.Numerics;

namespace Engine;

/// <summary>How one kind of particles flies, as designers write it. Each system has a copy of its own, which may change.</summary>
public sealed record ParticleData
{
    public string Name { get; set; } = "Particles";

    /// <summary>Flying pieces of a model, such as "stone" in content/models. None: soft puffs.</summary>
    public string? Model { get; set; }

    /// <summary>For pieces only: puffs never cast one.</summary>
    public bool CastsShadow { get; set; } = true;

    /// <summary>Of particles without a model.</summary>
    public ParticleShape Shape { get; set; }

    /// <summary>So many at once, each time that it is played.</summary>
    public int Burst { get; set; }

    /// <summary>So many a second. With a burst, none follow it.</summary>
    public float Rate { get; set; } = 10;

    /// <summary>As soon as its object is there. A burst waits until it is played.</summary>
    public bool PlaysAtOnce { get; set; } = true;

    /// <summary>It flies on while the game stands still.</summary>
    public bool PlaysInPause { get; set; }

    /// <summary>Seconds; some live a quarter longer, some shorter.</summary>
    public float Lifetime { get; set; } = 1;
    public float Speed { get; set; } = 1;

    /// <summary>The share by which some are faster and others slower.</summary>
    public float Unevenness { get; set; }
    public float Size { get; set; } = 1;

    /// <summary>Share of the start size by share of life.</summary>
    public Curve? Growth { get; set; }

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

    /// <summary>0 for smoke that fades all the way from the middle, 1 for what ends suddenly.</summary>
    public float Hardness { get; set; } = 0.35f;

    /// <summary>They move with the object, as a flame does. Otherwise they fly on when it moves, turns or stops.</summary>
    public bool IsCarried { get; set; }

    /// <summary>They begin as their model stands, instead of turned by chance.</summary>
    public bool IsUpright { get; set; }

    /// <summary>Among all that is see-through, systems with a larger one are drawn as if they were further away.</summary>
    public float SortingBias { get; set; }

    /// <summary>Beside the object that has the effect.</summary>
    public Vector3 Place { get; set; }

    /// <summary>From birth to death, and how much each covers: 1 is solid.</summary>
    public Color From { get; set; } = Color.White;
    public Color To { get; set; } = Color.White;
    public Vector2 Cover { get; set; } = Vector2.UnitX;

    /// <summary>The colour in the middle at birth, which the others drive out. None: they are of one colour.</summary>
    public Color? Heart { get; set; }

    /// <summary>How much darker they are where the sun doesn't shine on them: 0 for what shines itself, 1 for black.</summary>
    public float Relief { get; set; }

    public ParticleSystem AddTo(SceneObject part)
    {
        part.LocalPosition += Place;
        var particles = part.Add<ParticleSystem>();
        particles.Data = this with { Model = Model == null ? null : $"models/{Model}", PlaysAtOnce = PlaysAtOnce && Burst == 0 };
        particles.Rate = Burst > 0 ? 0 : Rate;
        particles.StartColor = From with { A = Cover.X };
        particles.EndColor = To with { A = Cover.Y };
        return particles;
    }
}
