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

        /// <summary>Hangs by a prop of its section, so the bumps of the ground don't lift it.</summary>
        internal bool m_lockToProp;
        internal int m_propToLockTo;

        /// <summary>In a bank that is still whole.</summary>
        internal bool m_isHidden;

        /// <summary>From there it comes down to its place, once.</summary>
        internal Vector3? m_thrownFrom;
    }

    public sealed class Fuel : Pickup
    {
        public Fuel(Vector3? position = null) => m_position = position ?? m_position;
    }
}
