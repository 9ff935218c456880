using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// A race to listen to, through the game's own mixer: hills with music, coins, a stunt, a can of fuel and a sad end. It also tells
/// what the vehicle did meanwhile.
/// </summary>
internal sealed class Listening
{
    private const ulong k_hills = 3;

    // Decibels, as the settings of a new player have it.
    private const float k_volume = -3.1f;
    private const float k_start = 1.5f, k_end = 24, k_length = 30;

    private static readonly (float Second, Action<Listening> Happens)[] s_events =
    [
        .. Enumerable.Range(0, 7).Select(number => (3.4f + 0.17f * number, (Action<Listening>)(race => race.PlayCoin(number % 3)))),
        (7, _ => EventRouter.Global.RouteEvent(AudioEventCode.SuccessBigAir)),
        (11, race => race.m_drive.Truck.RefillFuel()),
        (15, race => race.PlayCoin(2)),
        (k_end, race => race.m_drive.Truck.ForceAntennaBreak(1)),
    ];

    private readonly Drive m_drive;
    private readonly AudioSource[] m_coins;

    private Listening(Drive drive, string tune)
    {
        m_drive = drive;
        var world = drive.World;
        world.Audio.TransitionTo(Game.InGameAudioSnapshot, seconds: 0);
        world.Audio.SetParameter(Audio.MusicVolume, k_volume);
        world.Audio.SetParameter(Audio.EffectsVolume, k_volume);
        world.Create("Sounds", sounds => sounds.Add<InGameAudio>());
        m_coins = [.. Enumerable.Range(1, 3).Select(size => world.Create("Coin").AddSound($"coin-{size}"))];
        var music = world.Create("Music").AddSound($"music-{tune}", AudioGroup.Music);
        music.Loops = true;
        music.Play();
    }

    public static void Record(string vehicle, string tune, string file)
    {
        var hills = new Hills(k_hills);
        using var drive = new Drive(vehicle, hills.Ground);
        using var visit = drive.World.Enter();
        drive.Truck.EnvironmentType = "Forest";
        drive.Place(5, hills.HeightAt(5));
        var race = new Listening(drive, tune);
        var pilot = new Pilot(drive.Truck, hills.HeightAt);
        using var recording = new Recording(drive.World, file);
        for (int frame = 0; frame < FrameOf(k_length); frame++)
        {
            foreach (var (second, happens) in s_events)
                if (FrameOf(second) == frame) happens(race);
            if (frame > FrameOf(k_start)) pilot.Steer();
            recording.AddFrame();
            if (frame % 10 == 0) race.Describe(frame * World.FrameSeconds);
        }
    }

    private static int FrameOf(float second) => (int)MathF.Round(second / World.FrameSeconds);

    private void PlayCoin(int size)
    {
        m_coins[size].Pitch = MathF.Pow(2, size / 12f);
        CoinStreak.Play(m_coins[size]);
    }

    private void Describe(float now)
    {
        var (truck, audio) = (m_drive.Truck, m_drive.Truck.Owner.FindBelow<TruckAudio>()!);
        Console.WriteLine($"{now,5:F1} s{m_drive.Speed,6:F1} m/s  slip{truck.AverageWheelSlip,5:F1}  {(truck.RightInput ? "gas" : "   ")} "
            + $"{(truck.AreWheelsGrounded ? "      " : "in air")}  engine{audio.m_engineLoop.Volume,5:F2} x{audio.m_engineLoop.Pitch,4:F2}  "
            + $"idle{audio.m_idleLoop.Volume,5:F2}  gravel{audio.m_gravelLoop.Volume,5:F2}  skid{audio.m_tyreSkidLoop.Volume,5:F2}");
    }
}
