// The road on which opponents meet, before the stadium or beside the list of duels. It is high above the track, and has its own camera and light.
//   DuelVehicle   one of the two vehicles
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed class DuelStage : Component
{
    /// <summary>Beside the list of duels, before a round, after it with room for the results below, or beside an invitation.</summary>
    public enum Purpose { List, Round, Results, Invitation }

    /// <summary>How the stage is arranged for a purpose.</summary>
    /// <param name="EyeX">The further left the camera is, the more room there is for a list on that side.</param>
    /// <param name="EyeY">The higher the camera is, the more room there is for the plates in the upper corners.</param>
    /// <param name="Middle">The x between both vehicles.</param>
    /// <param name="Sway">How far mascots sway at most. Beside a list, there isn't much room for it.</param>
    private readonly record struct Arrangement(float EyeX, float EyeY, float Middle, float Apart, float Size, float Sway = 0.75f);

    // Beside a list, the stadium's lamps and its board would hang behind the top bar.
    private const string k_venue = "stadium", k_calmVenue = "market", k_mood = "CityRushHourGold";
    private const float k_between = -4;         // there, the market's fountain is behind neither roof
    private const float k_fieldOfView = 36, k_slant = 13.5f;

    private static readonly Vector3 s_place = new(0, 3000, 0), s_heart = new(-0.3f, 3.1f, 7);
    /// <summary>Behind the vehicles, the town is only a mood.</summary>
    private static readonly Blur s_behind = new(Start: 22, End: 40, Size: 3);

    private static readonly Arrangement[] s_arrangements =
        [new(-2.5f, 0, 0.9f, 3.12f, 1.08f, Sway: 0.15f), new(0, 0.65f, 0, 4.05f, 1.36f), new(0, -0.35f, 0, 3.7f, 1.12f),
        new(2.9f, 0.2f, -0.7f, 2.9f, 1.06f, Sway: 0.15f)];

    private Arrangement m_arrangement;

    public Camera Camera { get; private set; } = null!;

    internal DuelVehicle Player { get; private set; } = null!;
    internal DuelVehicle Rival { get; private set; } = null!;

    /// <summary>In world space: the point on the floor between both vehicles.</summary>
    public Vector3 Middle => Owner.Position + new Vector3(m_arrangement.Middle, 0, 0);

    /// <summary>In world space: a point on the slanted line between both.</summary>
    public Vector3 OnLine(float height) =>
        Owner.Position + s_heart with { X = m_arrangement.Middle + s_heart.X + (height - s_heart.Y) * MathF.Tan(float.DegreesToRadians(k_slant)), Y = height };

    public static DuelStage Open(World world, Purpose purpose)
    {
        var stage = world.Create("Duel", owner =>
        {
            var stage = owner.Add<DuelStage>();
            stage.m_arrangement = s_arrangements[(int)purpose];
            owner.LocalPosition = s_place;
            owner.IsKept = true;
            stage.Furnish();
            float x = stage.m_arrangement.EyeX;
            float y = stage.m_arrangement.EyeY;
            stage.Camera = world.Create("Camera", camera =>
            {
                camera.LocalPose = Pose.Looking(new Vector3(x, y + 3.6f, -17.5f), new Vector3(x, y + 2.45f, 0));
                var lens = camera.Add<Camera>();
                lens.Near = 2;
                lens.HasSmoothEdges = true;
                lens.Blur = s_behind;
            }, owner).Require<Camera>();
            stage.Camera.KeepWidth(k_fieldOfView);
        }).Require<DuelStage>();
        (purpose == Purpose.List ? Venue.Of(k_calmVenue) with { Mood = k_mood, Aside = k_between } : Venue.Of(k_venue) with { Mood = k_mood }).Build(stage.Owner, stage.Camera, floor: 0);
        return stage;
    }

    public void Close() => Owner.Destroy();

    protected override void OnFrame() => Camera.KeepWidth(k_fieldOfView);

    private void Furnish()
    {
        Player = DuelVehicle.AddTo(Owner, m_arrangement.Middle - m_arrangement.Apart, m_arrangement.Size, m_arrangement.Sway, isRival: false);
        Rival = DuelVehicle.AddTo(Owner, m_arrangement.Middle + m_arrangement.Apart, m_arrangement.Size, m_arrangement.Sway, isRival: true);
    }
}
