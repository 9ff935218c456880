using System.Globalization;
using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// A long evening as a player hears it: races, results, and all that lies between them. Beside the sound lies a table of the music that is heard, for
/// studio/sounds/evening.py.
/// </summary>
internal static class LongPlay
{
    private const float k_volume = -3.1f;                               // decibels, as the settings of a new player have it
    private const float k_glance = 1.5f, k_read = 7, k_rest = 45;       // seconds for which the player looks at a screen
    private const float k_rests = 0.06f, k_whims = 0.35f;               // how often the player leaves the game alone for a while, or goes another way
    private const float k_heard = 0.02f;
    private const int k_races = 1000;                                   // more than anybody drives in an evening

    public static void Record(int minutes, int seed)
    {
        string path = Path.Combine(Directory.CreateDirectory("artifacts").FullName, $"long-{seed}");
        var calendar = new Traveller.Calendar();
        using var world = FirstRaces.Open(seed, quality: 0, calendar, new PromptService(calendar));
        using var visit = world.Enter();
        world.Audio.SetParameter(Audio.MusicVolume, k_volume);
        world.Audio.SetParameter(Audio.EffectsVolume, k_volume);
        var random = new SeededRandom((ulong)seed);
        var player = Traveller.Invite(world, calendar, Skill.Find([])!, seed, k_races, new Whims(seed, k_whims),
            () => random.Share() < k_rests ? k_rest : random.Between(k_glance, k_read));
        var tunes = Directory.GetFiles("content/sounds", "music-*").Select(file => Path.GetFileNameWithoutExtension(file))
            .ToDictionary(tune => world.Resources.Find<AudioClip>($"sounds/{tune}")!);
        using var table = new StreamWriter($"{path}.csv");
        table.WriteLine("second,screen,tunes");
        using (var recording = new Recording(world, path, hasTapes: false))
            for (float now = 0; now < 60 * minutes && !player.IsDone; now += World.FrameSeconds)
            {
                recording.AddFrame();
                calendar.Now += TimeSpan.FromSeconds(World.FrameSeconds);
                var heard = world.FindAll<AudioSource>().Cast<AudioSource>()
                    .Where(source => source.IsPlaying && source.Volume * source.Gain > k_heard && tunes.ContainsKey(source.Clip!))
                    .Select(source => string.Create(CultureInfo.InvariantCulture, $"{tunes[source.Clip!]}@{source.Position:F2}"));
                table.WriteLine(string.Create(CultureInfo.InvariantCulture,
                    $"{now:F2},{Game.ScreenManager.FocusedScreen?.Owner.Name},{string.Join(' ', heard)}"));
            }
        File.WriteAllLines($"{path}.txt", player.Journey.Diary);
        if (player.Journey.StuckAt != "") Console.WriteLine($"The player was stuck: {player.Journey.StuckAt}");
    }
}
