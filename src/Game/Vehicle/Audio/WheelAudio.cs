using Engine;

namespace BobbleRally;

/// <summary>What is heard of the wheels: how they roll, throw up gravel and squeal.</summary>
internal sealed class WheelAudio(TruckAudioData data, AudioSource rollingLoop, AudioSource gravelLoop, AudioSource tyreSkidLoop)
{
    private const float k_fast = 12, k_slowPitch = 0.7f, k_pitchPerSpeed = 1 / 32f;
    private const float k_touchDown = 0.08f;        // seconds, or each small hop would cut it

    // What tells of the race stands before what only goes on.
    private const float k_rolling = 0.35f, k_gravel = 2, k_squeal = 2;
    private const float k_beneathSqueal = 0.25f;      // what is left of gravel there

    // The softest slides can't be heard beside a motor, so they are silent. All others are nearly as loud as the loudest.
    private const float k_unheard = 0.12f, k_evenness = 0.35f;

    private readonly AudioSource[] m_loops = [rollingLoop, gravelLoop, tyreSkidLoop];
    private float m_rollingAmount, m_gravelAmount, m_tyreSkidAmount;

    /// <summary>How much of what is heard belongs to wheels that slide, from 0 to 1.</summary>
    public float Sliding { get; private set; }

    /// <summary>How far away they can be heard.</summary>
    public float Reach
    {
        set
        {
            foreach (var loop in m_loops) loop.Reach = value;
        }
    }

    public void Start()
    {
        tyreSkidLoop.Gain = k_squeal;
        m_rollingAmount = 0;
        m_gravelAmount = 0;
        m_tyreSkidAmount = 0;
        foreach (var loop in m_loops)
        {
            loop.Volume = 0;
            loop.Play();
        }
    }

    public void Stop()
    {
        foreach (var loop in m_loops) loop.Stop();
    }

    /// <param name="slip">How fast the wheels slide, in m/s.</param>
    /// <param name="squeal">How loudly rubber does on this ground.</param>
    public void Advance(float speed, float slip, bool isGrounded, float squeal, float volumeMultiplier, float seconds)
    {
        // Up at once, down with time.
        m_gravelAmount = MathF.Max(m_gravelAmount - seconds / data.GravelFalloff, data.SlipToGravelVolume.At(slip));
        m_tyreSkidAmount = MathF.Max(m_tyreSkidAmount - seconds / data.TyreSkidFalloff, data.SlipToTyreSkidVolume.At(slip));
        float rolling = isGrounded ? speed / k_fast : 0;
        m_rollingAmount = Math.Clamp(rolling, m_rollingAmount - seconds / k_touchDown, m_rollingAmount + seconds / k_touchDown);

        rollingLoop.Volume = m_rollingAmount * volumeMultiplier;
        rollingLoop.Pitch = k_slowPitch + speed * k_pitchPerSpeed;
        float spraying = Audible(m_gravelAmount), squealing = Audible(m_tyreSkidAmount * squeal);
        gravelLoop.Volume = spraying * volumeMultiplier;
        Sliding = MathF.Max(spraying, squealing);
        rollingLoop.Gain = k_rolling * (1 - Sliding);
        gravelLoop.Gain = k_gravel * float.Lerp(1, k_beneathSqueal, squealing);
        tyreSkidLoop.Volume = squealing * volumeMultiplier;
    }

    private static float Audible(float amount) => MathF.Pow(Math.Clamp((amount - k_unheard) / (1 - k_unheard), 0, 1), k_evenness);
}
