namespace BobbleRally;

/// <summary>Fuel is counted in the seconds that it lasts.</summary>
internal sealed class FuelTank
{
    internal float m_maxFuel = 50;

    private float m_currentFuel;

    /// <summary>1 is full.</summary>
    public float Level => m_currentFuel / m_maxFuel;

    public bool IsEmpty => m_currentFuel <= 0;

    public void Fill() => m_currentFuel = m_maxFuel;

    public void Burn(float seconds) => m_currentFuel -= seconds;
}
