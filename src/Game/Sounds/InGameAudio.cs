using Engine;

namespace BobbleRally;

/// <summary>The sounds that events play once during a race.</summary>
public sealed class InGameAudio : Component
{
    private const float k_fanfare = 0.85f;       // softer than the stunts that they praise

    private readonly List<RouterSubscription> m_eventSubscriptions = [];
    private AudioSource m_fuelPickup = null!, m_bombTimer = null!, m_runOutOfFuel = null!;
    private AudioSource m_successStunt = null!, m_successWheelie = null!, m_successBigAir = null!, m_hawkCry = null!, m_sparkle = null!;

    /// <summary>A row of coins has reached the top of its scale.</summary>
    public void PraiseCoins() => m_sparkle.Play();

    protected override void OnCreated()
    {
        var jingles = Owner.Add<Jingles>();
        m_fuelPickup = jingles.Add("fuel", AudioGroup.Effects);
        m_bombTimer = Owner.AddSound("fuse");
        m_runOutOfFuel = Owner.AddSound("out-of-fuel");
        m_successStunt = jingles.Add("stunt", AudioGroup.Effects);
        m_successWheelie = jingles.Add("stunt-wheelie", AudioGroup.Effects);
        m_successBigAir = jingles.Add("stunt-big-air", AudioGroup.Effects);
        m_hawkCry = Owner.AddSound("hawk");
        m_sparkle = Owner.AddSound("sparkle");
        m_successStunt.Volume = m_successWheelie.Volume = m_successBigAir.Volume = k_fanfare;
    }

    protected override void OnStarted() => m_eventSubscriptions.Add(EventRouter.Global.Subscribe(OnSimpleOneShot,
        AudioEventCode.BombTimer, AudioEventCode.RunOutOfFuel, AudioEventCode.SuccessStunt, AudioEventCode.SuccessWheelie,
        AudioEventCode.SuccessBigAir, AudioEventCode.FuelCollected, AudioEventCode.HawkCry));

    protected override void OnDestroyed()
    {
        foreach (var subscription in m_eventSubscriptions) subscription.Dispose();
        m_eventSubscriptions.Clear();
    }

    private void OnSimpleOneShot(Enum enumValue, object? parameter)
    {
        m_fuelPickup.Gain = World.Own<Excitement>().Volume;
        FindSound(enumValue)?.Play();
        if (enumValue is AudioEventCode.SuccessStunt or AudioEventCode.SuccessWheelie or AudioEventCode.SuccessBigAir or AudioEventCode.RunOutOfFuel)
            World.Audio.Duck(AudioGroup.Music, to: 0.4f, fall: 0.07f, hold: 1.1f, rise: 0.9f);
    }

    private AudioSource? FindSound(Enum enumValue) => enumValue switch
    {
        AudioEventCode.BombTimer => m_bombTimer,
        AudioEventCode.RunOutOfFuel => m_runOutOfFuel,
        AudioEventCode.SuccessStunt => m_successStunt,
        AudioEventCode.SuccessWheelie => m_successWheelie,
        AudioEventCode.SuccessBigAir => m_successBigAir,
        AudioEventCode.FuelCollected => m_fuelPickup,
        AudioEventCode.HawkCry => m_hawkCry,
        _ => null,
    };
}
