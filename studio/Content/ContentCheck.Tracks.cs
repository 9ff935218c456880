/*
 * Builds the track of every stage, every named track and a few random ones without drawing them,
 * and collects what LevelCheck finds wrong. A stage's track is also held against the stage's own
 * data, such as its distance, and handed to the checks of signs, sights, ghosts and rivals. Each
 * level is created, examined and destroyed before the next one, and nothing may use it after that.
 * Tracks come up more than once, so Complain adds only complaints that m_complaints doesn't have
 * yet.
 */
using System.Text.Json;
using Engine;

namespace BobbleRally.Studio;

public sealed partial class ContentCheck
{
    private const int k_randomTracks = 5;

    /// <summary>
    /// The idea of each stage's track at the time when its description was written, by the stage's
    /// name. CheckDescription compares it with the idea of today.
    /// </summary>
    private readonly Dictionary<string, string> m_described = JsonDocument.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "described.json")),
        new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip }).Deserialize<Dictionary<string, string>>()!;

    private void CheckTracks()
    {
        foreach (var stage in Game.SetLibrary.Stages) CheckTrack(stage.Data);
        foreach (string name in Track.AllNames(World.Current)) CheckTrack(name);
        LevelChunkLibrary.ReadChunks(World.Current);        // says which are missing
        for (int seed = 0; seed < k_randomTracks; seed++)
        {
            string name = $"random{seed}";
            // The track must be among the resources before CheckTrack runs, because Level.Create
            // gets nothing but its name.
            World.Current.Resources.Add(Track.PathOf(name),
                new LevelData("") { LevelType = LevelType.Randomised, Random = new RandomData { Seed = seed, MaxChunks = 8 } });
            CheckTrack(name);
        }
    }

    private void CheckTrack(string name)
    {
        if (Level.Create(World.Current, name, render: false) is not { } level) return;
        Complain(level);
        level.Owner.Destroy();
    }

    // A track may be part of several others.
    private void Complain(Level level) => m_complaints.AddRange(LevelCheck.Run(level.Track).Except(m_complaints));

    private void CheckTrack(StageData stage)
    {
        string file = $"stages/{stage.Name}.json";
        // A stage without a level name has a track of its own name.
        if (Level.Create(World.Current, stage.LevelName == "" ? stage.Name : stage.LevelName, render: false) is not { } level) return;
        Complain(level);
        // The fraction is cut off, not rounded: a finish at 1234.9 needs a distance of 1234.
        int length = (int)level.GetLevelDistance();
        Demand(stage.Distance == length, $"{file}: the finish is at {length}, so that is its \"distance\", not {stage.Distance}.");
        // The pattern fails for a track without any sections, too.
        Demand(level.m_levelSections is [.., { m_type: LevelSection.LevelSectionType.Checkpoint }], $"{file}: its track must end with a Checkpoint.");
        Demand(stage.EndCheckpoint == 1 || level.Track.m_levelType != LevelType.Standard,
            $"{file}: of a track's checkpoints only the last one stays, so \"endCheckpoint\" is 1.");
        CheckDescription(stage, level.Track);
        CheckFlights(stage, level.Track);
        CheckSights(stage, level);
        CheckRedSigns(stage, level);
        CheckGhosts(stage, level);
        CheckRivals(stage, level);
        CheckHousePlayers(stage, level);
        level.Owner.Destroy();
    }

    private void CheckDescription(StageData stage, Track track)
    {
        string idea = World.Current.Resources.Find<LevelData>(Track.PathOf(track.Name))!.Idea;
        // A stage that described.json doesn't have gives null here, so a new stage with an idea
        // fails until it is written there.
        Demand(m_described.GetValueOrDefault(stage.Name) == idea,
            $"tracks/{track.Name}.json: its idea has changed since STAGE_{stage.Name.ToUpperInvariant()}_DESC was written. Read that text again in "
            + "content/texts, and then write the new idea into studio/Content/described.json.");
    }

    /// <summary>The game leaves out coins that were laid on another track.</summary>
    private void CheckFlights(StageData stage, Track track)
    {
        string file = FlightData.PathOf(track.Name);
        // Having no flights is fine. A file that is there but can't be read fails like one that
        // doesn't fit.
        Demand(!World.Current.Resources.Has<FlightData>(file) || World.Current.Resources.Find<FlightData>(file)?.Fits(track) == true,
            $"{file}.json was laid on another track: lay it with \"studio/Drives -- flights {stage.Name}\".");
    }
}
