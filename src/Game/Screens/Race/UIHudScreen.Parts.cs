using Engine;

namespace BobbleRally;

// The parts of the screen that HudLayout creates, and the classes that control them.
public sealed partial class UIHudScreen
{
    /// <summary>Hidden while the camera shows an accident.</summary>
    internal Canvas m_canvas = null!;

    internal Component m_inRaceHud = null!, m_controls = null!, m_pedals = null!, m_outOfFuelHud = null!;
    internal Button m_pauseButton = null!;
    internal Pedal m_gasPedal = null!, m_brakePedal = null!;

    /// <summary>How to start, and what lessons say about the pedals.</summary>
    internal PedalHint m_preFirstRaceHud = null!, m_airFinger = null!, m_brakeFinger = null!;

    internal Counter m_cashLabel = null!;
    internal CoinIcon m_vehicleCurrencyIcon = null!, m_sumIcon = null!;
    internal Component m_sumFigure = null!;
    internal Label m_sumText = null!;
    internal Bar m_fuelBar = null!, m_stuntBar = null!;
    internal Picture m_fuelIcon = null!;
    internal Label m_timeLabel = null!, m_stuntTimerText = null!;
    internal Component m_clock = null!;

    internal Route m_route = null!;
    internal Label m_distanceLabel = null!, m_pbLabel = null!, m_checkpointLabel = null!;
    internal Panel m_playerPin = null!, m_ghostPin = null!;
    internal Picture m_bestMark = null!, m_checkpointMark = null!, m_pbCrown = null!;
    internal UIGhostLabel m_ghostLabel = null!;

    /// <summary>Has a child for each stunt, with its name.</summary>
    internal Component m_stuntsParent = null!;

    internal Component m_hudMessage = null!;
    internal Label m_hudMessageText = null!;

    /// <summary>Null if the game has no duels.</summary>
    internal Label? m_multiplayerRunMessageText;

    internal Announcement m_news = null!;

    internal UIRecordButton? m_replayButton;
    internal UIRecordInterface m_recordInterface = null!;

    private PickupEffects m_pickupEffects = null!;
    private CoinSum m_coinSum = null!;
    private PedalControl m_pedalControl = null!;
    private FuelGauge m_fuelGauge = null!;
    private EmptyTankMessage m_emptyTank = null!;
    private WayToFinish m_way = null!;
    private StuntBar m_stuntChest = null!;
    private StuntMessages m_stuntMessages = null!;
    private RacePause m_pause = null!;
    private readonly ShownSkills m_shownSkills = new();
    private PedalFingers m_fingers = null!;
    private LandingLesson m_landingLesson = null!;
    private FlipLesson m_flipLesson = null!;
    private NoseLesson m_noseLesson = null!;
    private StandstillLesson m_standstillLesson = null!;
    private BridgeLesson m_bridgeLesson = null!;
    private StopLesson m_stopLesson = null!;
    private NewPart m_newPart = null!;

    protected override void AwakeCallback()
    {
        base.AwakeCallback();
        m_pedalControl = new PedalControl(m_gasPedal, m_brakePedal);
        m_pickupEffects = new PickupEffects(m_sumFigure.Owner.Require<Box>());
        m_coinSum = new CoinSum(m_sumFigure, m_sumText, m_sumIcon, m_cashLabel);
        m_fuelGauge = new FuelGauge(m_fuelBar, m_fuelIcon);
        m_emptyTank = new EmptyTankMessage(m_outOfFuelHud);
        m_way = new WayToFinish(m_route)
        {
            Player = new(m_playerPin, m_distanceLabel),
            Checkpoint = new(m_checkpointMark, m_checkpointLabel),
            Best = new(m_bestMark, m_pbLabel),
            Ghost = m_ghostPin,
            Crown = m_pbCrown,
        };
        m_stuntChest = new StuntBar(m_stuntBar, m_stuntTimerText);
        m_stuntMessages = new StuntMessages(m_stuntsParent);
        m_pause = new RacePause(m_pauseButton);
        m_fingers = new PedalFingers(new(m_airFinger), new(m_brakeFinger));
        m_landingLesson = new LandingLesson(m_fingers);
        m_flipLesson = new FlipLesson(m_fingers, m_landingLesson);
        m_noseLesson = new NoseLesson(m_fingers);
        m_standstillLesson = new StandstillLesson(m_fingers);
        m_bridgeLesson = new BridgeLesson(m_fingers);
        m_stopLesson = new StopLesson(m_fingers);
        m_newPart = new NewPart(m_news);
        World.Find<BraskInputProvider_TouchDragRacer>()?.AssignTouchRegions(m_gasPedal.Owner.Require<Box>(), m_brakePedal.Owner.Require<Box>());
    }
}
