namespace BobbleRally;

/// <summary>The flames of all exhausts. A plain engine spits a little fire now and then; a strong one burns all the time.</summary>
internal sealed class Exhausts(List<ExhaustFlameController> flames)
{
    private const float k_plainEngine = 1300, k_strongEngine = 3000;

    public bool IsBurning
    {
        get
        {
            foreach (var flame in flames)
                if (flame.IsRunning) return true;
            return false;
        }
    }

    public void Switch(bool isOn)
    {
        foreach (var flame in flames) flame.Owner.SetActive(isOn);
    }

    public void SetSupercharged(bool isSupercharged)
    {
        foreach (var flame in flames) flame.UseBoost = isSupercharged;
    }

    public void Tune(float forwardSpeed)
    {
        float strength = Math.Clamp((forwardSpeed - k_plainEngine) / (k_strongEngine - k_plainEngine), 0, 1);
        foreach (var flame in flames)
        {
            flame.m_fSize = strength * 3;
            flame.m_fEmitRatio = float.Lerp(0.3f, 0.8f, strength);
        }
    }
}
