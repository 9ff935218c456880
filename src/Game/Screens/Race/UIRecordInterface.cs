using Engine;

namespace BobbleRally;

/// <summary>Small lamps that show whether the race is being recorded or broadcast, and whether the microphone is on.</summary>
public sealed class UIRecordInterface : Component
{
    internal Picture m_recordImageOn = null!, m_recordImageOff = null!;
    internal Picture m_microphoneImageOn = null!, m_microphoneImageOff = null!;
    internal Picture m_broadcastImageOn = null!, m_broadcastImageOff = null!;

    private static RecordingManager Recorder => Game.Player.RecordingManager;

    /// <summary>
    /// Before the start, an unlit lamp is an offer to switch something on. During the race, unlit lamps are shown only if the microphone is on.
    /// </summary>
    private static bool ShowsUnlit => Game.Level is not { HasRaceStarted: true } || Recorder.IsMicrophoneEnabled;

    public void SetRecording(bool isRecording) => Show(m_recordImageOn, m_recordImageOff, isRecording, !Recorder.IsBroadcastingAvailable, ShowsUnlit);

    public void SetMicrophoneEnabled(bool isEnabled) => Show(m_microphoneImageOn, m_microphoneImageOff, isEnabled, Recorder.IsMicrophoneEnabled, true);

    public void SetBroadcasting(bool isBroadcasting) =>
        Show(m_broadcastImageOn, m_broadcastImageOff, isBroadcasting, Recorder.IsBroadcastingAvailable, ShowsUnlit);

    private static void Show(Picture lit, Picture unlit, bool isOn, bool exists, bool showsUnlit)
    {
        lit.Owner.SetActive(isOn && exists);
        unlit.Owner.SetActive(!isOn && exists && showsUnlit);
    }
}
