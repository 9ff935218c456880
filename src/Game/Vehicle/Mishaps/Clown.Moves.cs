using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally;

internal sealed partial class Clown
{
    public const float k_ahead = 0, k_atPlayer = 82, k_back = 165;

    /// <summary>Nearer to the player than the wreck, so that no wheel of it lies before the mascot.</summary>
    public const float k_near = -5.4f;

    private const float k_shock = 0.9f;                                         // seconds before a mascot that still sits on its antenna moves
    private const float k_beside = 1.1f;                                        // how far the mascot keeps from the wreck's end
    private const float k_sunk = 0.42f, k_aboveWater = 3, k_swell = 0.07f, k_paddling = 1.2f;
    private const float k_hopLength = 2, k_hopSeconds = 0.3f;
    private const float k_push = 14, k_beat = 0.8f;     // and as many seconds it sits there

    // Height, seconds and turns.
    private static readonly (float Height, float Seconds, int Turns)[] s_bounces = [(3, 0.95f, 2), (0.9f, 0.42f, 1), (0.25f, 0.22f, 0)];

    private float m_drift;

    /// <summary>What is left of the vehicle.</summary>
    public Vector3 Wreck => Piece.Position;

    /// <summary>The highest corner of the wreck.</summary>
    public Vector3 Roof
    {
        get
        {
            var pose = Piece.Pose;
            return Outline.Select(corner => pose.ToWorld(new Vector3(corner, 0))).MaxBy(static corner => corner.Y);
        }
    }

    public bool IsAfloat => WaterAt(Place.X) != null;

    public Vector3 OnGround(float x, float depth = k_near) => new(x, WaterAt(x) ?? Game.Course?.Line.HeightAt(x) ?? m_place.Y, depth);

    /// <summary>The surface of the river. One below a bridge isn't meant.</summary>
    public float? WaterAt(float x) => Game.Course?.WaterAt(x) is { } water && Wreck.Y < water + k_aboveWater ? water - (m_isThrown ? k_sunk : 0) : null;

    /// <summary>Calls with the share of the time that has passed, up to 1.</summary>
    public IEnumerator Move(float seconds, Action<float> pose)
    {
        for (float past = Time.Delta; past < seconds; past += Time.Delta)
        {
            pose(past / seconds);
            yield return null;
        }
        pose(1);
    }

    public void LookAt(Vector3 target) => Gaze = float.RadiansToDegrees(MathF.Atan2(Place.Z - target.Z, target.X - Place.X));

    /// <summary>Something hits the mascot from above, or the mascot hits the ground.</summary>
    public void Bump(float strength) => m_stretching -= strength * k_push;

    /// <summary>The mascot hops on its bottom, which squeaks.</summary>
    public IEnumerator Hop(Vector3 to, float height, float seconds, int turns = 0)
    {
        var from = m_place;
        yield return Move(seconds, share =>
        {
            m_place = Vector3.Lerp(from, to, share) + new Vector3(0, height * 4 * share * (1 - share), 0);
            Lean = -360 * turns * share;
        });
        Lean = 0;
        Bump(MathF.Min(0.4f + height / 3, 1));
        Play("squeak", 1.25f - MathF.Min(height, 3) / 8);
    }

    /// <summary>The mascot hops after a wreck that has slid away.</summary>
    public IEnumerator ComeNear()
    {
        while (MathF.Abs(FindSpot() - m_place.X) > k_hopLength / 2 && !IsAfloat)
        {
            float way = Math.Clamp(FindSpot() - m_place.X, -k_hopLength, k_hopLength);
            Gaze = way > 0 ? k_ahead : k_back;
            yield return Hop(OnGround(m_place.X + way), 0.5f, k_hopSeconds);
        }
    }

    private SceneObject Piece => m_truck.m_trackOnDeath.Find(static piece => piece.Owner.IsActive)?.Owner ?? m_truck.m_artShell!;

    private IReadOnlyList<Vector2> Outline => m_truck.m_nearPhysicsShell!.Require<PolygonCollider>().Outline;

