/*
 * Photographs the sections of a track one after another with a single truck and camera. Shoot
 * opens the world and gives the photographer either Show, or ShowMoods, which runs Show once for
 * each mood. For each section Show places the truck ahead of it, lets it settle, takes the picture
 * at rest, and then sets a Driver who brings it closer for the other pictures. All waiting goes
 * through the photographer's Pass, and the callback given to the photographer does the steering.
 */
using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// Every obstacle of a track: at rest, as a good driver sees it two seconds before, and a film of how it is passed.
/// So are loose things, by the first of a section.
/// </summary>
internal sealed class Parade
{
    private const float k_lane = -Course.k_lane, k_runUp = 45;
    private const float k_before = 4, k_past = 5;               // a loose thing
    private const int k_patience = 600, k_settling = 60, k_between = 10;     // frames
    private const float k_foresight = 2, k_pace = 8, k_caution = 0.8f;      // seconds, and metres a second

    private readonly Photographer m_photographer;
    private readonly SceneObject m_camera;
    private readonly Level m_level;
    private readonly TruckController m_truck;
    private Driver? m_driver;

    private Parade(World world, string track, string vehicle)
    {
        (m_level, m_truck) = TrackDrive.Open(world, track, vehicle);
        m_camera = world.Create("Camera", owner => owner.Add<Camera>());
        // Reads the field at each call, so Show can put in a new driver for each section, or none
        // while the truck settles.
        m_photographer = Photographer.Invite(world, () => m_driver?.Drive());
        MintCoins(VehicleData.Find(world, vehicle)!.Coin);
    }

    /// <param name="moods">None: as the track is. Otherwise each is shown, without the film.</param>
    public static void Shoot(string track, string vehicle, string folder, int quality, string[] moods)
    {
        Directory.CreateDirectory(folder);
        using var world = new World(Drive.Setup with { Quality = quality });
        using var visit = world.Enter();
        var parade = new Parade(world, track, vehicle);
        parade.m_photographer.Work(moods is [] ? parade.Show(Path.Combine(folder, track), new Power(vehicle), isFilm: true)
            : parade.ShowMoods(folder, new Power(vehicle), moods));
    }

    private void MintCoins(CoinColours colours)
    {
        foreach (var coin in m_level.Owner.FindAllBelow<CoinObject>(withInactive: true))
        {
            coin.BGColour = colours.Background;
            coin.RingColour = colours.Ring;
            coin.FlameColour = colours.Flame;
            coin.ResetCoin();
        }
    }

    private IEnumerator ShowMoods(string folder, Power power, string[] moods)
    {
        foreach (string mood in moods)
        {
            // Only the mood changes; the environment and the line are the level's own, and the
            // same truck drives in each round.
            m_level.World.Find<Scenery>()!.Lay(m_level.m_environmentType.Name, m_level.Line!, MoodData.Find(m_level.World, mood));
            yield return Show(Path.Combine(folder, mood), power, isFilm: false);
        }
    }

    private IEnumerator Show(string file, Power power, bool isFilm)
    {
        // The number counts skipped hills too, so a file name always points to the section's index
        // in the level.
        foreach (var (number, section) in m_level.m_levelSections.Index())
        {
            bool isHill = section.m_type is LevelSection.LevelSectionType.Hill;
            // A hill is shown only for the loose things on it, so one without any is left out.
            if (isHill && section.m_props is []) continue;
            string name = $"{file}-{number:00}-{section.m_origin.Track}-{(isHill ? section.m_props[0].m_type : section.m_type)}";
            float start = section.m_startPos.X, end = section.m_endPos.X;
            if (isHill)
            {
                // The end has to be worked out before start is overwritten. With a section from
                // 300 and its first prop at 20, the end is 325 and the start becomes 316.
                end = start + section.m_props[0].m_position.X + k_past;
                start = start + section.m_props[0].m_position.X - k_before;
            }
            Place(start - k_runUp);
            yield return m_photographer.Pass(k_settling);
            LookAt(new Vector2(start + 4, section.m_startPos.Y));
            m_photographer.Take($"{name}-rest");
            yield return m_photographer.Pass(1);
            m_driver = new Driver(m_level, m_truck, power);
            // The goal moves with the speed, and DriveTo asks for it again before each stride: at
            // 10 metres a second it lies 20 before the start, at 15 it lies 30 before.
            yield return DriveTo(() => start - m_truck.RigidBodyNear.Velocity.X * k_foresight);
            Follow();
            m_photographer.Take($"{name}-ahead");
            yield return m_photographer.Pass(1);
            if (isFilm) yield return DriveTo(() => start - k_before);
            // At most 60 pictures, one every ten frames, named by frame. The film ends sooner when
            // the truck is dead or k_past beyond the end; for a loose thing, whose end already
            // includes that distance, this is 10 past it.
            for (int frame = 0; isFilm && frame < k_patience && m_truck.PlayerPosition < end + k_past && !m_truck.IsDead; frame += k_between)
            {
                Follow();
                m_photographer.Take($"{name}-film{frame:000}");
                yield return m_photographer.Pass(k_between);
            }
            // Nobody may steer while the truck is placed and settles for the next section.
            m_driver = null;
        }
    }

    /// <summary>
    /// Puts the truck on the line at x, whatever the last section did to it. The inputs are cleared
    /// because the last driver may have left one pressed.
    /// </summary>
    private void Place(float x)
    {
        m_truck.ResetPosition(x, m_level.Line!.HeightAt(x) + m_truck.m_spawnHeight, isReplay: false);
        m_truck.RigidBodyNear.Motion = m_truck.RigidBodyFar.Motion = BodyMotion.Dynamic;
        m_truck.RightInput = false;
        m_truck.LeftInput = false;
        m_level.Track.Reset();
    }

    // In few strides, for each ends in a picture.
    private IEnumerator DriveTo(Func<float> place)
    {
        for (int frame = 0; frame < k_patience && m_truck.PlayerPosition < place() && !m_truck.IsDead;)
        {
            // Each stride covers only 0.8 of the estimated time, so a truck that gains speed
            // doesn't overshoot. With 12 metres left at 8 metres a second, that is 1.2 of 1.5
            // seconds. The least pace avoids a division by zero for a standing truck, and the
            // least stride of one frame makes sure that the loop advances.
            float seconds = (place() - m_truck.PlayerPosition) / MathF.Max(m_truck.RigidBodyNear.Velocity.X, k_pace);
            int frames = Math.Clamp((int)(seconds * k_caution / World.FrameSeconds), 1, k_settling);
            yield return m_photographer.Pass(frames);
            frame += frames;
        }
    }

    /// <summary>
    /// Takes the spawn height off the body's position to come near the ground, since LookAt expects
    /// a place on the line, as in the picture at rest.
    /// </summary>
    private void Follow() => LookAt(m_truck.RigidBodyNear.Position - new Vector2(0, m_truck.m_spawnHeight));

    // The race camera's place.
    private void LookAt(Vector2 place)
    {
        m_camera.Pose = Pose.Looking(new Vector3(place.X + 5.6f, place.Y + 6.4f, k_lane - 19), new Vector3(place.X + 5, place.Y + 4.3f, k_lane));
        m_camera.Jump();
    }
}
