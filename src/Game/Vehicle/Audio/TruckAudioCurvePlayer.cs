using Engine;

namespace BobbleRally;

/// <summary>Plays one envelope of an engine, and blends from one to the next.</summary>
public sealed class TruckAudioCurvePlayer
{
    private const float k_search = 0.05f;

    private CurveState m_main = new() { Curve = new TruckAudioCurve() };
    private CurveState m_crossFade;
    private float m_crossFadeRatio = 1, m_crossFadeSpeed = 1;

    private struct CurveState
    {
        public TruckAudioCurve? Curve;
        public float CurveTime;

        public readonly float Volume => Curve?.GetVolume(CurveTime) ?? 0;
        public readonly float Pitch => Curve?.GetPitch(CurveTime) ?? 0;
    }

    public float Volume { get; private set; }
    public float Pitch { get; private set; }

    public TruckAudioCurve? MainCurve => m_main.Curve;
    public float CurveTime => m_main.CurveTime;

    /// <summary>0 when none is fading out.</summary>
    [ForPhones] public float CrossFadeRatio => m_crossFade.Curve == null ? 0 : m_crossFadeRatio;

    public bool IsFinished => m_main.Curve is not { } curve || !curve.Loop && m_main.CurveTime >= curve.Length;

    public void Play(TruckAudioCurve? curve)
    {
        m_main = new CurveState { Curve = curve };
        m_crossFade = default;
    }

    public void CrossFade(TruckAudioCurve curve) => CrossFade(curve, curve.CrossFadeTime);

    public void CrossFade(TruckAudioCurve curve, float crossFadeTime)
    {
        // Without a time to share there is nothing to blend, least of all in a pause.
        if (m_main.Curve == null || crossFadeTime <= 0)
        {
            Play(curve);
            return;
        }
        m_crossFade = m_main;
        m_main = new CurveState { Curve = curve };
        m_crossFadeRatio = 0;
        m_crossFadeSpeed = 1 / crossFadeTime;
    }

    /// <summary>Joins the envelope where it is as loud as what plays now.</summary>
    public void PlayFromClosestVolume(TruckAudioCurve curve) =>
        PlayFromClosest(curve, m_main.Volume, curve.Length, static state => state.Volume);

    /// <summary>Joins the envelope where it is as high as what plays now.</summary>
    [ForPhones] public void PlayFromClosestPitch(TruckAudioCurve curve) =>
        PlayFromClosest(curve, m_main.Pitch, curve.TotalCurveLength, static state => state.Pitch);

    public void PlayFromRandomPoint(TruckAudioCurve curve, SeededRandom random) =>
        m_main = new CurveState { Curve = curve, CurveTime = m_main.Curve == null ? 0 : random.Between(0, curve.TotalCurveLength) };

    public void Advance(float seconds)
    {
        m_main.CurveTime += seconds;
        Volume = m_main.Volume;
        Pitch = m_main.Pitch;
        if (m_crossFade.Curve == null) return;
        m_crossFade.CurveTime += seconds;
        m_crossFadeRatio += seconds * m_crossFadeSpeed;
        if (m_crossFadeRatio >= 1)
        {
            m_crossFade = default;
            return;
        }
        Volume = float.Lerp(m_crossFade.Volume, Volume, m_crossFadeRatio);
        Pitch = float.Lerp(m_crossFade.Pitch, Pitch, m_crossFadeRatio);
    }

    private void PlayFromClosest(TruckAudioCurve curve, float wanted, float length, Func<CurveState, float> read)
    {
        bool isFirst = m_main.Curve == null;
        m_main = new CurveState { Curve = curve };
        if (!isFirst) m_main.CurveTime = FindClosest(wanted, length, read);
    }

    // The first place after which it only leads away again.
    private float FindClosest(float wanted, float length, Func<CurveState, float> read)
    {
        var state = m_main;
        float distance = float.PositiveInfinity;
        for (; state.CurveTime < length; state.CurveTime += k_search)
        {
            float next = MathF.Abs(read(state) - wanted);
            if (next > distance) return state.CurveTime;
            distance = next;
        }
        return 0;
    }
}
