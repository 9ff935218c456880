using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The player's vehicle and its mascot dance between two loudspeakers: with each beat of the tune, and the more the louder it is.</summary>
internal sealed class Dance : Component
{
    private const float k_sway = 2.4f, k_hop = 1.5f, k_swell = 0.09f;

    private static readonly Vector3[] s_places = [new(-4.5f, -0.35f, 2.4f), new(2.15f, -0.35f, 3.4f)];
    private static readonly Vector3 s_mouth = new(0, 2.2f, -0.9f);

    private SceneObject[] m_speakers = [];
    private GarageRoom m_room = null!;
    private int m_beat;

    public static void Begin(GarageRoom room)
    {
        room.Vehicle?.Owner.FindBelow<MascotToy>()?.PutOnHeadphones();
        room.Owner.Add<Dance>().m_room = room;
    }

    protected override void OnCreated()
    {
        m_speakers = Array.ConvertAll(s_places, place => VehicleModel.AddPart(Owner, "Loudspeaker", "loudspeaker", place, 1));
        foreach (var speaker in m_speakers) speaker.LocalRotation = Pose.Turn(0, 6 * speaker.LocalPosition.X);
    }

    protected override void OnFrame()
    {
        float beat = World.Own<MusicNow>().Beat, volume = Game.Settings.MusicVolume, rest = 1 - beat % 1;
        foreach (var speaker in m_speakers) speaker.LocalScale = new(1 + k_swell * volume * rest * rest);
        if ((int)beat == m_beat || volume == 0) return;
        m_beat = (int)beat;
        m_room.Vehicle?.Sway((m_beat % 2 * 2 - 1) * k_sway * volume);
        m_room.Vehicle?.Kick(k_hop * volume);
        VehicleModel.AddPart(Owner, "Note", "note", s_places[m_beat % s_places.Length] + s_mouth, 0).Add<Note>();
    }

    /// <summary>Rises in waves, and is gone.</summary>
    private sealed class Note : Component
    {
        private const float k_seconds = 2.4f, k_rise = 1.25f, k_wave = 1.3f, k_size = 0.85f;

        private float m_age;

        protected override void OnFrame()
        {
            m_age += Time.RealDelta / k_seconds;
            Owner.LocalPosition += new Vector3(k_wave * MathF.Cos(9 * m_age), k_rise, 0) * Time.RealDelta;
            Owner.LocalScale = new(k_size * MathF.Sin(MathF.PI * MathF.Sqrt(m_age)));
            if (m_age >= 1) Owner.Destroy();
        }
    }
}
