/*
 * Turns a click into a change of the recorder's flag and a matching start or stop. StartCallback
 * chooses once between recording and broadcasting, and IsOn, the label and OnToggle follow that
 * choice. A click disables the button, flips the flag and recolours the button; the recorder's
 * answer arrives in OnToggleComplete, which enables it again.
 */
using Engine;

namespace BobbleRally;

/// <summary>Switches the recording of races on and off, or their broadcast if this machine can do that.</summary>
public sealed class UIRecordButton : UIElement
{
    private const string k_recordText = "INFO_RECORD", k_broadcastText = "INFO_BROADCAST";

    internal Label? m_recordText;

    /// <summary>Records even if a broadcast would be possible.</summary>
    internal RecordType m_forceRecordType;

    private Button? m_button;
    /// <summary>
    /// None until StartCallback has run. The tests compare with Broadcast only, so None behaves
    /// like Record.
    /// </summary>
    private RecordType m_recordType;

    public enum RecordType { None, Record, Broadcast }

    private static RecordingManager Recorder => Game.Player.RecordingManager;

    private bool IsOn => m_recordType == RecordType.Broadcast ? Recorder.BroadcastingEnabled : Recorder.RecordingEnabled;

    public void Enable(bool isEnabled)
    {
        if (m_button != null) m_button.IsInteractable = isEnabled;
    }

    /// <summary>The button is disabled until the recorder has answered.</summary>
    public void OnToggle()
    {
        // Must come before the recorder is called: if it answered at once, disabling afterwards
        // would leave the button dead.
        Enable(false);
        // Read before the toggle, which changes the very flag that IsOn returns.
        bool wasOn = IsOn;
        if (m_recordType == RecordType.Broadcast) ToggleBroadcast(wasOn);
        else ToggleRecording(wasOn);
        // The flag has been flipped by now, so the colour shows the new setting without waiting
        // for the answer.
        UpdateDisplay();
    }

    public void UpdateDisplay()
    {
        if (m_button?.Owner.Get<ButtonLook>() is { } look) look.Style = IsOn ? Styles.Red : Styles.Blue;
    }

    protected override void AwakeCallback()
    {
        base.AwakeCallback();
        m_button = Owner.Get<Button>();
        if (m_button != null) m_button.Clicked += OnToggle;
    }

    protected override void StartCallback()
    {
        base.StartCallback();
        // Only Record has an effect as a forced type; None and Broadcast both leave the decision
        // to what is available.
        bool broadcasts = Recorder.IsBroadcastingAvailable && m_forceRecordType != RecordType.Record;
        m_recordType = broadcasts ? RecordType.Broadcast : RecordType.Record;
        LocaliseStringToTextComponent(m_recordText, broadcasts ? k_broadcastText : k_recordText);
    }

    protected override void OnEnableCallback()
    {
        base.OnEnableCallback();
        UpdateDisplay();
    }

    private void ToggleRecording(bool wasOn)
    {
        Recorder.RecordingEnabled = !wasOn;
        if (wasOn) Recorder.StopRecording(RecordingManager.StopRecordingAction.Clear, OnToggleComplete);
        else Recorder.StartRecording(OnToggleComplete);
    }

    private void ToggleBroadcast(bool wasOn)
    {
        Recorder.BroadcastingEnabled = !wasOn;
        if (wasOn) Recorder.StopBroadcasting(OnToggleComplete);
        else Recorder.StartBroadcast(OnToggleComplete);
    }

    /// <summary>
    /// Enables the button after a failure too, so that the player can try again.
    /// </summary>
    private void OnToggleComplete(bool succeeded) => Enable(true);
}
