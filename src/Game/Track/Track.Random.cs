/*
 * Builds a randomised level from a seed: it picks chunks of rising or falling difficulty, strings
 * copies of their sections together, adds a checkpoint as the finish, rolls bumps and start
 * values, and thins out the fuel. One SeededRandom is handed through all steps. It is drawn from
 * for the number of chunks, once for each chunk, then for the ground and the start.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

// Random tracks, made of chunks. The same seed must always give the same track, so the order of the random draws has to stay as it is.
public sealed partial class Track
{
    private const float k_noiseSeeds = 10000;

    internal List<LevelChunk> m_levelChunks = [];

    private void BuildRandomisedLevel()
    {
        if (World.Own<TrackRules>().OfSets.ElementAtOrDefault(m_random.Set) is not { } rules)
        {
            World.Log(LogKind.Error, "No set library found.");
            return;
        }
        // Each early return leaves the sections as Configure read them, and nothing has been drawn
        // yet.
        if (GetLevelChunkLibrary(rules.Without) is not { } library) return;
        if (!library.IsComplete)
        {
            World.Log(LogKind.Error, "Missing chunks. There must be at least one of each chunk type present (Start and Main).");
            return;
        }
        var random = new SeededRandom((ulong)m_random.Seed);
        m_environmentType = rules.Environment;
        ChooseChunks(library, random);
        // Sections are copied because one chunk can be chosen more than once, while positions and
        // fuel are set for each place on the track.
        m_levelSections =
        [
            .. m_levelChunks.SelectMany(chunk => chunk.Sections).Select(section => section.Copy()),
            new LevelSection(LevelSection.LevelSectionType.Checkpoint),
        ];
        // SpaceOutFuel measures from these positions, so they have to be set before it runs.
        UpdateLevelSectionPositions(0);
        RollGroundAndStart(random, m_levelChunks[0].Data.Start);
        SpaceOutFuel();
    }

    private LevelChunkLibrary? GetLevelChunkLibrary(Obstacle[] without)
    {
        if (World.Resources.Has<ChunkListData>(PathOf("chunks"))) return new LevelChunkLibrary(LevelChunkLibrary.ReadChunks(World), without);
        World.Log(LogKind.Error, "No level chunk library found.");
        return null;
    }

    private void ChooseChunks(LevelChunkLibrary library, SeededRandom random)
    {
        // At least one chunk is asked for, as the first one supplies the start. A maximum below
        // the minimum is raised to it: with both at 0, the call is Between(1, 2).
        int fewest = Math.Max(m_random.MinChunks, 1), count = random.Between(fewest, Math.Max(m_random.MaxChunks, fewest) + 1);
        var difficulties = new Curve(m_random.Difficulty);
        m_levelChunks.Clear();
        for (int i = 0; i < count; i++)
        {
            // The curve is read from 0 at the first chunk to 1 at the last. A single chunk reads
            // it at 0, which avoids dividing by zero. A value of 2.1 is rounded up to 3.
            int difficulty = Math.Clamp((int)MathF.Ceiling(difficulties.At(count == 1 ? 0 : i / (count - 1f))), 1, 8);
            // From the third chunk on, the one before is excluded. The second has only the start
            // chunk before it.
            m_levelChunks.Add(library.GetLevelChunkFromLibrary(random.Share(), difficulty, isStart: i == 0, exclude: i >= 2 ? m_levelChunks[i - 1] : null));
        }
    }

    private void RollGroundAndStart(SeededRandom random, StartData start)
    {
        m_noiseFrequency = Between(m_random.NoiseFrequency, random);
        m_noiseAmplitude = Between(m_random.NoiseAmplitude, random);
        m_noiseSeed = random.Share() * k_noiseSeeds;
        m_startAngle = Between(start.AngleRange, random);
        m_useLauncher = start.Launcher;
        m_launcherForce = Between(start.ForceRange, random);
    }

    private static float Between(Vector2 range, SeededRandom random) => random.Between(range.X, range.Y);

    /// <summary>Removes cans of fuel, as the chunks together have more than a whole track should.</summary>
    private void SpaceOutFuel()
    {
        var place = Vector3.Zero;
        float way = 0, wayAtLastCan = 0;
        foreach (var section in m_levelSections)
        {
            // The test also moves place along, so it relies on visiting the cans in order. With a
            // spacing of 100 and cans at 60, 110, 180 and 230, those at 110 and 230 stay. The way
            // to a removed can still counts.
            section.m_fuel.RemoveAll(can =>
            {
                way += Walk(section.m_startPos + can.m_position, ref place);
                if (way - wayAtLastCan <= m_random.FuelSpacing) return true;
                wayAtLastCan = way;
                return false;
            });
            // Walks on to the section's end, so that the distance since the last can carries over
            // into the next section.
            way += Walk(section.m_endPos, ref place);
        }
    }

    private static float Walk(Vector3 target, ref Vector3 place)
    {
        float way = Vector3.Distance(target, place);
        place = target;
        return way;
    }
}
