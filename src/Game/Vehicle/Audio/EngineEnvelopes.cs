using Engine;

namespace BobbleRally;

/// <summary>
/// The engine's character. One envelope follows the throttle and blends into the next; a few short ones lie on top. Their sum is
/// what the engine does in this frame.
/// </summary>
internal sealed class EngineEnvelopes
{
    private const int k_fxPlayers = 5;

    private readonly TruckAudioData m_data;
    private readonly SeededRandom m_random;
    private readonly TruckAudioCurvePlayer m_mainCurvePlayer = new();
    private readonly List<TruckAudioCurvePlayer> m_inUseFxPlayers = new(k_fxPlayers);
    private readonly Stack<TruckAudioCurvePlayer> m_unusedFxPlayers = new(k_fxPlayers);
    private bool m_wasRevving, m_wasUnderLoad;

    public EngineEnvelopes(TruckAudioData data, SeededRandom random)
    {
        m_data = data;
        m_random = random;
        for (int i = 0; i < k_fxPlayers; i++) m_unusedFxPlayers.Push(new TruckAudioCurvePlayer());
    }

    public float Volume { get; private set; }
    public float Pitch { get; private set; }

    /// <param name="isRolling">Without gas, the wheels turn the motor.</param>
    public void Advance(bool isRevving, bool isUnderLoad, bool isRolling, float seconds)
    {
        if (isRevving != m_wasRevving) ChangeThrottle(isRevving, isUnderLoad);
        if (isUnderLoad != m_wasUnderLoad) ChangeLoad(isRevving, isUnderLoad);
        if (!isRevving) Settle(isRolling);
        m_wasRevving = isRevving;
        m_wasUnderLoad = isUnderLoad;
        Sum(seconds);
    }

    private void ChangeThrottle(bool isRevving, bool isUnderLoad)
    {
        if (isRevving && !isUnderLoad)
        {
            m_mainCurvePlayer.PlayFromClosestVolume(m_data.RevNoLoad);
            Trigger(m_data.InAirLoop);
            return;
        }
        Remove(m_data.InAirLoop);
        m_mainCurvePlayer.CrossFade(isRevving ? m_data.RevUnderLoad : m_random.Pick(m_data.Falloffs));
        if (!isRevving && isUnderLoad) Trigger(m_data.Sputter);
    }

    private void ChangeLoad(bool isRevving, bool isUnderLoad)
    {
        if (isRevving && isUnderLoad) Remove(m_data.InAirLoop);
        else if (isRevving) Trigger(m_data.InAirLoop);
        else if (isUnderLoad) Trigger(m_data.Sputter);
    }

    // After the throttle has closed, and also when a vehicle that stood begins to roll.
    private void Settle(bool isRolling)
    {
        var settled = isRolling ? m_data.Coasting : m_data.Standing;
        if (m_mainCurvePlayer.IsFinished && m_mainCurvePlayer.MainCurve != settled) m_mainCurvePlayer.CrossFade(settled);
    }

    private void Sum(float seconds)
    {
        m_mainCurvePlayer.Advance(seconds);
        Volume = m_mainCurvePlayer.Volume;
        Pitch = m_mainCurvePlayer.Pitch;
        for (int i = m_inUseFxPlayers.Count - 1; i >= 0; i--)
        {
            var player = m_inUseFxPlayers[i];
            player.Advance(seconds);
            if (player.IsFinished) PutBack(player);
            else
            {
                Volume += player.Volume;
                Pitch += player.Pitch;
            }
        }
    }

    private void Trigger(TruckAudioCurve curve)
    {
        if (FindPlaying(curve) != null) return;
        if (m_unusedFxPlayers.Count == 0) PutBack(FindOldest());
        var player = m_unusedFxPlayers.Pop();
        if (curve.Loop) player.PlayFromRandomPoint(curve, m_random);
        else player.Play(curve);
        m_inUseFxPlayers.Add(player);
    }

    private void Remove(TruckAudioCurve curve)
    {
        if (FindPlaying(curve) is { } player) PutBack(player);
    }

    private void PutBack(TruckAudioCurvePlayer player)
    {
        m_inUseFxPlayers.Remove(player);
        m_unusedFxPlayers.Push(player);
    }

    private TruckAudioCurvePlayer? FindPlaying(TruckAudioCurve curve)
    {
        foreach (var player in m_inUseFxPlayers)
            if (player.MainCurve == curve) return player;
        return null;
    }

    private TruckAudioCurvePlayer FindOldest()
    {
        var oldest = m_inUseFxPlayers[0];
        foreach (var player in m_inUseFxPlayers)
            if (player.CurveTime > oldest.CurveTime) oldest = player;
        return oldest;
    }
}
