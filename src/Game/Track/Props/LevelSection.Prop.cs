using System.Numerics;
using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

public sealed partial class LevelSection
{
    public sealed class Prop(Prop.PropType type = Prop.PropType.Trailer, Vector3? position = null)
    {
        private static readonly Vector3 s_trailerHandle = new(0.08f, 1.52f, 0);

        internal PropType m_type = type;

        /// <summary>Measured from the start of the section.</summary>
        internal Vector3 m_position = position ?? new Vector3(3, 3, 0);

        /// <summary>Degrees.</summary>
        internal float m_rotation;

        /// <summary>The prop doesn't move until a vehicle is this near.</summary>
        internal bool m_waitForTrigger;
        internal float m_triggerDistance = -10;

        /// <summary>The prop hangs from a thread in the air until it falls or breaks.</summary>
        internal bool m_hangs;

        // Fan
        internal float m_windForce = 0.5f, m_windDistance = 20;

        /// <summary>The number of the prop in its section, from 1; -1 without a number.</summary>
        internal int m_propID = -1;

        /// <summary>Copies a prop. The copy keeps the number, so coins that belong to the prop stay with it.</summary>
        public Prop(Prop prop, Vector3 offset) : this(prop.m_type, prop.m_position + offset)
        {
            m_rotation = prop.m_rotation;
            m_hangs = prop.m_hangs;
            m_propID = prop.m_propID;
            m_waitForTrigger = prop.m_waitForTrigger;
            m_triggerDistance = prop.m_triggerDistance;
            m_windForce = prop.m_windForce;
            m_windDistance = prop.m_windDistance;
        }

        [JsonConverter(typeof(NameText<PropType>))]
        public enum PropType
        {
            Trailer, Ball, ExplosiveIncendiary, ExplosiveShockwave, Log, LogB, Fan, TrailerB, Tyre, Kicker, Boulder, Platform, PlatformB, PlatformC,
            SpringMine, Birds, PiggyBank, PowderKeg,
        }

        /// <summary>The height of the prop's origin when it lies on the ground.</summary>
        public static float HeightOf(PropType type) => type switch
        {
            PropType.Ball => 2,
            PropType.Boulder => 1.5f,
            PropType.Tyre => 0.7f,
            PropType.PiggyBank => 0.9f,
            PropType.ExplosiveIncendiary or PropType.ExplosiveShockwave or PropType.PowderKeg or PropType.Log => 0.25f,
            PropType.LogB => 0.35f,
            PropType.Trailer or PropType.TrailerB => s_trailerHandle.Y,
            _ => 0,
        };

        /// <summary>From the prop's origin to the point by which a designer moves it.</summary>
        public Vector3 HandleOffset => m_type is PropType.Trailer or PropType.TrailerB ? s_trailerHandle : Vector3.Zero;

        /// <summary>Changes the prop to the next kind; the first kind follows the last.</summary>
        [ForPhones] public void CycleType() => m_type = Enum.IsDefined(m_type + 1) ? m_type + 1 : default;

        /// <summary>The prop as an obstacle that sets can exclude. Null for plain platforms, which aren't obstacles.</summary>
        internal Obstacle? AsObstacle => Enum.TryParse<Obstacle>(m_type.ToString(), out var obstacle) ? obstacle : null;

        /// <summary>
        /// The prop stands only in the player's lane. A copy in the ghost's lane would still be there after the
        /// player's has exploded, and look like a danger.
        /// </summary>
        public bool IsForPlayer => m_type == PropType.PowderKeg;

        /// <summary>Vehicles drive on it, so the ghost needs a copy in its own lane.</summary>
        public bool IsPlatform => m_type is PropType.Platform or PropType.PlatformB or PropType.PlatformC;
    }
}
