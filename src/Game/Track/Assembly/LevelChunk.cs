using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

/// <summary>A short piece of track, from which random tracks are put together.</summary>
public sealed record LevelChunk(string Name, LevelData Data)
{
    [JsonConverter(typeof(NameText<Difficulty>))]
    public enum Difficulty { A, B, C, D, E, F, G, H }

    public bool IsStartChunk => Data.Chunk is { IsStart: true };

    /// <summary>1 for A, 2 for B, and so on.</summary>
    public int DifficultyNumber => (int)(Data.Chunk?.Difficulty ?? Difficulty.A) + 1;

    /// <summary>Read only once; each track uses copies of them.</summary>
    public List<LevelSection> Sections => field ??= Data.ReadSections(Name);
}
