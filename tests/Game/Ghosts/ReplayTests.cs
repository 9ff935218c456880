/*
 * Covers the way of a replay through ReplayManager: which ghost is chosen as the next opponent,
 * how replays are stored and read again, and what arrives from the service. Tests of storing open
 * a game on a folder, close it, and open a second one on the same folder, so that only the files
 * connect them. OpenWithVersion sets the version of the track in each game, which decides whether
 * a ghost still fits. Tests with a FakeService run some frames before asking and again before
 * looking at the result.
 */
using System.Text.Json.Nodes;
using Engine;
using ReplayType = BobbleRally.ReplayManager.ReplayType;

namespace BobbleRally.Tests;

public sealed class ReplayTests
{
    // The player's best, and the number of the ghost that is chosen. Ghost 3 is the player's own best.
    [Theory]
    [InlineData(0, 99999, 0)]
    [InlineData(110, 20, 1)]            // an equal ghost isn't better
    [InlineData(1000, 65, 2)]           // exactly 15 seconds faster
    [InlineData(1000, 65.1f, 3)]        // ghost 2 is too fast, so it is the player's own best
    [InlineData(1000, 50, 3)]
    public void The_next_ghost_is_the_weakest_that_still_beats_the_player(int distance, float time, int expected)
    {
        using var game = HeadlessGame.Open();
        var replays = Game.ReplayManager.GetTrackReplaysForTrack("Somewhere");
        // By strength: 110, then 700, then 1000 in 50 seconds. With 110 in 20 the first is only
        // equalled, so 700 is next; with 1000 in 65 just the third is left, and at 65.1 it is 15.1
        // seconds ahead and drops out.
        ReplayDescription[] ghosts = [Ghost(110, 20, ReplayType.Social), Ghost(700, 60), Ghost(1000, 50), Ghost(distance, time, ReplayType.Best)];
        replays.SetReplayDescription(ReplayType.Social, ghosts[0]);
        replays.SetReplayDescription(ReplayType.Brask, ghosts[1], 0);
        replays.SetReplayDescription(ReplayType.Brask, ghosts[2], 2);
        replays.SetReplayDescription(ReplayType.Best, ghosts[3]);
        // Compares the objects themselves, as in the last case ghosts 2 and 3 have the same
        // distance and time.
        Assert.Same(ghosts[expected], Next(distance, time, ReplayType.Social));
        // For a daily challenge it is the strongest ghost, however good the player is.
        Assert.Same(ghosts[2], Next(distance, time, ReplayType.DailyChallenge));
        Assert.Null(Next(distance, time, ReplayType.Replay));
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(1 << 20)]
    public void A_best_that_is_cut_off_or_far_too_long_makes_way_for_the_one_before_it(int longer)
    {
        using var folder = new TestFolder();
        using (var game = OpenWithVersion(0, folder))
        {
            var stage = Game.SetLibrary.Stages[0];
            var ghost = RaceRecorder.CreateBlankRace("Micro");
            // This record of 300 is the one expected back. The 400 replaces it as the best, and
            // the 50 is no record, so it must not push the 300 out.
            Game.ReplayManager.UpdateLocalReplay(stage, isNewRecord: true, 300, 31.5f, ghost);
            Game.ReplayManager.UpdateLocalReplay(stage, isNewRecord: true, 400, 40, ghost);
            Game.ReplayManager.UpdateLocalReplay(stage, isNewRecord: false, 50, 9, ghost);
        }
        string file = folder.FileOf("ReplayManager/Forest1/Best");
        // Cuts off the last byte, or appends a mebibyte. The file is closed right after, before
        // the next game reads it.
        using (var damaged = File.OpenWrite(file)) damaged.SetLength(damaged.Length + longer);
        using var next = OpenWithVersion(0, folder);
        var best = Game.ReplayManager.GetBestLocalReplay("Forest1")!;
        Assert.Equal((300, 31.5f, "PB"), (best.DistanceCovered, best.TimeTaken, best.DisplayName));
        // The unreadable file is kept under another name instead of being lost.
        Assert.True(File.Exists($"{file}.damaged"));
    }

