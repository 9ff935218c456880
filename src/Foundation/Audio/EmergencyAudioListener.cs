/*
 * Each frame it adds a listener to its own scene object when no running camera's object has one,
 * and destroys it once such a camera appears.
 */
using Engine;

namespace BobbleRally;

/// <summary>Listens while no camera does, so that there is always exactly one listener.</summary>
public sealed class EmergencyAudioListener : Component
{
    private AudioListener? m_listener;

    protected override void OnFrame()
    {
        if (!HasCameraListener()) m_listener ??= Owner.Add<AudioListener>();
        else if (m_listener != null)
        {
            m_listener.Destroy();
            m_listener = null;
        }
    }

    private bool HasCameraListener()
    {
        var cameras = World.FindAll<Camera>();
        // A camera that isn't running doesn't count, even with a listener on it.
        for (int i = 0; i < cameras.Count; i++)
            if (cameras[i].IsRunning && cameras[i].Owner.Get<AudioListener>() != null) return true;
        return false;
    }
}
