// The mascot after the end of a run: beside the wreck it plays a small scene, until the next race begins.
//   Clown          when there is one, and what is seen of it
//   Clown.Moves    what it can do: fly, hop, swim, look around
//   Clown.Props    what it holds, and what else comes into the picture
//   Scenes         the scenes themselves
//   Playbill       which one is played
using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Only a picture: the mascot's body stays where physics have thrown it, and nothing in any race hangs on what is played.</summary>
[Order(1)]      // the antenna has bent by then
internal sealed partial class Clown : Component
{
    private const float k_middle = 0.5f;                                        // above its feet; around it the mascot tumbles
    private const float k_glance = 0.12f, k_tempo = 22, k_springiness = 8;      // seconds, and those of its rubber
    private const float k_soot = 0.22f, k_balancing = 0.6f;
    private const float k_star = 1.4f;              // so much larger is a mascot beside the wreck, or its face would be too small to see

    private readonly Dictionary<ModelView, Color> m_clean = [];
    private readonly Dictionary<string, AudioSource> m_sounds = [];
    private TruckController m_truck = null!;
    private SceneObject? m_scene, m_hand;
    private bool m_isThrown, m_isSwimming;
    private Vector3 m_place;
    private float m_balance;                        // 1: it stands upright; 0: it leans as its antenna does. A raft lies in the water as it likes
    private float m_turn, m_turning, m_tall = 1, m_stretching, m_size = 1;

    /// <summary>Where the mascot looks, in degrees: 0 along the track, 90 at the player.</summary>
    public float Gaze { get; set; }

    /// <summary>In degrees, as seen by the player.</summary>
    public float Lean { get; set; }

    /// <summary>1 as it was made. The mascot swings to a new height like rubber.</summary>
    public float Tallness { get; set; } = 1;

    /// <summary>Where the mascot's feet are.</summary>
    public Vector3 Place => m_isThrown ? m_place : Owner.Children[0].Position;

    protected override void OnCreated()
    {
        m_truck = Owner.FindAbove<TruckController>()!;
        m_truck.Exploded += () => Enter(isThrown: true);
        m_truck.Died += () => Enter(isThrown: m_truck.CauseOfDeath is nameof(CauseOfDeath.Mascot) or nameof(CauseOfDeath.Stuck));
        m_truck.Stranded += () => Enter(isThrown: false);
        m_truck.WasReset += Leave;
        IsResting = true;
    }

    protected override void OnAfterFrame()
    {
        if (m_scene == null) return;
        m_turn = Damping.Step(m_turn, Gaze, ref m_turning, k_glance, Time.Delta);
        m_stretching += ((Tallness - m_tall) * k_tempo * k_tempo - m_stretching * k_springiness) * Time.Delta;
        m_tall = Math.Clamp(m_tall + m_stretching * Time.Delta, 0.12f, 1.6f);
        var seat = Owner.Children[0].Pose;
        if (IsAfloat) m_balance = MathF.Min(m_balance + Time.Delta / k_balancing, 1);
        var seated = seat.Rotation * Quaternion.Conjugate(Owner.Require<AntennaBend>().Glance);
        var upright = Pose.Turn(Lean) * Quaternion.Slerp(seated, Quaternion.Identity, m_balance);
        var middle = new Vector3(0, k_middle * m_tall * m_size, 0);
        var place = Place + (m_isThrown ? middle - Vector3.Transform(middle, upright) : Vector3.Zero);
        var size = new Vector3(1 / MathF.Sqrt(m_tall), m_tall, 1 / MathF.Sqrt(m_tall)) * m_size;
        m_hand!.Pose = new Pose(place, upright, new Vector3(m_size));
        foreach (var mascot in Owner.Children)
            mascot.Pose = new Pose(place, upright * Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(m_turn)), size);
    }

    private void Enter(bool isThrown)
    {
        if (m_scene != null || !m_truck.IsPlayer) return;
        m_scene = World.Create("Mishap", m_truck.Owner);
        m_hand = World.Create("Hand", m_scene);
        m_place = Owner.Children[0].Position;
        m_isThrown = isThrown;
        m_isSwimming = false;
        m_balance = isThrown ? 1 : 0;
        m_turn = k_ahead;
        Gaze = k_ahead;
        Lean = 0;
        m_tall = 1;
        Tallness = 1;
        m_size = 1;
        IsResting = false;
        Run(Perform());
    }

    /// <summary>Ends the scene, with its sounds.</summary>
    public void Leave()
    {
        if (m_scene == null) return;
        StopRoutines();
        m_scene.Destroy();
        m_scene = null;
        m_hand = null;
        m_sounds.Clear();
        Wash();
        foreach (var mascot in Owner.Children) mascot.Pose = mascot.Pose with { Scale = Vector3.One };
        IsResting = true;
    }

    private IEnumerator Perform()
    {
        if (m_isThrown)
        {
            Blacken();
            yield return ComeDown();
            if (!IsAfloat) yield return Shake();
            Wash();
            yield return AwaitWreck();
            if (IsAfloat && !m_isSwimming) yield return FallIn();
            yield return ComeNear();
        }
        else yield return Wait.Seconds(k_shock);
        yield return World.Own<Playbill>().Choose(FindStage(), Game.Avatar, World.Audio.Random)(this);
    }

    private Stage FindStage() => (m_isThrown, IsAfloat) switch
    {
        (true, false) => Stage.Ground,
        (true, true) => Stage.Water,
        (false, false) => Stage.Vehicle,
        (false, true) => Stage.Raft,
    };

    private void Blacken()
    {
        foreach (var mascot in Owner.Children)
            foreach (var view in mascot.FindAllBelow<ModelView>(withInactive: true))
            {
                m_clean[view] = view.Tint;
                view.Tint = new Color(k_soot, k_soot, k_soot);
            }
    }

    private void Wash()
    {
        foreach (var (view, color) in m_clean) view.Tint = color;
        m_clean.Clear();
    }
}
