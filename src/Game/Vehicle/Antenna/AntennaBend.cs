using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Bends the visible poles of an antenna like a bow, from upright at the foot to past the mascot's lean at the top.</summary>
public sealed class AntennaBend : Component
{
    private const float k_leanAtFoot = 0.6f, k_leanAtTop = 1.4f;
    private const float k_pastPlayer = 0.38f;       // radians, towards the road ahead

    /// <summary>The mascot looks almost at the player, wherever the camera is: both of its eyes are seen.</summary>
    internal Quaternion Glance { get; private set; } = Quaternion.Identity;

    private AntennaSection m_section = null!;
    private float m_poleLength;

    internal SceneObject[] Poles { get; set; } = [];

    protected override void OnCreated()
    {
        m_section = Owner.Require<AntennaSection>();
        m_poleLength = Owner.Child("Mascot")!.LocalPosition.Y / Poles.Length;
    }

    protected override void OnAfterFrame()
    {
        float lean = m_section.m_broken ? 0 : MathF.IEEERemainder(Owner.Pose.Angle - m_section.m_rootTransform!.Pose.Angle, 360);
        float upright = Owner.Pose.Angle - lean;
        lean += Sway((float)Time.Now);
        var place = Owner.Position;
        for (int i = 0; i < Poles.Length; i++)
        {
            float share = Poles.Length == 1 ? 1 : float.Lerp(k_leanAtFoot, k_leanAtTop, i / (Poles.Length - 1f));
            Poles[i].Pose = Poles[i].Pose with { Position = place, Rotation = Pose.Turn(upright + lean * share) };
            place = Poles[i].Pose.ToWorld(new Vector3(0, m_poleLength, 0));
        }
        var way = (Camera.Main?.Owner.Position ?? place - Vector3.UnitZ) - place;
        Glance = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(-way.Z, way.X) - k_pastPlayer);
        var mascots = Owner.Children;
        for (int i = 0; i < mascots.Count; i++)
            mascots[i].Pose = mascots[i].Pose with { Position = place, Rotation = Pose.Turn(upright + lean * k_leanAtTop) * Glance };
    }

    /// <summary>The mascot never stands quite still, as if the engine shook it.</summary>
    private static float Sway(float now) => 1.6f * MathF.Sin(now * 3.3f) + 0.8f * MathF.Sin(now * 7.9f);
}
