using Engine;

namespace BobbleRally;

/// <summary>The sounds of menus and results. Events play some of them, and screens the others.</summary>
public sealed class FrontEndAudio : Component
{
    private const float k_lowestRev = 0.75f, k_highestRev = 1.5f, k_highestNextRev = 1.25f, k_revFall = 0.5f;
    private const float k_clickVariety = 0.02f;
    private const float k_tune = 0.7f, k_tail = 2.5f;               // volume of whole tunes, a little louder than a race; seconds in which they fade
    private const float k_largeButton = 25000, k_smallButton = 5000;        // square units of the canvas

    private const float k_wonHome = 3.64f, k_lostHome = 3.1f;       // seconds until the tunes for a won and a lost race have reached their last chord

    private readonly List<RouterSubscription> m_eventSubscriptions = [];
    private AudioSource[] m_tunes = [];         // the music makes way for them until they fade
    private float m_nextRevPitch = 1;
    private double m_lastRev;

    public AudioSource ButtonClicked { get; private set; } = null!;
    public AudioSource LargeButtonClicked { get; private set; } = null!;
    public AudioSource SmallButtonClicked { get; private set; } = null!;
    public AudioSource ButtonNegative { get; private set; } = null!;
    public AudioSource UpgradeSuccess { get; private set; } = null!;
    public AudioSource PurchaseSuccess { get; private set; } = null!;
    public AudioSource PrestigeSuccess { get; private set; } = null!;
    public AudioSource LastStage { get; private set; } = null!;
    public AudioSource LastStar { get; private set; } = null!;
    public AudioSource NewRecord { get; private set; } = null!;
    public AudioSource StarWon { get; private set; } = null!;
    public AudioSource MedalWon { get; private set; } = null!;
    public AudioSource MascotLeaps { get; private set; } = null!;
    public AudioSource CollectOnResults { get; private set; } = null!;
    public AudioSource CollectGift { get; private set; } = null!;
    public AudioSource CollectGiftStart { get; private set; } = null!;
    public AudioSource ChestOpens { get; private set; } = null!;
    public AudioSource CollectCoins { get; private set; } = null!;
    public AudioSource CollectGems { get; private set; } = null!;
    public AudioSource CollectTruck { get; private set; } = null!;
    public AudioSource CollectCurrencyFromGhost { get; private set; } = null!;
    public AudioSource UnlockTruck { get; private set; } = null!;
    public AudioSource UnlockQuellonTruck { get; private set; } = null!;
    public AudioSource ScreenTransition { get; private set; } = null!;
    public AudioSource RaceWon { get; private set; } = null!;
    public AudioSource RaceLost { get; private set; } = null!;
    public AudioSource EngineRev { get; private set; } = null!;
    public AudioSource Horn { get; private set; } = null!;

    /// <summary>True when the tune at the end of a race has reached its last chord, or none is playing.</summary>
    public bool IsFanfareHome =>
        (!RaceWon.IsPlaying || RaceWon.Position >= k_wonHome) && (!RaceLost.IsPlaying || RaceLost.Position >= k_lostHome);

    /// <summary>The player has left the results, where other music plays.</summary>
    public void EndFanfare(float fade)
    {
        RaceWon.Stop(fade);
        RaceLost.Stop(fade);
    }

    /// <summary>The larger a button is, the heavier it sounds.</summary>
    public AudioSource ClickOf(Button button) => (button.Owner.Get<Box>()?.Area.Size is { } size ? size.X * size.Y : k_smallButton) switch
    {
        >= k_largeButton => LargeButtonClicked,
        < k_smallButton => SmallButtonClicked,
        _ => ButtonClicked,
    };