    // Behind the wreck, where the results leave room; but not up on the bank when that lies in the river, nor inside of a boulder.
    private float FindSpot()
    {
        float wreck = Wreck.X, away = Outline.Max(static corner => MathF.Abs(corner.X)) + k_beside;
        bool isOnBank = WaterAt(wreck - away) != null != (WaterAt(wreck) != null);
        return isOnBank || IsTaken(wreck - away) && !IsTaken(wreck + away) ? wreck + away : wreck - away;
    }

    /// <summary>Something stands there that is taller than a mascot.</summary>
    private bool IsTaken(float x)
    {
        const float Above = 9, Tall = 2.4f;
        var from = new Vector2(x, OnGround(x).Y + Above);
        return World.Physics.RayCast(from, -Vector2.UnitY, Above - Tall, World.Physics.Layers[CollisionLayers.Only(CollisionLayers.k_player)], out _);
    }

    /// <summary>The mascot comes down beside the wreck, wherever that slides meanwhile.</summary>
    private IEnumerator ComeDown()
    {
        foreach (var (height, seconds, turns) in s_bounces)
        {
            var from = m_place;
            yield return Move(seconds, share =>
            {
                float x = Damping.Step(m_place.X, FindSpot(), ref m_drift, seconds / 2, Time.Delta);
                var ground = OnGround(x, float.Lerp(from.Z, k_near, share));
                m_place = ground with { Y = float.Lerp(from.Y, ground.Y, share) + height * 4 * share * (1 - share) };
                Lean = 360 * turns * share;
                m_size = MathF.Min(m_size + (k_star - 1) * Time.Delta / s_bounces[0].Seconds, k_star);
            });
            Lean = 0;
            Bump(MathF.Min(0.3f + height / 3, 1));
            if (IsAfloat) break;
        }
        if (!IsAfloat)
        {
            Play("mascot-oops");        // it is heard in the hush after the explosion; during the bounces it would be lost
            yield break;
        }
        Swim();
    }

    /// <summary>Above a river there may be a bridge or not: the mascot waits to see whether the wreck falls in.</summary>
    private IEnumerator AwaitWreck()
    {
        const float Still = 0.3f, Slow = 0.6f, Patience = 4;
        float before = Wreck.Y;
        for (float still = 0, all = 0; still < Still && all < Patience && !IsAfloat && Game.Course?.WaterAt(Place.X) != null; all += Time.Delta)
        {
            yield return null;
            still = MathF.Abs(Wreck.Y - before) > Slow * Time.Delta ? 0 : still + Time.Delta;
            before = Wreck.Y;
        }
    }

    /// <summary>What the mascot sat on went down with the wreck.</summary>
    private IEnumerator FallIn()
    {
        Gaze = k_atPlayer;
        yield return Hop(OnGround(m_place.X), 1.2f, 0.7f);
        Swim();
    }

    private void Swim()
    {
        m_isSwimming = true;
        Play("splash", 1.3f, 0.35f);
        Play("bubbles", 1.2f, 0.6f);
        Dust(Color.Rgb(0xf4fbff, 0.9f), 0.6f);
        Run(Bob(Take("swimring", new Vector3(0, k_sunk, 0)).Add<Ripples>()));
    }

    /// <summary>The mascot floats, and paddles after the wreck.</summary>
    private IEnumerator Bob(Ripples rings)
    {
        for (float time = 0; ; time += Time.Delta)
        {
            float x = Damping.Step(m_place.X, FindSpot(), ref m_drift, k_paddling, Time.Delta);
            if (WaterAt(x) != null) m_place.X = x;
            m_place.Y = OnGround(m_place.X).Y + k_swell * MathF.Sin(time * 3);
            rings.Stir(m_place.Y + k_sunk);
            yield return null;
        }
    }

    /// <summary>The mascot shakes itself like a wet dog, and the soot flies.</summary>
    private IEnumerator Shake()
    {
        Gaze = k_atPlayer;
        yield return Wait.Seconds(k_beat);
        Dust(Color.Rgb(0x3a3440, 0.8f), 0.7f);
        Play("flap", 1.4f);
        yield return Move(0.4f, share =>
        {
            m_turn = k_atPlayer + 45 * MathF.Sin(share * 30) * (1 - share);
            if (share > 0.4f) Wash();
        });
    }
}
