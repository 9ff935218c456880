/*
 * Checks that worlds, moods, sets, maps and effects only name models, tunes, palette colours and
 * other records that exist, and that some of their values stay within bounds. CheckWorlds goes
 * through worlds, moods and sets itself and then calls CheckMaps and CheckEffects. The ModelsOf
 * methods gather the model names of a record into one sequence, so that a single loop can look for
 * them among the resources. For moods, CheckLayers also compares colours, after WithoutDunes has
 * cut away the part of the land that may differ more.
 */
using System.Numerics;
using System.Text.Json;
using Engine;

namespace BobbleRally.Studio;

public sealed partial class ContentCheck
{
    private const int k_mostParticles = 200;        // more would make a slow machine stutter

    // Where plants end on a canyon's land, as a share of its height, and how much a layer's colours may differ, compared with sand and the foot of
    // the rock below the road.
    private const float k_plants = 0.06f, k_plain = 0.75f;

    private void CheckWorlds()
    {
        var resources = World.Current.Resources;
        foreach (string name in EnvironmentData.AllNames(World.Current))
        {
            if (EnvironmentData.Find(World.Current, name) is not { } data) continue;
            string file = $"worlds/{name}.json";
            // Distinct makes a model that is used in many places give one complaint for the world,
            // not one for each use.
            foreach (string model in ModelsOf(data).Distinct())
                Demand(resources.Has<Mesh>($"models/{model}"), $"{file}: there is no model {model}.");
            foreach (string tune in data.Music) CheckMusic(file, tune);
        }
        foreach (string name in MoodData.AllNames(World.Current))
        {
            if (MoodData.Find(World.Current, name) is not { } mood) continue;
            foreach (string? model in mood.Falling.Select(falling => falling.Model).Distinct())
                Demand(model == null || resources.Has<Mesh>($"models/{model}"), $"moods/{name}.json: there is no model {model}.");
            // Downfall and weather depend on each other in one direction only: a mood may have a
            // weather without a Downfall.
            Demand(mood.Downfall == null || mood.Weather != Weather.Dry, $"moods/{name}.json: what comes down needs a weather.");
            var columns = Palette.Of(World.Current).Columns;
            // A mood without colours gets an empty set of them, so the checks below need no case
            // for null.
            var colours = mood.Colours ?? new PaletteColours();
            foreach (string color in colours.Plain.Keys.Concat(colours.Ramps.Keys))
                Demand(columns.ContainsKey(color), $"moods/{name}.json: the palette has no {color}.");
            CheckLayers(name, WithoutDunes(colours));
        }
        foreach (var set in Game.SetLibrary.Sets)
        {
            Demand(EnvironmentData.Find(World.Current, set.Data.Environment.Name) != null, $"sets.json, {set.Name}: there is no world {set.Data.Environment}.");
            foreach (string tune in set.Data.Music ?? []) CheckMusic($"sets.json, {set.Name}", tune);
        }
        CheckMaps();
        CheckEffects();
    }

    /// <summary>Stripes across the canyon's land or mountains would make both look like the wall under the road.</summary>
    private void CheckLayers(string mood, PaletteColours colours)
    {
        // The difference between these two is the measure for the layers. A mood that doesn't set
        // both of them isn't judged.
        if (!colours.Plain.TryGetValue("sand", out var sand) || !colours.Plain.TryGetValue("rock2", out var foot)) return;
        foreach (string layer in (string[])["landCanyon", "mesaCanyon"])
        {
            if (!colours.Ramps.TryGetValue(layer, out var ramp)) continue;
            // Stops at or below k_plants are left out, so the plants' colours may differ from the
            // rest. At least one stop must lie above, as Max throws for an empty array.
            var bands = Array.ConvertAll(Array.FindAll(ramp, static stop => stop.At > k_plants), static stop => stop.Color);
            // Every band is compared with every other, not just with its neighbour, and the
            // largest difference counts. If sand and rock2 are 0.4 apart, it must stay below 0.3.
            Demand(bands.Max(one => bands.Max(other => Difference(one, other))) < k_plain * Difference(sand, foot),
                $"moods/{mood}.json: {layer} has stripes almost as different as sand and rock2, so players can't see what is near.");
        }
    }

    /// <summary>The upper half of the land's colours belongs to the dunes, each of which has a side in the shade.</summary>
    private static PaletteColours WithoutDunes(PaletteColours colours)
    {
        const float Land = 0.5f;
        // This makes a copy, so the mood's own colours keep their dunes. Only landCanyon is cut,
        // and its stop at exactly 0.5 stays.
        return colours with
        {
            Ramps = colours.Ramps.ToDictionary(
                static ramp => ramp.Key, static ramp => ramp.Key == "landCanyon" ? Array.FindAll(ramp.Value, static stop => stop.At <= Land) : ramp.Value),
        };
    }

    private static float Difference(Color one, Color other) => Vector3.Distance(new(one.R, one.G, one.B), new(other.R, other.G, other.B));

