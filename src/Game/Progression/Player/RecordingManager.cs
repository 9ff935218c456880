/*
 * Passes requests to film or broadcast on to the platform's service and brings its answers back. A
 * start or stop checks the state, stores the callback and calls the service; the service's events,
 * hooked up in OnStarted, later hand the result to that callback through Answer. A flag for each
 * kind of start refuses a second one while the first is waiting. A failed start is explained to
 * the player first, and its flag stays set until that is over.
 */
using RecordError = BobbleRally.BraskBroadcast.RecordError;

namespace BobbleRally;

/// <summary>
/// Films races for the player to show, where the machine can. Each request is answered exactly once: immediately when it is refused, otherwise
/// when it is done. When nothing could be started, the player reads the reason before that.
/// </summary>
public sealed class RecordingManager : PlayerComponent
{
    /// <summary>
    /// State, previews and broadcasts go through the one provider, while starting, stopping and
    /// discarding a film address all of them.
    /// </summary>
    private const BraskBroadcast.EBroadcastProvider k_recorder = BraskBroadcast.EBroadcastProvider.k_eReplayKit,
        k_all = BraskBroadcast.EBroadcastProvider.k_eAll;
    private const string k_popupSorryKey = "POPUP_SORRY", k_popupRecordFailed = "RECORD_FAILED";

    internal bool m_enableMicrophone = true, m_autoStartBroadcast = true;

    /// <summary>
    /// One place for each kind of request, filled before the service is called and emptied by
    /// Answer.
    /// </summary>
    private Action<bool>? m_onStartRecording, m_onStopRecording, m_onShowPreview, m_onStartBroadcasting, m_onStopBroadcasting;
    /// <summary>
    /// Set from the request until its answer, which includes the time that a popup about a failure
    /// stays open.
    /// </summary>
    private bool m_isRequestingRecording, m_isRequestingBroadcast;

    /// <summary>What becomes of the film: it waits to be seen, is shown at once, or is gone.</summary>
    public enum StopRecordingAction { None, Preview, Clear }

    public bool IsRecordingAvailable => Broadcast.IsAvailable(k_recorder);
    public bool IsRecording => Broadcast.IsRecording(k_recorder);
    public bool IsBroadcastingAvailable => Broadcast.IsBroadcastingAvailable(k_recorder);
    public bool IsBroadcasting => Broadcast.IsBroadcasting(k_recorder);
    public bool IsMicrophoneEnabled => m_enableMicrophone && Broadcast.IsMicrophoneEnabled(k_recorder);

    /// <summary>A film waits to be seen.</summary>
    public bool IsRecordingPreviewAvailable { get; private set; }

    /// <summary>The player wants races filmed. Not saved.</summary>
    public bool RecordingEnabled { get; set; }
    public bool BroadcastingEnabled { get; set; }

    private static BraskBroadcast Broadcast => BraskBroadcast.Get;

    /// <summary>The callback hears whether it runs. The answer says whether it was asked for at all.</summary>
    public bool StartRecording(Action<bool>? onStartRecording)
    {
        // The flag covers the gap in which a start has been asked for but IsRecording doesn't show
        // it yet.
        if (!IsRecordingAvailable || IsRecording || m_isRequestingRecording) return Refuse(onStartRecording);
        m_onStartRecording = onStartRecording;
        // Set before the service is called: RecordingStarted ignores an event that finds no
        // request, even one that came during the call.
        m_isRequestingRecording = true;
        IsRecordingPreviewAvailable = false;
        Broadcast.StartRecording(m_enableMicrophone, k_all);
        return true;
    }

    public bool StopRecording(StopRecordingAction stopAction, Action<bool>? onStopRecording)
    {
        if (!IsRecordingAvailable || !IsRecording) return Refuse(onStopRecording);
        m_onStopRecording = onStopRecording;
        // Only None leaves a film to be offered later. Preview asks the service to show it on
        // stopping, and Clear throws it away right after the stop.
        IsRecordingPreviewAvailable = stopAction == StopRecordingAction.None;
        Broadcast.StopRecording(stopAction == StopRecordingAction.Preview, k_all);
        if (stopAction == StopRecordingAction.Clear) Broadcast.DiscardRecording(k_all);
        return true;
    }

    /// <summary>Shows the last film. Without one nothing happens.</summary>
    public void PreviewRecording(Action<bool>? onPreviewRecording)
    {
        if (!IsRecordingPreviewAvailable) return;
        m_onShowPreview = onPreviewRecording;
        Broadcast.PreviewRecording(k_recorder);
    }

    public void DiscardRecording()
    {
        // The service is only called when a film is waiting, so calling this without one does no
        // harm.
        if (IsRecordingPreviewAvailable) Broadcast.DiscardRecording(k_all);
        IsRecordingPreviewAvailable = false;
    }

    public bool StartBroadcast(Action<bool>? onStartBroadcasting)
    {
        if (!IsBroadcastingAvailable || IsBroadcasting || m_isRequestingBroadcast) return Refuse(onStartBroadcasting);
        m_onStartBroadcasting = onStartBroadcasting;
        m_isRequestingBroadcast = true;
        // The outcome comes by one of two events: BroadcastUIComplete matters only when it reports
        // a failure, BroadcastStarted in both cases.
        Broadcast.ShowBroadcastUI(m_autoStartBroadcast, k_recorder);
        return true;
    }

    public bool StopBroadcasting(Action<bool>? onStopBroadcasting)
    {
        if (!IsBroadcastingAvailable || !IsBroadcasting) return Refuse(onStopBroadcasting);
        m_onStopBroadcasting = onStopBroadcasting;
        Broadcast.StopBroadcast(k_recorder);
        return true;
    }

