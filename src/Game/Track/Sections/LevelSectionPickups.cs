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
        /// <summary>1 to 3.</summary>
        internal int m_value = 1;

        /// <summary>Lies where a prop of its section lies, and not on the ground.</summary>
        internal bool m_lockToProp;
        internal int m_propToLockTo;
        internal Vector2 m_propLockOffset;

        /// <summary>Not collected, and moved by the offset.</summary>
        public Coin Copy(Vector3 offset = default)
        {
            var copy = (Coin)MemberwiseClone();
            copy.m_position += offset;
            copy.m_propLockOffset += new Vector2(offset.X, offset.Y);
            copy.m_collected = false;
            return copy;
        }

        public void CycleValue() => m_value = m_value == 3 ? 1 : m_value + 1;
    }

    public sealed class Fuel : Pickup
    {
        public Fuel(Vector3? position = null) => m_position = position ?? m_position;

        public Fuel Copy() => (Fuel)MemberwiseClone();
    }
}