    private void CheckEffects()
    {
        // The effects are found by the type of their property, so a new property that holds an
        // array of particles is checked without a change here. Properties that are null or of
        // another type are passed over.
        foreach (var effect in typeof(EffectData).GetProperties())
        {
            if (effect.GetValue(EffectData.Of(World.Current)) is not ParticleData[] particles) continue;
            // The name is written as it stands in the JSON file, with a small first letter.
            string place = $"effects.json, {JsonNamingPolicy.CamelCase.ConvertName(effect.Name)}";
            Demand(particles.Length > 0, $"{place}: it has no particles.");
            foreach (var one in particles)
            {
                Demand(one.Model == null || World.Current.Resources.Has<Mesh>($"models/{one.Model}"), $"{place}: there is no model {one.Model}.");
                Demand(one is { Lifetime: > 0, Size: > 0 }, $"{place}: nobody sees particles without a lifetime and a size above 0.");
                // A particle lives for Lifetime, so Rate * Lifetime of them are there at once,
                // besides the burst. A burst of 50 with a rate of 50 and a lifetime of 3 makes 200
                // and passes, and a burst of 60 makes 210 and fails.
                Demand(one is { Rate: >= 0, Burst: >= 0 } && one.Burst + one.Rate * one.Lifetime <= k_mostParticles,
                    $"{place}: there can be 0 to {k_mostParticles} particles at once.");
            }
        }
    }

    private void CheckMaps()
    {
        var resources = World.Current.Resources;
        var columns = Palette.Of(World.Current).Columns;
        // An empty name means that the set has no map, which is allowed.
        foreach (var set in Game.SetLibrary.Sets.Select(set => set.Data).Where(set => set.Map != ""))
            Demand(resources.Has<MapLandData>($"maps/{set.Map}"), $"sets.json, {set.Name}: there is no map {set.Map}.");
        foreach (string path in resources.RecordsIn("maps"))
        {
            if (resources.Find<MapLandData>(path) is not { } map) continue;
            foreach (string color in (string[])[map.Ground, map.Edge]) Demand(columns.ContainsKey(color), $"{path}.json: the palette has no {color}.");
            foreach (string model in ModelsOf(map).Distinct()) Demand(resources.Has<Mesh>($"models/{model}"), $"{path}.json: there is no model {model}.");
        }
    }

    /// <summary>
    /// Lamps, horizon and sails may be missing. They come in as nulls, and OfType drops them at the
    /// end.
    /// </summary>
    private static IEnumerable<string> ModelsOf(MapLandData map) => ((IEnumerable<string?>)
    [
        map.Lamps?.Model, .. map.Horizon?.Models ?? [], .. map.Growing.Select(growth => growth.Model),
        .. map.Sights.SelectMany(sight => new[] { sight.Model, sight.Sails }),
    ]).OfType<string>();

    /// <summary>
    /// The data names a tune without its folder and prefix, which are added here.
    /// </summary>
    private void CheckMusic(string place, string music) =>
        Demand(World.Current.Resources.Has<AudioClip>($"sounds/music-{music}"), $"{place}: there is no sounds/music-{music}.");

    /// <summary>
    /// Nulls stay in this sequence. The method for worlds, which calls this one, drops them with
    /// its own.
    /// </summary>
    private static IEnumerable<string?> ModelsOf(LandmarkData[] sights) => sights.SelectMany(sight => new[] { sight.Model, sight.Sails }.Concat(sight.Others));

    /// <summary>
    /// Every field of a world that names a model has to be listed here, or a wrong name in it goes
    /// unnoticed. The ground is the exception in form: the data holds only the end of its model's
    /// name, and "ground_" is put before it.
    /// </summary>
    private static IEnumerable<string> ModelsOf(EnvironmentData data) => ((IEnumerable<string?>)
    [
        data.Ground.Clod, data.Track == null ? null : $"ground_{data.Track}",
        .. data.Growth.SelectMany(growth => new[] { growth.Model, growth.ShadowModel, growth.PlainModel }),
        .. data.Rows.SelectMany(row => row.Members).Select(member => member.Model),
        .. data.Skyline.SelectMany(groups => groups.Models), .. data.Clouds.Models,
        .. ModelsOf([.. data.Landmarks, .. data.Sights, .. data.Wayside, .. data.Places.Values]),
        data.Railway?.Piece, .. data.Railway?.Train.Cars ?? [], data.Ferry, data.Lilies,
        data.Flock?.Bird, data.Flock?.Wings, .. data.Travellers.SelectMany(traveller => traveller.Cars),
        .. data.Trackside.SelectMany(group => group.Models), .. data.Trackside.Select(group => group.Rope),
        .. data.Fields.SelectMany(fields => fields.Models),
        .. data.Onlookers.SelectMany(onlooker => new[] { onlooker.Model, onlooker.Head }),
        .. data.Buried.Select(find => find.Model),
    ]).OfType<string>();
}
