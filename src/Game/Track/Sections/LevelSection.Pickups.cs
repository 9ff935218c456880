using System.Numerics;

namespace BobbleRally;

public sealed partial class LevelSection
{
    public abstract class Pickup
    {
        /// <summary>From the section's start.</summary>
        internal Vector3 m_position = new(2, 3, 0);

        /// <summary>In this run.</summary>
        internal bool m_collected;
    }

    public sealed class Coin : Pickup
    {
        internal const int k_largest = 3;

        /// <summary>From 1 to the largest.</summary>
        internal int m_value = 1;

        /// <summary>Hangs by a prop of its section, so the bumps of the ground don't lift it.</summary>
        internal bool m_lockToProp;
        internal int m_propToLockTo;

        /// <summary>In a bank that is still whole.</summary>
        internal bool m_isHidden;

        /// <summary>From there it comes down to its place, once.</summary>
        internal Vector3? m_thrownFrom;

        public Coin() { }

        /// <summary>Another one like it, which nobody has collected.</summary>
        public Coin(Coin coin, Vector3 offset)
        {
            m_position = coin.m_position + offset;
            m_value = coin.m_value;
            m_lockToProp = coin.m_lockToProp;
            m_propToLockTo = coin.m_propToLockTo;
        }

        /// <summary>Makes it the next larger one, and the largest the smallest.</summary>
        public void CycleValue() => m_value = m_value == k_largest ? 1 : m_value + 1;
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
