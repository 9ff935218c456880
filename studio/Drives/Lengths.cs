using System.Globalization;
using System.Text.RegularExpressions;
using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// Where the finish of a stage's track is, written into the stage's file; its three rewards are moved along. A track of another length is a
/// new version: recordings that players have of the old one would drive through hills.
/// </summary>
internal static partial class Lengths
{
    private const int k_round = 10;

    // Drivers who finish pass them all anyway. The others should have one that is new to them within reach.
    private static readonly float[] s_rewards = [0.2f, 0.45f, 0.75f];

    public static void Write(string stage, string folder)
    {
        int length;
        using (var world = new World(Drive.Setup))
        {
            using var visit = world.Enter();
            GameScenes.AddTo(world);
            world.Scenes.Load(GameScenes.Main);
            world.Frame();
            length = (int)Level.Create(world, stage, render: false)!.GetLevelDistance();
        }
        string file = Path.Combine(folder, $"{stage}.json");
        string text = File.ReadAllText(file);
        if (NumberOf(Distance().Match(text)) != length) text = Version().Replace(text, version => $"{NumberOf(version) + 1}");
        Queue<int> distances = new([length, .. s_rewards.Select(share => Round(length * share))]);
        File.WriteAllText(file, Distance().Replace(text, _ => distances.Dequeue().ToString(CultureInfo.InvariantCulture)));
        Console.WriteLine($"{stage}: {length}");
    }

    private static int NumberOf(Match match) => int.Parse(match.Value, CultureInfo.InvariantCulture);

    private static int Round(float distance) => (int)MathF.Round(distance / k_round) * k_round;

    [GeneratedRegex("(?<=\"distance\": )[0-9]+")]
    private static partial Regex Distance();

    [GeneratedRegex("(?<=\"version\": )[0-9]+")]
    private static partial Regex Version();
}
