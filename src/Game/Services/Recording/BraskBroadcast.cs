/*
 * Passes the game's questions and commands to the recording providers, and their results back to
 * the game. OnCreated fetches the provider registered in Providers, and AddProvider files it by
 * its Id. Callers then choose providers by flags: questions go through Asked and commands through
 * Ask, both reading the same dictionary. Commands return nothing; a provider reports the outcome
 * through a Tell method, which raises the matching event. No recording state is kept here, so the
 * providers answer each question afresh.
 */
namespace BobbleRally;

/// <summary>
/// Records and broadcasts the screen, with the providers that this machine has. Without any, every question is answered
/// with no, and every command does nothing.
/// </summary>
public sealed class BraskBroadcast : BraskSingleton<BraskBroadcast>
{
    /// <summary>
    /// Keyed by Id, so a later provider with the same Id replaces the earlier one.
    /// </summary>
    private readonly Dictionary<EBroadcastProvider, IBroadcastProvider> m_broadcastProviders = [];

    /// <summary>
    /// Values combine as bits: k_eReplayKit | k_eEveryPlay is 1 | 2 = 3 and selects both. k_eAll
    /// sets the lowest 28 bits, so it also covers further flags up to 1 &lt;&lt; 27.
    /// </summary>
    [Flags]
    public enum EBroadcastProvider { k_eNone = 0, k_eReplayKit = 1, k_eEveryPlay = 2, k_eAll = 0x0FFFFFFF }

    public enum RecordError
    {
        None = 0,
        Unknown = -5800,
        UserDeclined = -5801,
        Disabled = -5802,
        FailedToStart = -5803,
        Failed = -5804,
        InsufficientStorage = -5805,
        Interrupted = -5806,
        ContentResize = -5807,
        BroadcastInvalidSession = -5808,
        SystemDormancy = -5809,
    }

    /// <summary>
    /// The events don't name the provider, so a command sent to two of them can raise the same
    /// event twice.
    /// </summary>
    public event Action<bool, RecordError>? OnRecordingStarted;
    public event Action<bool, RecordError>? OnRecordingStopped;
    public event Action<bool>? OnShowPreview;
    public event Action? OnPreviewFinished;

    /// <summary>The player has closed the system's own window for broadcasts.</summary>
    public event Action<bool, RecordError>? OnBroadcastUIComplete;
    public event Action<bool, RecordError>? OnBroadcastStarted;
    public event Action<bool, RecordError>? OnBroadcastStopped;

    /// <summary>Ignores a provider that can't be used on this machine.</summary>
    public void AddProvider(IBroadcastProvider? provider)
    {
        // The pattern also rejects null, which OnCreated passes when this machine has no provider.
        // IsActive is read only here; a provider that becomes active later must be added again.
        if (provider is { IsActive: true }) m_broadcastProviders[provider.Id] = provider;
    }

    /// <summary>
    /// One yes among the chosen providers is enough, here and in the questions below, so with
    /// several flags the answer doesn't tell whose it was.
    /// </summary>
    public bool IsAvailable(EBroadcastProvider providers) => Asked(providers).Any(static provider => provider.IsAvailable);
    public bool IsMicrophoneEnabled(EBroadcastProvider providers) => Asked(providers).Any(static provider => provider.IsMicrophoneEnabled);
    public bool IsRecording(EBroadcastProvider providers) => Asked(providers).Any(static provider => provider.IsRecording);
    public bool IsBroadcastingAvailable(EBroadcastProvider providers) => Asked(providers).Any(static provider => provider.IsBroadcastingAvailable);
    public bool IsBroadcasting(EBroadcastProvider providers) => Asked(providers).Any(static provider => provider.IsBroadcasting);
    [ForPhones] public bool IsPaused(EBroadcastProvider providers) => Asked(providers).Any(static provider => provider.IsPaused);

    public void StartRecording(bool enableMicrophone, EBroadcastProvider providers) => Ask(providers, provider => provider.StartRecording(enableMicrophone));
    public void StopRecording(bool previewImmediately, EBroadcastProvider providers) => Ask(providers, provider => provider.StopRecording(previewImmediately));
    /// <summary>
    /// No event reports the result of this command, nor of pausing or resuming.
    /// </summary>
    public void DiscardRecording(EBroadcastProvider providers) => Ask(providers, static provider => provider.DiscardRecording());
    public void PreviewRecording(EBroadcastProvider providers) => Ask(providers, static provider => provider.PreviewRecording());
    public void ShowBroadcastUI(bool autoStart, EBroadcastProvider providers) => Ask(providers, provider => provider.ShowBroadcastUI(autoStart));
    [ForPhones] public void StartBroadcast(EBroadcastProvider providers) => Ask(providers, static provider => provider.StartBroadcast());
    public void StopBroadcast(EBroadcastProvider providers) => Ask(providers, static provider => provider.StopBroadcast());
    [ForPhones] public void PauseBroadcast(EBroadcastProvider providers) => Ask(providers, static provider => provider.PauseBroadcast());
    [ForPhones] public void ResumeBroadcast(EBroadcastProvider providers) => Ask(providers, static provider => provider.ResumeBroadcast());

    // For providers, to report the result of a command.

    [ForPhones] public void TellRecordingStarted(bool success, RecordError error) => OnRecordingStarted?.Invoke(success, error);
    [ForPhones] public void TellRecordingStopped(bool success, RecordError error) => OnRecordingStopped?.Invoke(success, error);
    [ForPhones] public void TellPreviewShown(bool success) => OnShowPreview?.Invoke(success);
    [ForPhones] public void TellPreviewFinished() => OnPreviewFinished?.Invoke();
    [ForPhones] public void TellBroadcastUIComplete(bool success, RecordError error) => OnBroadcastUIComplete?.Invoke(success, error);
    [ForPhones] public void TellBroadcastStarted(bool success, RecordError error) => OnBroadcastStarted?.Invoke(success, error);
    [ForPhones] public void TellBroadcastStopped(bool success, RecordError error) => OnBroadcastStopped?.Invoke(success, error);

    protected override void OnCreated() => AddProvider(World.Own<Providers>().Find<IBroadcastProvider>());

    /// <summary>
    /// Evaluated lazily over the live dictionary. k_eNone shares no bit with any Id, so it selects
    /// nothing.
    /// </summary>
    private IEnumerable<IBroadcastProvider> Asked(EBroadcastProvider providers) =>
        m_broadcastProviders.Values.Where(provider => (provider.Id & providers) != 0);

    private void Ask(EBroadcastProvider providers, Action<IBroadcastProvider> wish)
    {
        // The copy lets a provider report back during the call: if a subscriber then adds another
        // provider, enumerating the dictionary itself would throw.
        foreach (var provider in Asked(providers).ToArray()) wish(provider);
    }
}
