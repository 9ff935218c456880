using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// Every obstacle of a track: at rest, as a good driver sees it two seconds before, and a film of how it is passed.
/// So are loose things, by the first of a section.
/// </summary>
internal sealed class Parade : Component
{
    private const float k_lane = -Course.k_lane, k_runUp = 45;
    private const float k_before = 4, k_past = 5;               // a loose thing
    private const int k_patience = 600, k_settling = 60, k_between = 10;     // frames
    private const float k_foresight = 2, k_pace = 8, k_caution = 0.8f;      // seconds, and metres a second

    private string m_track = "", m_vehicle = "", m_folder = "";
    private string[] m_moods = [];
    private Level m_level = null!;
    private TruckController m_truck = null!;
    private Driver? m_driver;

    /// <param name="moods">None: as the track is. Otherwise each is shown, without the film.</param>
    public static void Shoot(string track, string vehicle, string folder, int quality, string[] moods)
    {
        Directory.CreateDirectory(folder);
        using var world = new World(Drive.Setup with { Quality = quality });
        using var visit = world.Enter();
        VehicleTemplate.AddTo(world);
        TrackTemplates.AddTo(world);
        PickupTemplates.AddTo(world);
        using var window = new Window(world, new WindowSetup { Title = track, IsUncapped = true });
        world.Own<Pace>().Speed = 0;
        world.Own<Pace>().Ask(1);
        world.Create("Parade", owner =>
        {
            owner.Add<Camera>();
            var parade = owner.Add<Parade>();
            parade.m_track = track;
            parade.m_vehicle = vehicle;
            parade.m_folder = folder;
            parade.m_moods = moods;
        });
        window.Run();
    }

    protected override void OnStarted()
    {
        m_level = Level.Create(World, m_track) ?? throw new ArgumentException($"There is no track \"{m_track}\".");
        m_truck = World.Create(World.Templates.Find($"{m_vehicle}Truck")!).Require<TruckController>();
        m_truck.Owner.Name = TruckController.k_playerName;
        m_truck.EnvironmentType = m_level.m_environmentType.ToString();
        m_truck.Apply(VehicleData.Find(World, m_vehicle)!.Handling);
        m_level.m_truckController = m_truck;
        m_level.m_raceTime = 0;
        MintCoins(VehicleData.Find(World, m_vehicle)!.Coin);
        Run(Show());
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

    protected override void OnFrame() => m_driver?.Drive();

    private IEnumerator Show()
    {
        var power = new Power(m_vehicle);
        string world = m_level.m_environmentType.Name;
        foreach (string? mood in m_moods is [] ? (string?[])[null] : m_moods)
        {
            if (mood != null) World.Find<Scenery>()!.Lay(world, m_level.Line!, MoodData.Find(World, mood));
            foreach (var (number, section) in m_level.m_levelSections.Index())
            {
                bool isHill = section.m_type is LevelSection.LevelSectionType.Hill;
                if (isHill && section.m_props is []) continue;
                string file = Path.Combine(m_folder,
                    $"{mood ?? m_track}-{number:00}-{section.m_origin.Track}-{(isHill ? section.m_props[0].m_type : section.m_type)}");
                float start = section.m_startPos.X, end = section.m_endPos.X;
                if (isHill)
                {
                    end = start + section.m_props[0].m_position.X + k_past;
                    start = start + section.m_props[0].m_position.X - k_before;
                }
                Place(start - k_runUp);
                yield return Skip(k_settling);
                LookAt(new Vector2(start + 4, section.m_startPos.Y));
                World.Screen.SaveScreenshot($"{file}-rest.png");
                yield return Skip(1);
                m_driver = new Driver(m_level, m_truck, power);
                yield return DriveTo(() => start - m_truck.RigidBodyNear.Velocity.X * k_foresight);
                Follow();
                World.Screen.SaveScreenshot($"{file}-ahead.png");
                yield return Skip(1);
                if (mood == null)
                {
                    yield return DriveTo(() => start - k_before);
                    for (int frame = 0; frame < k_patience && m_truck.PlayerPosition < end + k_past && !m_truck.IsDead; frame += k_between)
                    {
                        Follow();
                        World.Screen.SaveScreenshot($"{file}-film{frame:000}.png");
                        yield return Skip(k_between);
                    }
                }
                m_driver = null;
            }
        }
        World.WantsToQuit = true;
    }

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
            float seconds = (place() - m_truck.PlayerPosition) / MathF.Max(m_truck.RigidBodyNear.Velocity.X, k_pace);
            int frames = Math.Clamp((int)(seconds * k_caution / World.FrameSeconds), 1, k_settling);
            yield return Skip(frames);
            frame += frames;
        }
    }

    private void Follow() => LookAt(m_truck.RigidBodyNear.Position - new Vector2(0, m_truck.m_spawnHeight));

    // The race camera's place.
    private void LookAt(Vector2 place)
    {
        Owner.Pose = Pose.Looking(new Vector3(place.X + 5.6f, place.Y + 6.4f, k_lane - 19), new Vector3(place.X + 5, place.Y + 4.3f, k_lane));
        Owner.Jump();
    }

    // These frames run at once, without being drawn.
    private IEnumerator Skip(int frames)
    {
        World.Own<Pace>().Ask(frames);
        for (int frame = 0; frame < frames; frame++) yield return null;
    }
}
