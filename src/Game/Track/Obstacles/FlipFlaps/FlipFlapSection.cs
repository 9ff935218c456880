/*
 * Plays a clap when a hinged board drops back to near level after having tipped. OnCreated finds
 * the boards and builds parallel arrays with one index per board. Each physics step arms a board
 * that is above the reset angle, and disarms it when it claps.
 */
using Engine;

namespace BobbleRally;

/// <summary>Makes each flap clap when it has fallen back.</summary>
public sealed class FlipFlapSection : Component
{
    private const float k_audioAngleThreshold = 2, k_audioResetThreshold = 6;       // degrees

    private SceneObject[] m_flipFlaps = [];
    private AudioSource?[] m_audioSources = [];
    private bool[] m_canPlayAudio = [];

    protected override void OnCreated()
    {
        m_flipFlaps = [.. Owner.FindAllBelow<HingeJoint>(withInactive: true).Select(hinge => hinge.Owner)];
        m_audioSources = Array.ConvertAll(m_flipFlaps, flap => flap.Get<AudioSource>());
        m_canPlayAudio = new bool[m_flipFlaps.Length];
    }

    // All flaps lie flat at the start.
    protected override void OnEnabled() => Array.Clear(m_canPlayAudio);

    protected override void OnPhysicsStep(float seconds)
    {
        for (int i = 0; i < m_flipFlaps.Length; i++)
        {
            float angle = m_flipFlaps[i].LocalPose.Angle;
            // The gap between the angles keeps a trembling board from clapping repeatedly: 7
            // degrees arms it, 4 changes nothing, 1.5 plays once.
            if (angle > k_audioResetThreshold) m_canPlayAudio[i] = true;
            if (!m_canPlayAudio[i] || MathF.Abs(angle) > k_audioAngleThreshold || m_audioSources[i] is not { IsPlaying: false } clap) continue;
            m_canPlayAudio[i] = false;
            clap.Play();
        }
    }
}
