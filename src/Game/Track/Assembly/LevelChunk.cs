using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

/// <summary>A short track of which others are made.</summary>
public sealed record LevelChunk(string Name, LevelData Data)
{
    [JsonConverter(typeof(NameText<Difficulty>))]
    public enum Difficulty { A, B, C, D, E, F, G, H }

    public bool IsStartChunk => Data.Chunk is { IsStart: true };

    /// <summary>From 1 for A.</summary>
    public int DifficultyNumber => (int)(Data.Chunk?.Difficulty ?? Difficulty.A) + 1;

    /// <summary>Read once. Each track that is made of them takes copies.</summary>
    public List<LevelSection> Sections => field ??= Data.ReadSections(Name);
}
