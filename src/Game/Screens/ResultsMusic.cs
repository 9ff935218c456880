using Engine;

namespace BobbleRally;

/// <summary>
/// Carries on the last chord of the fanfare, softly and for as long as the player looks at the results. In a duel, it also fills the time until the
/// fanfare.
/// </summary>
internal sealed class ResultsMusic : Component
{
    private const float k_rise = 0.8f, k_fall = 2;      // of the volume per second

    private AudioSource m_audioSource = null!;
    private Medley m_medley = null!;

    /// <summary>The key of the jingles that fit. Null while it isn't heard.</summary>
    public char? Key => m_audioSource.Gain > 0 ? m_medley.Now.KeyAt(m_audioSource.Position) : null;

    public static ResultsMusic AddTo(SceneObject music) => music.World.Create("Results music", results =>
    {
        var source = results.Add<AudioSource>();
        source.Group = AudioGroup.Music;
        source.Loops = true;
        source.Gain = 0;
        var fade = results.Add<AudioFadeIn>();
        fade.m_deadTime = 0;
        fade.m_audioEventcode = AudioEventCode.SetVideoPlayingVolumeMultiplier;
        results.Add<ResultsMusic>();
    }, music).Require<ResultsMusic>();

    /// <summary>To be called in each frame.</summary>
    public void Follow(bool isLooking)
    {
        bool isWanted = isLooking && Game.FrontEndAudio.IsFanfareHome;
        if (isWanted) m_medley.GoOn(fade: 0);
        m_medley.Follow();
        float step = Time.RealDelta * (isWanted ? k_rise : k_fall);
        m_audioSource.Gain = Math.Clamp(isWanted ? 1 : 0, m_audioSource.Gain - step, m_audioSource.Gain + step);
        if (m_audioSource.Gain == 0 && m_audioSource.IsPlaying) m_audioSource.Stop();
    }

    protected override void OnCreated()
    {
        m_audioSource = Owner.Require<AudioSource>();
        m_medley = new Medley(m_audioSource, [Tune.Find(World, "results")]);
    }
}
