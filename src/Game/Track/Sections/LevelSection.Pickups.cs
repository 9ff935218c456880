using System.Numerics;

namespace BobbleRally;

public sealed partial class LevelSection
{
    public abstract class Pickup
    {
        /// <summary>Measured from the start of the section.</summary>
        internal Vector3 m_position = new(2, 3, 0);

        /// <summary>The player has collected it in this run.</summary>
        internal bool m_collected;
    }

    public sealed class Coin : Pickup
    {
        internal const int k_largest = 3;

        /// <summary>From 1 up to k_largest.</summary>
        internal int m_value = 1;

        /// <summary>The coin belongs to a prop of its section, so the bumps of the ground don't lift it.</summary>
        internal bool m_lockToProp;
        internal int m_propToLockTo;

        /// <summary>The coin is in a piggy bank that hasn't been broken yet.</summary>
        internal bool m_isHidden;

        /// <summary>The point from which the coin falls to its place when it appears. Used only once.</summary>
        internal Vector3? m_thrownFrom;

        public Coin() { }

        /// <summary>A copy that hasn't been collected.</summary>
        public Coin(Coin coin, Vector3 offset)
        {
            m_position = coin.m_position + offset;
            m_value = coin.m_value;
            m_lockToProp = coin.m_lockToProp;
            m_propToLockTo = coin.m_propToLockTo;
        }

        /// <summary>Changes the coin to the next larger value; the smallest follows the largest.</summary>
        [ForPhones] public void CycleValue() => m_value = m_value == k_largest ? 1 : m_value + 1;
    }

    public sealed class Fuel : Pickup
    {
        public Fuel(Vector3? position = null) => m_position = position ?? m_position;

        public Fuel(Fuel fuel)
        {
            m_position = fuel.m_position;
            m_collected = fuel.m_collected;
        }
    }
}
