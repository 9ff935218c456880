/*
 * Damages saved replays and leaderboards in many ways and loads them again. Each test first makes
 * a valid file from a running game, then goes through what Damage returns. A load may succeed, as
 * a changed byte can still give a sensible file, but then the values must be usable; if it fails,
 * the object must look as if nothing was read.
 */
using Engine;

namespace BobbleRally.Tests;

/// <summary>A damaged file is ignored: it either can be read completely and makes sense, or it changes nothing.</summary>
public sealed class DamagedFileTests
{
    /// <summary>
    /// Written over four bytes, these are bad as a count or length and, for the last two, as a
    /// float.
    /// </summary>
    private static readonly int[] s_absurd = [-1, int.MaxValue, int.MinValue, BitConverter.SingleToInt32Bits(float.NaN),
        BitConverter.SingleToInt32Bits(float.PositiveInfinity)];

    [Fact]
    public void A_replay_is_whole_or_none()
    {
        using var game = HeadlessGame.Open();
        byte[] whole = new ReplayDescription(300, 31.5f, "PB", ReplayManager.ReplayType.Best, 1, Record(game)).ToBytes();
        // The undamaged bytes must load; otherwise the loop below would pass by refusing
        // everything.
        Assert.True(new ReplayDescription().Deserialise(new MemoryStream(whole)));
        foreach (byte[] damaged in Damage(whole))
        {
            // Starts with values that differ from the recorded ones, so that a half-read file
            // would show.
            var replay = new ReplayDescription(1, 2, "before", ReplayManager.ReplayType.Social, 0, []);
            if (!replay.Deserialise(new MemoryStream(damaged)))
                Assert.Equal((1, 2, "before", 0), (replay.DistanceCovered, replay.TimeTaken, replay.DisplayName, replay.GhostData.Length));
            else Assert.True(float.IsFinite(replay.TimeTaken) && RaceRecorder.ExtractData(replay.GhostData) != null);
        }
    }

    [Fact]
    public void A_leaderboard_is_whole_or_none()
    {
        using var folder = new TestFolder();
        using var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Path });
        var board = Game.SetLibrary.Stages[0].GetLeaderboard();
        board.Save();
        string file = folder.FileOf("Leaderboards/Forest1");
        byte[] whole = File.ReadAllBytes(file);
        // A valid board followed by a mebibyte of zeros must be refused, although its beginning is
        // in order.
        File.WriteAllBytes(file, [.. whole, .. new byte[1 << 20]]);
        Assert.False(new Leaderboard("Forest1").Load(), "Reading any length, the game would never start.");
        foreach (byte[] damaged in Damage(whole))
        {
            File.WriteAllBytes(file, damaged);
            var read = new Leaderboard("Forest1");
            // Without entries the player's index is -1. In a board that was accepted, it must be
            // -1 or point at an existing entry.
            if (!read.Load()) Assert.Equal((0, -1), (read.NumEntries, read.PlayerIndex));
            else Assert.InRange(read.PlayerIndex, -1, read.NumEntries - 1);
            // Deleting a file that doesn't exist does nothing, so accepted boards need no case of
            // their own.
            File.Delete(file + ".damaged");
        }
    }

    private static byte[] Record(HeadlessGame game)
    {
        var recorder = game.World.Create("Recorder", thing => thing.Add<RaceRecorder>().Target = Game.Player.Truck).Require<RaceRecorder>();
        game.Run(1);
        return recorder.Data;
    }

    /// <summary>Returns damaged versions of the file: cut off at any place, with an absurd number at any place, and with random bytes.</summary>
    private static IEnumerable<byte[]> Damage(byte[] whole)
    {
        // The fixed seed gives the same damage in each run, so a failure can be repeated.
        var chance = new Random(7);
        for (int i = 0; i < whole.Length; i++) yield return whole[..i];
        // Stops where four bytes still fit: in 36 bytes, the last place is 32. It goes byte by
        // byte, as texts of varying length shift the numbers behind them.
        for (int i = 0; i < whole.Length - 3; i++)
            foreach (int number in s_absurd)
            {
                byte[] damaged = [.. whole];
                BitConverter.TryWriteBytes(damaged.AsSpan(i), number);
                yield return damaged;
            }
        for (int i = 0; i < 200; i++)
        {
            byte[] damaged = [.. whole];
            // Overwrites everything from a random place to the end, which is at least one byte.
            chance.NextBytes(damaged.AsSpan(chance.Next(whole.Length)));
            yield return damaged;
        }
    }
}
