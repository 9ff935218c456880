// A vehicle in a race, the player's or the ghost's. Two shells of one shape carry a wheel of each axle and slide along each other,
// which lets the body lean; the visible body stands between them. The controller brings its parts together, and each of them (Drivetrain,
// Wheels, Antenna ...) is a class of its own:
//   TruckController.Setup       finds its parts when it is created
//   TruckController.Step        what happens in a physics step, in order
//   TruckController.Tuning      the values that templates and upgrades set
//   TruckController.Death       the end of a run
//   TruckController.Placement   back to the start, whole again
//   TruckController.Looks       how the vehicle looks, and what it tells the race camera
//   TruckController.Axle        two wheels
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class TruckController : Component
{
    public const string k_playerName = "PlayerTruck", k_opponentName = "OpponentTruck";

    private const float k_upright = 0.7f;       // the height of an arrow of length 1 that points up from its body

    // Set by the template.
    internal SceneObject? m_nearPhysicsShell, m_farPhysicsShell, m_artShell, m_debrisGroup;
    internal readonly List<Axle> m_axles = [];

    /// <summary>What the camera follows after an explosion.</summary>
    internal readonly List<Body> m_trackOnDeath = [];

    /// <summary>The vehicle, or the largest piece of its wreck.</summary>
    internal SceneObject SeenBody => m_trackOnDeath.Find(static piece => piece.Owner.IsActive)?.Owner ?? m_artShell!;

    /// <summary>A shell or runner touches something, this fast squared.</summary>
    public event Action<float>? Impacted;

    /// <summary>A wheel comes down after a jump, from softly at 0 to hard at 1.</summary>
    public event Action<float>? Landed;

    /// <summary>A flight is over, and was worth this much: from 1, fast and along the ground, to -1, fast on its nose or tail.</summary>
    public event Action<float>? TouchedDown;

    /// <summary>It has fallen into a river.</summary>
    public event Action? Splashed;

    public event Action? Exploded;

    /// <summary>The player's run is over; the results follow in a moment.</summary>
    public event Action? Died;

    /// <summary>The player's run is over because its tank is empty.</summary>
    public event Action? Stranded;
    public event Action? Refuelled;

    /// <summary>Back at a starting point.</summary>
    public event Action? WasReset;

    /// <summary>Gas.</summary>
    public bool RightInput { get; set; }

    /// <summary>Brake and reverse.</summary>
    public bool LeftInput { get; set; }

    /// <summary>On the ground, the gas wins when both pedals are held.</summary>
    public bool IsBraking => LeftInput && !RightInput;

    /// <summary>The ghost is told apart by its name.</summary>
    public bool IsPlayer => Owner.Name != k_opponentName;

    public bool IsDead { get; private set; }

    /// <summary>How the player's run ended, by name: "Fell".</summary>
    public string CauseOfDeath => m_causeOfDeath.ToString();

    /// <summary>The level says so when it crosses the line.</summary>
    public bool HasFinished { get; set; }

    public bool UsedBrake { get; private set; }

    /// <summary>1 is a full tank.</summary>
    public float FuelLevel => m_fuel.Level;

    public float NormalizedEngineLoad => m_drivetrain.Load;

    /// <summary>The furthest x it reached alive in this run.</summary>
    public float CourseDistance { get; set; }

    public float PlayerPosition => RigidBodyNear?.Position.X ?? 0;
    public float PlayerHeight => RigidBodyNear?.Position.Y ?? 0;

    /// <summary>Where it stands on the vehicle. This place and the next are none without an antenna.</summary>
    public Vector3? PlaceOfAntenna => m_antenna.PlaceOfFoot;

    public Vector3? PlaceOfMascot => m_antenna.PlaceOfMascot;

    public SceneObject? TransformNear => m_nearPhysicsShell;
    public SceneObject? TransformFar => m_farPhysicsShell;
    public Body RigidBodyNear { get; private set; } = null!;
    public Body RigidBodyFar { get; private set; } = null!;

    /// <summary>Every body but the antenna's: what the launcher throws.</summary>
    public IReadOnlyList<Body> AllRigidbodies => m_allRigidbodies;

    public List<GroundDetector> DebrisGroundDetectors { get; set; } = [];

    public bool AreWheelsGrounded { get; private set; }
    public bool AreShellsGrounded { get; private set; }
    [ForPhones] public bool IsFrontWheelGrounded => m_axles[0].IsGrounded;
    [ForPhones] public bool IsRearWheelGrounded => m_axles[^1].IsGrounded;

    /// <summary>On any wheel that isn't behind its middle: the first ones of a tank hang above the ground while it drives along.</summary>
    public bool StandsInFront { get; private set; }

    /// <summary>On any wheel that isn't ahead of its middle.</summary>
    public bool StandsBehind { get; private set; }

    /// <summary>On its wheels, and neither in a loop nor on its tail.</summary>
    internal bool DrivesUpright => AreWheelsGrounded && RigidBodyNear.Up.Y > k_upright;

    /// <summary>How fast the wheels slide over the ground.</summary>
    public float AverageWheelSlip { get; private set; }

    /// <summary>The distance between the visible axle bars.</summary>
    [ForPhones] public float WheelSeparation => m_axles[0].m_axleTransform!.Position.X - m_axles[1].m_axleTransform!.Position.X;

    /// <summary>The player goes on to the results with an empty tank.</summary>
    public void Strand() => Stranded?.Invoke();

    public void RefillFuel()
    {
        m_fuel.Fill();
        Refuelled?.Invoke();
    }

    /// <summary>The keys and the pointer themselves, where no race screen reads them: the right half of a window is the gas.</summary>
    [ForPhones] public void UpdateInput()
    {
        var input = World.Input;
        bool isPressed = input.IsHeld(Key.MouseLeft), isRight = input.Pointer.X > World.Screen.Size.X / 2;
        RightInput = input.IsHeld(Key.Right) || isPressed && isRight;
        LeftInput = input.IsHeld(Key.Left) || isPressed && !isRight;
    }
}