    // The service doesn't say for which version of the track the ghost was recorded.
    [Theory]
    [InlineData(3, true)]
    [InlineData(4, false)]
    public void A_fetched_ghost_is_there_again_until_its_track_changes(int versionAtNextStart, bool isThere)
    {
        using var folder = new TestFolder();
        using (var game = OpenWithVersion(3, folder))
        {
            byte[] ghost = RaceRecorder.CreateBlankRace("Micro");
            // This byte holds the version of the track within the ghost's own data. The
            // description learns it from there, as the reply doesn't contain it.
            ghost[16] = 3;
            var description = new ReplayDescription();
            description.ParseFromResponse(
                new ResponseHelper(new Dictionary<string, object?> { ["distanceCovered"] = 120.0, ["timeTaken"] = 12.5, ["ghostData"] = "" }),
                ReplayType.Social);
            description.SetGhostData(ghost);
            // Also writes the replay to the folder, from where the next game takes it.
            Game.ReplayManager.SetTrackReplay("Forest1", description, Truck.PlayerType.Opponent);
        }
        using var next = OpenWithVersion(versionAtNextStart, folder);
        // Stored for version 3, the ghost is dropped once the track has version 4, whose ground
        // may differ from what it drove on.
        Assert.Equal(isThere, Game.ReplayManager.GetTrackReplaysForTrack("Forest1").GetReplayDescription(ReplayType.Social) != null);
    }

    /// <summary>A friend may have an older version of the game.</summary>
    [Theory]
    [InlineData(3, true)]
    [InlineData(4, false)]
    public void A_friends_ghost_comes_along_only_on_the_track_that_it_knows(int version, bool comesAlong)
    {
        using var folder = new TestFolder();
        var service = new FakeService();
        using var game = OpenWithVersion(version, folder, service.Join);
        // Lets the game finish joining the service before the answer is prepared and asked for.
        game.Run(0.2);
        byte[] ghost = RaceRecorder.CreateBlankRace("Micro");
        // The ghost is always from version 3, while the game's track has version 3 or 4. Only
        // equal versions let it in.
        ghost[16] = 3;
        service.Answers["GetReplay"] =
            new() { ["replay"] = new JsonObject { ["distanceCovered"] = 120, ["timeTaken"] = 12.5, ["ghostData"] = Convert.ToBase64String(ghost) } };
        Game.ReplayManager.UpdateExternalReplay("9", "Forest1", ReplayType.Social, null);
        // The request is answered over the following frames, so looking at once would find
        // nothing.
        game.Run(0.2);
        Assert.Equal(comesAlong, Game.ReplayManager.GetTrackReplaysForTrack("Forest1").GetReplayDescription(ReplayType.Social) != null);
    }

    /// <summary>The service, and files of older versions, only know the name that it has made up for the player.</summary>
    [Fact]
    public void The_players_own_best_comes_back_from_the_service_as_that()
    {
        using var folder = new TestFolder();
        var service = new FakeService();
        using (var game = OpenWithVersion(0, folder, service.Join))
        {
            game.Run(0.2);
            string ghost = Convert.ToBase64String(RaceRecorder.CreateBlankRace("Micro"));
            service.Answers["GetReplay"] = new()
            {
                ["replay"] = new JsonObject { ["distanceCovered"] = 120, ["timeTaken"] = 12.5, ["displayName"] = "Zuvo3869854", ["ghostData"] = ghost },
            };
            Game.ReplayManager.UpdateExternalReplay("7", "Forest1", ReplayType.Best, null);
            game.Run(0.2);
            var best = Game.ReplayManager.GetBestLocalReplay("Forest1")!;
            // The player's own best is labelled as such, whatever name the reply had.
            Assert.Equal(("Your best", ReplayType.Best), (UIGhostLabel.NameOf(best), best.ReplayType));
            (best.DisplayName, best.ReplayType) = ("Zuvo3869854", ReplayType.Social);
            // Writes the file as an older version would have left it: with the service's name and
            // the wrong type. The next game has to tell from the file's place that it is the
            // player's best.
            best.Serialise(write: true, folder.FileOf("ReplayManager/Forest1/Best"));
        }
        using var next = OpenWithVersion(0, folder);
        Assert.Equal("Your best", UIGhostLabel.NameOf(Game.ReplayManager.GetBestLocalReplay("Forest1")!));
    }