    // Nothing of it is saved.
    public override void LoadFromPrefs() { }

    public override void ClearFromPrefs() { }

    protected override void OnStarted()
    {
        var broadcast = Broadcast;
        broadcast.OnRecordingStarted += RecordingStarted;
        broadcast.OnRecordingStopped += RecordingStopped;
        broadcast.OnShowPreview += PreviewShown;
        broadcast.OnPreviewFinished += PreviewFinished;
        broadcast.OnBroadcastStarted += BroadcastStarted;
        broadcast.OnBroadcastUIComplete += BroadcastUIComplete;
        // Stopping shows no popup, so the second value is dropped and only the callback hears of a
        // failure.
        broadcast.OnBroadcastStopped += (success, _) => Answer(ref m_onStopBroadcasting, success);
    }

    /// <summary>The system has ended the broadcast meanwhile, and the button has to know. In a race that can wait: the player presses none.</summary>
    protected override void OnBackground()
    {
        if (World.IsInBackground || !BroadcastingEnabled || !IsBroadcastingAvailable) return;
        // A waiting request is left to its own handler, which gives the answer and sends the
        // toggle itself if the start fails.
        if (Game.Course is { HasRaceStarted: true } || m_isRequestingRecording || m_isRequestingBroadcast) return;
        EventRouter.Global.RouteEvent(UIEventCode.ToggleBroadcastButton);
    }

    private void RecordingStarted(bool success, RecordError error)
    {
        // Drops a start that nobody here asked for, and any repeated event once the request has
        // been answered.
        if (!m_isRequestingRecording) return;
        if (success) End();
        else Explain(error, () =>
        {
            // Looked at when the explanation is over, not when the failure arrives, since the wish
            // to film may have changed meanwhile.
            if (RecordingEnabled) EventRouter.Global.RouteEvent(UIEventCode.ToggleRecordButton);
            End();
        });

        void End()
        {
            // Cleared before the callback runs, or a new start made from there would be refused.
            m_isRequestingRecording = false;
            Answer(ref m_onStartRecording, success);
        }
    }

    private void RecordingStopped(bool success, RecordError error)
    {
        // There is no check for a request here, so a recording that stops by itself with an error
        // also resets the button. Answer then finds no callback and does nothing.
        if (!success && RecordingEnabled)
        {
            // Takes back what StopRecording promised for None, as a failed stop leaves no film to
            // offer.
            IsRecordingPreviewAvailable = false;
            EventRouter.Global.RouteEvent(UIEventCode.ToggleRecordButton);
        }
        Answer(ref m_onStopRecording, success);
    }

    private void PreviewShown(bool success)
    {
        // Cleared after a failure too. PreviewRecording then does nothing until another recording
        // has been stopped with None.
        IsRecordingPreviewAvailable = false;
        Answer(ref m_onShowPreview, success);
    }

    private void PreviewFinished()
    {
        if (RecordingEnabled) DiscardRecording();
    }

    private void BroadcastUIComplete(bool success, RecordError error)
    {
        // Success here isn't the end, as the broadcast still has to report its own start. A
        // failure takes the same path as a failed start.
        if (!success) BroadcastStarted(success, error);
    }

    private void BroadcastStarted(bool success, RecordError error)
    {
        if (!m_isRequestingBroadcast) return;
        if (success) End();
        else Explain(error, () =>
        {
            if (BroadcastingEnabled) EventRouter.Global.RouteEvent(UIEventCode.ToggleBroadcastButton);
            End();
        });

        void End()
        {
            // As with recording, the flag goes first so that the callback may ask again.
            m_isRequestingBroadcast = false;
            Answer(ref m_onStartBroadcasting, success);
        }
    }

    /// <summary>A player who has declined knows why.</summary>
    private static void Explain(RecordError error, Action then)
    {
        // Declining runs the next step at once; otherwise it is handed to the popup. The reason is
        // localised by itself and then put into the general sentence.
        if (error == RecordError.UserDeclined) then();
        else Game.ShowNews(k_popupSorryKey, "~" + BraskCore.LocaliseFormat(k_popupRecordFailed, BraskCore.Localise(ReasonFor(error))), then, topic: "tv");
    }

    private static string ReasonFor(RecordError error) => error switch
    {
        RecordError.Disabled => "RECORD_FAILED_DISABLED",
        RecordError.FailedToStart => "RECORD_FAILED_FAILED_TO_START",
        RecordError.Failed => "RECORD_FAILED_FAILED",
        RecordError.InsufficientStorage => "RECORD_FAILED_INSUFFICIENT_STORAGE",
        RecordError.Interrupted => "RECORD_FAILED_INTERRUPTED",
        RecordError.ContentResize => "RECORD_FAILED_CONTENT_RESIZED",
        RecordError.BroadcastInvalidSession => "RECORD_FAILED_BROADCAST_INVALID_SESSION",
        RecordError.SystemDormancy => "RECORD_FAILED_SYSTEM_DORMANCY",
        _ => "RECORD_FAILED_UNKNOWN",
    };

    /// <summary>
    /// Answers before the refused method returns and leaves the stored callbacks alone, so a
    /// request that is still waiting keeps its own.
    /// </summary>
    private static bool Refuse(Action<bool>? answer)
    {
        answer?.Invoke(false);
        return false;
    }

    // Forgotten before it is called: it may send the next request at once.
    private static void Answer(ref Action<bool>? callback, bool success)
    {
        // The copy is needed because emptying the field after the call would wipe out a callback
        // that the next request had just stored there.
        var told = callback;
        callback = null;
        told?.Invoke(success);
    }
}
