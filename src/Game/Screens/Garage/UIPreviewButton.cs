/*
 * Ties the button on its own owner to the recording manager: a click asks for the preview, and the
 * callback switches the button off and hides it.
 */
using Engine;

namespace BobbleRally;

/// <summary>Shows the film of the last race, once.</summary>
public sealed class UIPreviewButton : UIElement
{
    private Button? m_button;

    public void Enable(bool enable)
    {
        if (m_button != null) m_button.IsInteractable = enable;
    }

    public void OnPreview() => Game.Player.RecordingManager.PreviewRecording(OnPreviewShowed);

    public void OnPreviewShowed(bool success)
    {
        // The button goes whatever success says.
        Enable(false);
        m_button?.Owner.SetActive(false);
    }

    protected override void AwakeCallback()
    {
        base.AwakeCallback();
        m_button = Owner.Get<Button>();
        if (m_button != null) m_button.Clicked += OnPreview;
    }
}
