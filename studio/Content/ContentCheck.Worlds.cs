using Engine;

namespace BobbleRally.Studio;

public sealed partial class ContentCheck
{
    private void CheckWorlds()
    {
        var resources = World.Current.Resources;
        foreach (string name in EnvironmentData.AllNames(World.Current))
        {
            if (EnvironmentData.Find(World.Current, name) is not { } data) continue;
            string file = $"worlds/{name}.json";
            foreach (string model in ModelsOf(data).Distinct())
                Demand(resources.Has<Mesh>($"models/{model}"), $"{file}: there is no model {model}.");
            Demand(data.Music == null || resources.Has<AudioClip>($"sounds/music-{data.Music}"), $"{file}: there is no sounds/music-{data.Music}.");
        }
        foreach (var set in Game.SetLibrary.Sets)
            Demand(EnvironmentData.Find(World.Current, set.Data.Environment.Name) != null, $"sets.json, {set.Name}: there is no world {set.Data.Environment}.");
    }

    private static IEnumerable<string> ModelsOf(EnvironmentData data) => ((IEnumerable<string?>)
    [
        data.Ground.Clod, data.Track == null ? null : $"ground_{data.Track}",
        .. data.Growth.SelectMany(growth => new[] { growth.Model, growth.ShadowModel }),
        .. data.Rows.SelectMany(row => row.Members).Select(member => member.Model),
        .. data.Mountains.SelectMany(range => range.Models),
        .. data.Landmarks.Concat(data.Sights).SelectMany(sight => new[] { sight.Model, sight.Sails }),
        .. data.Buried.Select(find => find.Model),
    ]).OfType<string>();
}
