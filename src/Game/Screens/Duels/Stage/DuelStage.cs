// The road on which opponents meet, between rays in the colours of both sides. It is high above the track, and has its own camera and light.
//   DuelVehicle   one of the two vehicles
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed class DuelStage : Component
{
    /// <summary>How the stage is arranged for a purpose.</summary>
    /// <param name="EyeX">The further left the camera is, the more room there is for a list on that side.</param>
    /// <param name="EyeY">The higher the camera is, the more room there is for the plates in the upper corners.</param>
    /// <param name="Heart">How high the point is from which the rays come.</param>
    /// <param name="Gap">From the line between both to their noses.</param>
    /// <param name="Length">That of each vehicle in the picture.</param>
    /// <param name="Rider">How large the toys on the antennas are, compared with those in races.</param>
    internal readonly record struct Arrangement(float EyeX, float EyeY, float Heart, float Gap, float Length, float Rider = 1);

    private const float k_fieldOfView = 36, k_slant = 13.5f, k_behind = 1.5f;

    private static readonly Vector3 s_place = new(0, 3000, 0), s_road = new(0, 0, -2.8f);
    private static readonly Pose s_sparks = Pose.At(0, 1.9f, 0.3f);

    /// <summary>The rays are only a mood.</summary>
    private static readonly Blur s_behind = new(Start: 21, End: 40, Size: 2);

    private static readonly Color s_ours = Color.Rgb(0x2f8cf0), s_theirs = Color.Rgb(0xf0483a), s_seam = Color.Rgb(0xfff6d0);

    /// <summary>Beside the list of duels, before a round, after it with room for the results below, and behind a podium.</summary>
    internal static readonly Arrangement
        List = new(-3.1f, 0.6f, 4.2f, 0.1f, 6.95f, Rider: 1.2f), Round = new(0, 0.65f, 2.7f, 0.9f, 7.2f), Results = new(0, -0.35f, 3, 0.9f, 6.2f),
        Invitation = new(0, -0.25f, 3.9f, 2.6f, 7);

    private ScreenBase m_screen = null!;
    private Arrangement m_arrangement;

    public Camera Camera { get; private set; } = null!;

    internal DuelVehicle Player { get; private set; } = null!;
    internal DuelVehicle Rival { get; private set; } = null!;

    /// <summary>In world space: the point between both vehicles from which all rays come.</summary>
    public Vector3 Heart => Owner.Position + m_arrangement.Heart * Vector3.UnitY;

    internal static DuelStage Open(ScreenBase screen, in Arrangement arrangement)
    {
        var stage = screen.World.Create("Duel").Add<DuelStage>();
        stage.m_screen = screen;
        stage.m_arrangement = arrangement;
        stage.Owner.LocalPosition = s_place;
        stage.Owner.IsKept = true;
        stage.Furnish();
        return stage;
    }

    public void Close() => Owner.Destroy();

    protected override void OnFrame()
    {
        Camera.KeepWidth(k_fieldOfView);
        if (!m_screen.IsAlive()) Close();
    }

    private void Furnish()
    {
        var (aside, high, heart, gap, length, rider) = m_arrangement;
        var eye = new Vector3(aside, high + 3.6f, -17.5f);
        Camera = World.Create("Camera", _ => { }, Owner, Pose.Looking(eye, new Vector3(aside, high + 2.45f, 0))).Add<Camera>();
        Camera.Near = 2;
        Camera.HasSmoothEdges = Camera.HasOutlines = true;
        Camera.Blur = s_behind;
        Camera.KeepWidth(k_fieldOfView);
        Owner.Add<Atmosphere>().Air = Theatre.Light;
        Venue.Of("stadium").LayRoad(Owner, s_road);
        AddRays(eye + (new Vector3(0, heart, 0) - eye) * k_behind);
        if (gap < 1) World.Create("Sparks", _ => { }, Owner, s_sparks).AddEffect(EffectData.Of(World).Clash);
        Player = DuelVehicle.AddTo(Owner, -gap, length, rider, isRival: false);
        Rival = DuelVehicle.AddTo(Owner, gap, length, rider, isRival: true);
    }

    /// <summary>In two colours, with a seam of light between them.</summary>
    private void AddRays(Vector3 heart)
    {
        const float Reach = 16, Glow = 13;
        var burst = World.Create("Burst", _ => { }, Owner, new Pose(heart, Pose.Turn(-k_slant), Vector3.One));
        burst.Add<Burst>().Paint(s_ours, s_theirs);
        for (int end = -1; end <= 1; end += 2)
        {
            var beam = World.Create("Seam", _ => { }, burst, Pose.At(0, 0, -0.5f)).Add<LightBeam>();
            (beam.Goal, beam.Width, beam.Color) = (burst.Pose.ToWorld(new Vector3(0, end * Reach, -0.5f)), new Vector2(1.6f, 0.3f), s_seam);
        }
        PrizeStage.AddGlow(burst, -Vector3.UnitZ, Glow).Color = s_seam with { A = 0.8f };
    }
}
