using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>Every obstacle of a track in two pictures: at rest, and with a good driver on it. So are loose things, by the first of a section.</summary>
internal sealed class Parade : Component
{
    private const float k_lane = -Course.k_lane, k_runUp = 45;
    private const float k_before = 4, k_past = 5;               // a loose thing
    private const int k_patience = 900, k_settling = 60;        // frames

    // Where the vehicle is in the second picture, as a share of the section; others are seen from their middle.
    private static readonly Dictionary<LevelSection.LevelSectionType, float> s_moments = new()
    {
        [LevelSection.LevelSectionType.Catapult] = 0.8f, [LevelSection.LevelSectionType.DoorDrop] = 0.85f, [LevelSection.LevelSectionType.Drawbridge] = 0.9f,
        [LevelSection.LevelSectionType.SeeSaw] = 0.75f, [LevelSection.LevelSectionType.SeeSawSmash] = 0.75f, [LevelSection.LevelSectionType.Ravine] = 0.75f,
    };

    private string m_track = "", m_vehicle = "", m_folder = "";
    private string[] m_moods = [];
    private Level m_level = null!;
    private TruckController m_truck = null!;
    private Driver? m_driver;

    /// <param name="moods">None: as the track is.</param>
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
            (parade.m_track, parade.m_vehicle, parade.m_folder) = (track, vehicle, folder);
            parade.m_moods = moods;
        });
        window.Run();
    }

    protected override void OnStarted()
    {
        m_level = Level.Create(World, m_track) ?? throw new ArgumentException($"There is no track \"{m_track}\".");
        m_truck = World.Create(World.Templates.Find($"{m_vehicle}Truck")!).Require<TruckController>();
        (m_truck.Owner.Name, m_truck.EnvironmentType) = (TruckController.k_playerName, m_level.m_environmentType.ToString());
        m_truck.Apply(VehicleData.Find(World, m_vehicle)!.Handling);
        (m_level.m_truckController, m_level.m_raceTime) = (m_truck, 0);
        MintCoins(VehicleData.Find(World, m_vehicle)!.Coin);
        Run(Show());
    }

    private void MintCoins(CoinColours colours)
    {
        foreach (var coin in m_level.Owner.FindAllBelow<CoinObject>(withInactive: true))
        {
            (coin.BGColour, coin.RingColour, coin.FlameColour) = (colours.Background, colours.Ring, colours.Flame);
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
                string file = Path.Combine(m_folder, $"{mood ?? m_track}-{number:00}-{section.m_origin.Track}-{(isHill ? section.m_props[0].m_type : section.m_type)}");
                float start = section.m_startPos.X, moment = float.Lerp(start, section.m_endPos.X, s_moments.GetValueOrDefault(section.m_type, 0.5f));
                if (isHill) (start, moment) = (start + section.m_props[0].m_position.X - k_before, start + section.m_props[0].m_position.X + k_past);
                Place(start - k_runUp);
                yield return Skip(k_settling);
                LookAt(new Vector2(start + 4, section.m_startPos.Y));
                yield return Picture($"{file}-rest");
                m_driver = new Driver(m_level, m_truck, power);
                for (int frame = 0; frame < k_patience && m_truck.PlayerPosition < moment && !m_truck.IsDead;)
                {
                    int frames = Math.Clamp((int)((moment - m_truck.PlayerPosition) / MathF.Max(m_truck.RigidBodyNear.Velocity.X, 8) * 0.8f / World.FrameSeconds), 1, 60);
                    yield return Skip(frames);
                    frame += frames;
                }
                LookAt(m_truck.RigidBodyNear.Position - new Vector2(0, m_truck.m_spawnHeight));
                yield return Picture($"{file}-drive");
                m_driver = null;
            }
        }
        World.WantsToQuit = true;
    }

    private void Place(float x)
    {
        m_truck.ResetPosition(x, m_level.Line!.HeightAt(x) + m_truck.m_spawnHeight, isReplay: false);
        m_truck.RigidBodyNear.Motion = m_truck.RigidBodyFar.Motion = BodyMotion.Dynamic;
        (m_truck.RightInput, m_truck.LeftInput) = (false, false);
        m_level.Track.Reset();
    }

    // The race camera's place.
    private void LookAt(Vector2 place)
    {
        Owner.Pose = Pose.Looking(new Vector3(place.X + 5.6f, place.Y + 6.4f, k_lane - 19), new Vector3(place.X + 5, place.Y + 4.3f, k_lane));
        Owner.Jump();
    }

    private IEnumerator Picture(string file)
    {
        yield return Skip(1);
        World.Screen.SaveScreenshot($"{file}.png");
        yield return Skip(1);
    }

    // These frames run at once, without being drawn.
    private IEnumerator Skip(int frames)
    {
        World.Own<Pace>().Ask(frames);
        for (int frame = 0; frame < frames; frame++) yield return null;
    }
}