    protected override void OnCreated()
    {
        var jingles = Owner.Add<Jingles>();
        ButtonClicked = Add("click");
        LargeButtonClicked = Add("button");
        SmallButtonClicked = Add("tick");
        ButtonClicked.Variety = LargeButtonClicked.Variety = SmallButtonClicked.Variety = k_clickVariety;
        ButtonNegative = Add("click-negative");
        UpgradeSuccess = jingles.Add("upgrade", AudioGroup.Interface);
        PurchaseSuccess = jingles.Add("purchase", AudioGroup.Interface);
        PrestigeSuccess = Add("prestige");
        LastStage = Add("last-stage");
        LastStar = Add("last-star");
        NewRecord = jingles.Add("record", AudioGroup.Interface);
        StarWon = jingles.Add("star", AudioGroup.Interface);
        MedalWon = jingles.Add("medal", AudioGroup.Interface);
        MascotLeaps = Add("spring");
        CollectOnResults = Add("gift-coins");
        CollectGift = jingles.Add("reward", AudioGroup.Interface);
        CollectGiftStart = Add("gift-open");
        ChestOpens = Add("chest-open");
        CollectCoins = Add("gift-coins");
        CollectGems = jingles.Add("gem", AudioGroup.Interface);
        CollectTruck = Add("gift-vehicle");
        CollectCurrencyFromGhost = Add("gift-coins");
        UnlockTruck = Add("unlock");
        UnlockQuellonTruck = Add("unlock");
        ScreenTransition = Add("transition");
        RaceWon = Add("race-won");
        RaceLost = Add("race-lost");
        m_tunes = [PrestigeSuccess, LastStage, LastStar, UnlockTruck, UnlockQuellonTruck, CollectTruck];
        foreach (var tune in (ReadOnlySpan<AudioSource>)[.. m_tunes, RaceWon, RaceLost]) tune.Volume = k_tune;
        EngineRev = Add("engine-rev");
        Horn = Add("horn-classic");
    }

    protected override void OnFrame()
    {
        if (Array.Exists(m_tunes, Sings)) World.Audio.Duck(AudioGroup.Music, to: 0.3f, fall: 0.1f, hold: 0.1f, rise: 1.5f);
    }

    protected override void OnStarted()
    {
        m_eventSubscriptions.Add(EventRouter.Global.Subscribe(OnSimpleOneShot,
            AudioEventCode.GiftOpens, AudioEventCode.GiftContentsAppear, AudioEventCode.GiftCoins, AudioEventCode.GiftDiamond,
            AudioEventCode.GiftTruck, AudioEventCode.RaceWon, AudioEventCode.RaceLost));
        m_eventSubscriptions.Add(EventRouter.Global.Subscribe(OnEngineRev, AudioEventCode.UIEngineRev));
    }

    protected override void OnDestroyed()
    {
        foreach (var subscription in m_eventSubscriptions) subscription.Dispose();
        m_eventSubscriptions.Clear();
    }

    private static bool Sings(AudioSource tune) => tune.IsPlaying && tune.Position < tune.Clip!.Seconds - k_tail;

    private AudioSource Add(string sound) => Owner.AddSound(sound, AudioGroup.Interface);

    private void OnSimpleOneShot(Enum enumValue, object? parameter) => (enumValue switch
    {
        AudioEventCode.GiftOpens => CollectGiftStart,
        AudioEventCode.GiftContentsAppear => CollectGift,
        AudioEventCode.GiftCoins => CollectCoins,
        AudioEventCode.GiftDiamond => CollectGems,
        AudioEventCode.GiftTruck => CollectTruck,
        AudioEventCode.RaceWon => RaceWon,
        AudioEventCode.RaceLost => RaceLost,
        _ => null,
    })?.Play(enumValue is AudioEventCode.RaceLost ? Hush.Left(World) : 0);

    /// <summary>When the engine is revved again and again, the pitch rises. It falls back with time.</summary>
    private void OnEngineRev(Enum enumValue, object? parameter)
    {
        double now = Time.RealNow;
        float pitch = Math.Clamp(m_nextRevPitch - k_revFall * (float)(now - m_lastRev), k_lowestRev, k_highestRev);
        EngineRev.Pitch = pitch;
        m_nextRevPitch = MathF.Min(pitch + m_nextRevPitch, k_highestNextRev);
        m_lastRev = now;
        EngineRev.Stop();
        EngineRev.Play();
    }
}
