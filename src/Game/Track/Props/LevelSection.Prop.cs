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

        /// <summary>From the section's start.</summary>
        internal Vector3 m_position = position ?? new Vector3(3, 3, 0);

        /// <summary>Degrees.</summary>
        internal float m_rotation;

        /// <summary>It stays out of the simulation until the vehicle is this near.</summary>
        internal bool m_waitForTrigger;
        internal float m_triggerDistance = -10;

        /// <summary>It waits high above the road.</summary>
        internal bool m_hangs;

        // Fan
        internal float m_windForce = 0.5f, m_windDistance = 20;

        /// <summary>Its number in its section, from 1; -1 for one that nobody has numbered.</summary>
        internal int m_propID = -1;

        /// <summary>Another one like it. It keeps the number, by which coins hang.</summary>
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

        /// <summary>Above the ground, when it lies there.</summary>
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

        /// <summary>From its own origin to where a designer holds it.</summary>
        public Vector3 HandleOffset => m_type is PropType.Trailer or PropType.TrailerB ? s_trailerHandle : Vector3.Zero;

        /// <summary>Makes it the next kind, and the last kind the first.</summary>
        public void CycleType() => m_type = Enum.IsDefined(m_type + 1) ? m_type + 1 : default;

        /// <summary>As sets call it that do without. Plain platforms are no obstacles.</summary>
        internal Obstacle? AsObstacle => Enum.TryParse<Obstacle>(m_type.ToString(), out var obstacle) ? obstacle : null;

        /// <summary>On the ghost's lane it would lie there when the player's has burst, as if the way weren't free.</summary>
        public bool IsForPlayer => m_type == PropType.PowderKeg;

        /// <summary>Vehicles stand on it, so the ghost needs one of its own.</summary>
        public bool IsPlatform => m_type is PropType.Platform or PropType.PlatformB or PropType.PlatformC;
    }
}
