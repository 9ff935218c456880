using Engine;

namespace BobbleRally;

/// <summary>Plays films. Not every machine has one (see <see cref="Providers"/>).</summary>
public interface IMediaPlayer
{
    event Action? OnPlaybackComplete;

    /// <summary>The position in the film, in milliseconds.</summary>
    event Action<long>? TimeChanged;

    event Action? Failed;

    /// <param name="target">The element that shows the film.</param>
    void Play(string path, Picture target, bool loop, bool muteAudio);

    void Pause();
    void Resume();
    void Stop();
}

/// <summary>
/// Shows a promotion: its picture, or its film if this machine can play one. A picture counts as watched to the end at once. A film
/// pauses while the game is in the background.
/// </summary>
public sealed class BraskMediaPlayer : Component
{
    private IMediaPlayer? m_mediaPlayer;

    public Picture RenderTarget { get; set; } = null!;

    /// <summary>A film has been started, and not been stopped.</summary>
    public bool IsPlaying => m_mediaPlayer != null;

    /// <summary>Set this before <see cref="Play"/>: for a picture, it is called during that method.</summary>
    public Action? OnPlaybackComplete { get; set; }

    /// <summary>The position in the film, in milliseconds.</summary>
    public Action<long>? OnTimeChanged { get; set; }

    /// <summary>The promotion can't be shown.</summary>
    public Action? OnError { get; set; }

    public static bool CanPlay(Promotion promotion) =>
        promotion.ComputeAssetType() == PromotionAssetType.Video && World.Current.Own<Providers>().Find<IMediaPlayer>() != null;

    public void Play(Promotion promotion)
    {
        if (promotion.ComputeAssetType() == PromotionAssetType.Image && PictureCache.Here.Find(promotion.AssetUrl) is { } picture)
        {
            RenderTarget.Sprite = new Sprite(picture);
            OnPlaybackComplete?.Invoke();
        }
        else if (CanPlay(promotion)) PlayFilm(promotion.AssetUrl);
        else OnError?.Invoke();
    }

    public void Stop()
    {
        if (m_mediaPlayer == null) return;
        m_mediaPlayer.OnPlaybackComplete -= TellEnd;
        m_mediaPlayer.TimeChanged -= TellTime;
        m_mediaPlayer.Failed -= TellError;
        m_mediaPlayer.Stop();
        m_mediaPlayer = null;
    }

    protected override void OnBackground()
    {
        if (World.IsInBackground) m_mediaPlayer?.Pause();
        else m_mediaPlayer?.Resume();
    }

    protected override void OnDestroyed() => Stop();

    private void PlayFilm(string address)
    {
        Stop();
        m_mediaPlayer = World.Own<Providers>().Find<IMediaPlayer>()!;
        m_mediaPlayer.OnPlaybackComplete += TellEnd;
        m_mediaPlayer.TimeChanged += TellTime;
        m_mediaPlayer.Failed += TellError;
        m_mediaPlayer.Play(address, RenderTarget, loop: false, muteAudio: false);
    }

    private void TellEnd() => OnPlaybackComplete?.Invoke();

    private void TellTime(long milliseconds) => OnTimeChanged?.Invoke(milliseconds);

    private void TellError() => OnError?.Invoke();
}