    [Fact]
    public void Files_of_the_version_before_are_read_too()
    {
        using var game = HeadlessGame.Open();
        byte[] ghost = RaceRecorder.CreateBlankRace("Micro");
        // In order: 300 as an integer, 31.5 as a float, the two texts with their lengths in front,
        // and the type. The tail starts with 36, the length of the blank ghost.
        byte[] head = [44, 1, 0, 0, 0, 0, 252, 65, 2, (byte)'P', (byte)'B', 4, .. "NONE"u8, 2, 0, 0, 0], tail = [36, 0, 0, 0, .. ghost];
        // Both differ in the first byte, and the old layout has no track version, the 5 between
        // head and tail.
        byte[] current = [0x12, 0x27, 0, 0, .. head, 5, 0, 0, 0, .. tail], old = [0x11, 0x27, 0, 0, .. head, .. tail];
        Assert.Equal(current, new ReplayDescription(300, 31.5f, "PB", ReplayType.Best, 5, ghost).ToBytes());
        var read = new ReplayDescription();
        Assert.True(read.Deserialise(new MemoryStream(old)));
        // Without a stored track version, 0 is assumed.
        Assert.Equal((300, 31.5f, "PB", ReplayType.Best, 0), (read.DistanceCovered, read.TimeTaken, read.DisplayName, read.ReplayType, read.TrackVersion));
    }

    [Fact]
    public void A_reply_names_who_drove()
    {
        using var game = HeadlessGame.Open();
        var description = new ReplayDescription();
        var reply = new Dictionary<string, object?> { ["distanceCovered"] = 120.0, ["timeTaken"] = 12.5 };
        // Distance and time alone aren't enough: the reply must also say where the ghost is.
        // Below, the mere presence of that entry suffices, even when it is empty.
        Assert.False(description.ParseFromResponse(new ResponseHelper(reply), ReplayType.Social));
        reply["downloadUrl"] = "";
        reply["avatarId"] = 2.0;
        Assert.True(description.ParseFromResponse(new ResponseHelper(reply), ReplayType.Social));
        Assert.Equal((120, 12.5f, "NONE"), (description.DistanceCovered, description.TimeTaken, description.AvatarInfo));
        reply["displayName"] = "Mara";
        reply["gpid"] = "7";
        reply["gyid"] = "8";
        description.ParseFromResponse(new ResponseHelper(reply), ReplayType.Social);
        // With both ids in the reply, gyid wins over gpid.
        Assert.Equal(("Mara", "GY:8"), (description.DisplayName, description.AvatarInfo));
    }

    [Fact]
    public void After_the_purchase_of_a_part_the_own_best_run_shows_what_it_brings()
    {
        using var game = HeadlessGame.Open();
        var stage = Game.SetLibrary.Stages[0];
        stage.BestDistance = 300;
        Game.ReplayManager.UpdateLocalReplay(stage, isNewRecord: true, 300, 20, RaceRecorder.CreateBlankRace("Vossik"));
        Game.ReplayManager.GetTrackReplaysForTrack(stage.Name).SetReplayDescription(ReplayType.Social, Ghost(310, 20, ReplayType.Social));
        // Normally the opponent is the ghost that beats the best of 300, here the one with 310.
        Assert.Equal(310, new StageRace().FindOpponent(stage)!.DistanceCovered);
        // A part that hasn't been tried yet turns the choice to the own run, against which its
        // effect can be seen.
        Game.Player.Truck!.EngineUpgrade.IsUntried = true;
        Assert.Equal(300, new StageRace().FindOpponent(stage)!.DistanceCovered);
    }

    private static HeadlessGame OpenWithVersion(int version, TestFolder folder, Action<World>? prepare = null) => HeadlessGame.Open(
        setup: new WorldSetup { DataFolder = folder.Path },
        prepare: world =>
        {
            // The stage is added before the caller's own preparation runs, so that can already
            // rely on it.
            world.Resources.Add("stages/Forest1", new StageData("Forest1", 60, []) { Version = version, UnlockByDefault = true });
            prepare?.Invoke(world);
        });

    /// <summary>
    /// Has no recorded data, as the choice of the next ghost needs only distance, time and type.
    /// </summary>
    private static ReplayDescription Ghost(int distance, float time, ReplayType type = ReplayType.Brask) => new(distance, time, "", type, 0, []);

    private static ReplayDescription? Next(int distance, float time, ReplayType type) =>
        Game.ReplayManager.GetNextReplay("Somewhere", distance, time, type, Truck.PlayerType.Opponent);
}
