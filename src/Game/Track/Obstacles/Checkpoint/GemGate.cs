using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// A gem on a post behind the road, and a small one on the verge before it, mark the distance of the next reward. Both dance and shine when the player
/// arrives there.
/// </summary>
public sealed class GemGate : Component
{
    internal const string k_suffix = "GemGate";

    private const string k_gemColour = "Gem";

    // On the verges, as studio/models/gempost.py builds them. What is before the road stays below the wheels of who drives past.
    private static readonly (string Model, float Depth, float Height, float Size)[] s_holders =
        [("gempost", 6.5f, 4.6f, 0.8f), ("gemstone", -6.15f, 0.62f, 0.3f)];

    private const float k_room = 2, k_seen = 60;
    private const float k_dance = 1.8f, k_leap = 1.5f;          // seconds, and how high
    private const float k_turn = 1.4f, k_whirl = 16;            // radians a second

    private static readonly Color s_waiting = Color.Rgb(0x2c7ff0), s_shining = Color.Rgb(0x9dfcff);

    private readonly List<ModelView> m_gems = [];
    private float m_angle, m_joy;

    internal static void AddTo(TrackTheme theme) => theme.Add(k_suffix, whole =>
    {
        var gate = whole.Add<GemGate>();
        foreach (var (model, depth, height, size) in s_holders)
        {
            theme.AddModel(whole, model, Pose.At(0, 0, depth));
            var gem = TrackTheme.AddPlainModel(whole, "gem", Pose.At(0, height, depth) with { Scale = new Vector3(size) });
            gem.Look = Look.Reflecting;
            gem.NameColor(k_gemColour, "blue");
            gate.m_gems.Add(gem);
        }
        gate.Shine(s_waiting);
    });

    /// <summary>Moves the posts to x, or behind the gap if there is no ground at x. Beyond the end of the track they disappear.</summary>
    internal void Stand(Track track, float x)
    {
        foreach (var section in track.m_levelSections)
            if (section.Kind.IsOpen && x > section.m_startPos.X - k_room && x < section.m_endPos.X + k_room) x = section.m_endPos.X + k_room;
        Owner.SetActive(x < track.Line.End);
        if (Owner.IsSwitchedOn) Owner.Position = new Vector3(x, track.Line.HeightAt(x), 0);
        m_joy = 0;
        Shine(s_waiting);
    }

    public void Greet()
    {
        m_joy = 1;
        Shine(s_shining);
    }

    protected override void OnFrame()
    {
        if (!World.Screen.HasWindow || Game.Course is not { } course || MathF.Abs(course.PlayerPosition - Owner.Position.X) > k_seen) return;
        m_joy = MathF.Max(0, m_joy - Time.Delta / k_dance);
        m_angle = (m_angle + float.Lerp(k_turn, k_whirl, m_joy) * Time.Delta) % MathF.Tau;
        float leap = k_leap * MathF.Abs(MathF.Sin(m_joy * MathF.Tau)) * m_joy;
        for (int i = 0; i < m_gems.Count; i++)
        {
            var gem = m_gems[i].Owner;
            gem.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, m_angle);
            gem.LocalPosition = gem.LocalPosition with { Y = s_holders[i].Height + leap * s_holders[i].Size };
        }
    }

    private void Shine(Color colour)
    {
        foreach (var gem in m_gems) gem.SetColor(k_gemColour, colour);
    }
}
