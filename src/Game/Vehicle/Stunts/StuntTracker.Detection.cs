using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class StuntTracker
{
    private const float k_hop = 0.3f;               // seconds in the air that end a wheelie
    private const float k_spot = 3, k_hang = 3;     // so many metres in so many seconds, or it is no stunt any more
    private const float k_longWheelie = 1, k_flip = 270, k_fullTurn = 360;
    private const float k_faintestCheer = 1000, k_loudestCheer = 500;
    private const float k_toAir = 2, k_toGround = 0.0005f;
    private const float k_inAir = 0.7f;             // what is left of the motor there

    // While the vehicle flies: the motor makes room for the wind.
    private static readonly AudioSnapshot s_airTimeSnapshot = Game.InGameAudioSnapshot with { Engine = k_inAir * Game.InGameAudioSnapshot.Engine };

    // One for all frames: an event with a new number for each would leave garbage.
    private static readonly object s_bigAir = 10f;

    /// <summary>Seconds of air after which a jump is long, and after which it can be heard.</summary>
    internal float m_airtimeThreshold = 1.5f, m_airTimeAudioThreshold = 1;

    // Experience for a second, and for a flip. About ten lively runs fill a chest.
    internal float m_airtimeXpMultiplier = 100, m_wheelieEndoXpMultiplier = 100, m_flipXpMultiplier = 300;

    private StuntType m_currentStunt;
    private bool m_trackingAirTime, m_playingAirSnapshot;
    private float m_airTime, m_wheelieTime, m_endoTime;
    private float m_currentZRotation, m_totalZRotation;
    private Vector2 m_spot;
    private float m_onSpot;

    [ForPhones] public bool IsFlipping => m_currentStunt is StuntType.Flip or StuntType.BackFlip;

    /// <summary>Whether a long jump changes the sound of the world.</summary>
    public bool LowPassFilterEnabled { get; set; }

    private void Watch(TruckController truck)
    {
        bool isHanging = IsHanging(truck), isGrounded = isHanging || truck.AreWheelsGrounded || truck.AreShellsGrounded;
        if (isGrounded) Land(earnsXp: true);
        else Fly();
        Balance(truck, isHanging);
        if (IsOver()) EndStunt();
        CountTurns(truck);
        if (isGrounded) m_totalZRotation = 0;
        if (m_wheelieTime > k_longWheelie && m_currentStunt != StuntType.Wheelie) Begin(StuntType.Wheelie);
        if (m_endoTime > k_longWheelie && m_currentStunt != StuntType.Endo) Begin(StuntType.Endo);
        if (m_currentStunt is StuntType.Wheelie or StuntType.Endo) Earn(Time.Delta * m_wheelieEndoXpMultiplier);
    }

    /// <summary>Caught on an edge, a vehicle may hang there for as long as the fuel lasts. That alone would fill the chest.</summary>
    private bool IsHanging(TruckController truck)
    {
        m_onSpot += Time.Delta;
        if (Vector2.Distance(truck.RigidBodyNear.Position, m_spot) > k_spot)
        {
            m_spot = truck.RigidBodyNear.Position;
            m_onSpot = 0;
        }
        return m_onSpot > k_hang;
    }

    private void Fly()
    {
        m_airTime += Time.Delta;
        if (m_airTime > m_airTimeAudioThreshold)
        {
            if (LowPassFilterEnabled && !m_playingAirSnapshot) World.Audio.TransitionTo(s_airTimeSnapshot, k_toAir);
            m_playingAirSnapshot |= LowPassFilterEnabled;
            EventRouter.Global.RouteEvent(AudioEventCode.BigAirLoop, s_bigAir);
        }
        if (m_airTime <= m_airtimeThreshold || m_trackingAirTime) return;
        m_trackingAirTime = true;
        EventRouter.Global.RouteEvent(UIEventCode.StuntAirStart);
    }

    private void Land(bool earnsXp)
    {
        // Who leaves a race in the middle of a jump is already in a menu when the vehicle is put back to the start.
        if (World.Audio.Snapshot == s_airTimeSnapshot) World.Audio.TransitionTo(Game.InGameAudioSnapshot, k_toGround);
        if (m_trackingAirTime)
        {
            EventRouter.Global.RouteEvent(UIEventCode.StuntAirEnd);
            if (earnsXp) Earn(m_airTime * m_airtimeXpMultiplier);
        }
        m_trackingAirTime = false;
        m_playingAirSnapshot = false;
        m_airTime = 0;
    }

    /// <summary>Time on the rear wheels alone is a wheelie, on the front wheels alone an endo.</summary>
    private void Balance(TruckController truck, bool isHanging)
    {
        bool isBalancing = !isHanging && !truck.AreShellsGrounded && m_airTime < k_hop;
        // Who rears up far enough stands on the bar behind, with all wheels in the air.
        bool isOnBar = truck is { AreWheelsGrounded: true, StandsInFront: false, StandsBehind: false };
        m_wheelieTime = isBalancing && !truck.StandsInFront ? m_wheelieTime + Time.Delta : 0;
        m_endoTime = isBalancing && !truck.StandsBehind && !isOnBar ? m_endoTime + Time.Delta : 0;
    }

    private bool IsOver() => m_currentStunt switch
    {
        StuntType.Wheelie => m_wheelieTime == 0,
        StuntType.Endo => m_endoTime == 0,
        StuntType.Flip or StuntType.BackFlip => m_airTime == 0,
        _ => false,
    };

    private void CountTurns(TruckController truck)
    {
        float angle = truck.TransformNear!.Pose.Angle;
        m_totalZRotation += MathF.IEEERemainder(angle - m_currentZRotation, k_fullTurn);
        m_currentZRotation = angle;
        if (MathF.Abs(m_totalZRotation) <= k_flip) return;
        var flip = m_totalZRotation > 0 ? StuntType.BackFlip : StuntType.Flip;
        m_totalZRotation -= MathF.CopySign(k_fullTurn, m_totalZRotation);
        Earn(m_flipXpMultiplier);
        Begin(flip);
    }

    private void Begin(StuntType stunt)
    {
        m_currentStunt = stunt;
        EventRouter.Global.RouteEvent(AudioEventCode.CrowdCheering, World.Audio.Random.Between(k_loudestCheer, k_faintestCheer));
        EventRouter.Global.RouteEvent(UIEventCode.StuntStart, $"Stunt{stunt}");
    }

    private void EndStunt()
    {
        EventRouter.Global.RouteEvent(UIEventCode.StuntEnd, $"Stunt{m_currentStunt}");
        m_currentStunt = StuntType.None;
    }

    /// <summary>What the last run left in the air mustn't count in the next, and the start's own tilt is no turn.</summary>
    private void StartAfresh()
    {
        if (m_currentStunt != StuntType.None) EndStunt();
        Land(earnsXp: false);
        m_wheelieTime = 0;
        m_endoTime = 0;
        m_totalZRotation = 0;
        m_currentZRotation = m_truckController?.TransformNear?.Pose.Angle ?? 0;
    }
}
