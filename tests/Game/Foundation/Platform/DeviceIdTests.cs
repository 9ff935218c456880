/*
 * Checks that a device keeps its id when files are lost, altered, locked or moved. The id is kept
 * in deviceid.dat and device.json, and a machine with a Machine.Id can bring it back without
 * either. Ask starts a new world on the folder each time, so the answer comes from what outlives a
 * run and not from memory.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class DeviceIdTests
{
    [Fact]
    public void The_id_survives_the_loss_of_either_file_and_on_a_known_machine_of_both()
    {
        using var folder = new TestFolder();
        string first = Ask(folder);
        Assert.Matches("^[0-9a-f]{32}$", first);
        Assert.Equal(first, File.ReadAllText(folder.FileOf("deviceid.dat")));

        // The order matters: an empty deviceid.dat must first be filled again from device.json,
        // because the next step deletes device.json and leaves deviceid.dat to answer.
        File.WriteAllText(folder.FileOf("deviceid.dat"), "");
        Assert.Equal(first, Ask(folder));
        File.Delete(folder.FileOf("device.json"));
        Assert.Equal(first, Ask(folder));
        foreach (string file in Directory.GetFiles(folder.Path)) File.Delete(file);
        if (Machine.Id != "") Assert.Equal(first, Ask(folder));
    }

    [Theory]
    [InlineData("deviceid.dat")]
    [InlineData("device.json")]
    public void One_wrong_character_is_mended_from_the_other_places(string name)
    {
        // If only two places know the id and they differ, nothing tells which one is right; the
        // machine is the third voice.
        Assert.SkipWhen(Machine.Id == "", "This machine has no name of its own, so only two places know the id.");
        using var folder = new TestFolder();
        string id = Ask(folder), file = folder.FileOf(name), sound = File.ReadAllText(file);
        // The first digit becomes another valid hexadecimal digit, 3f… turning into af…, so the id
        // still looks sound and only a comparison with the other places shows the error.
        File.WriteAllText(file, sound.Replace(id, (id[0] == 'a' ? 'b' : 'a') + id[1..], StringComparison.Ordinal));
        Assert.Equal(id, Ask(folder));
        Assert.Equal(sound, File.ReadAllText(file));
    }

    [Theory]
    [InlineData("deviceid.dat")]
    [InlineData("device.json")]
    public void After_a_move_the_saved_game_tells_which_id_is_the_right_one(string name)
    {
        using TestFolder first = new(), moved = new();
        string id;
        using (var world = first.NewWorld())
        using (world.Enter())
        {
            id = BraskCore.DeviceIdentifier()!;
            BraskPlayerPrefs.Create();
            BraskPlayerPrefs.SetInt("Gems", 222);
            BraskPlayerPrefs.LocalPrefs.Save(force: true);
        }
        // In the new folder the machine no longer vouches for this id, since another folder counts
        // as another device. The two files disagree, so the saved game, copied along with them,
        // has to decide.
        foreach (string old in Directory.GetFiles(first.Path)) File.Copy(old, moved.FileOf(Path.GetFileName(old)));
        string file = moved.FileOf(name), sound = File.ReadAllText(file);
        File.WriteAllText(file, sound.Replace(id, (id[0] == 'a' ? 'b' : 'a') + id[1..], StringComparison.Ordinal));
        Assert.Equal(id, Ask(moved));
        Assert.Equal(sound, File.ReadAllText(file));
    }

    [Fact]
    public void An_id_from_elsewhere_is_kept_and_one_that_cannot_be_read_is_not_replaced()
    {
        using var folder = new TestFolder();
        File.WriteAllText(folder.FileOf("deviceid.dat"), "from another device");
        Assert.Equal("from another device", Ask(folder));

        // While the file is locked the id must come from elsewhere, and the file must still hold
        // its old text afterwards.
        using (File.Open(folder.FileOf("deviceid.dat"), FileMode.Open, FileAccess.Read, FileShare.None))
            Assert.Equal("from another device", Ask(folder));
        Assert.Equal("from another device", File.ReadAllText(folder.FileOf("deviceid.dat")));
    }

    [Fact]
    public void Two_folders_are_two_devices()
    {
        using var one = new TestFolder();
        using var other = new TestFolder();
        Assert.NotEqual(Ask(one), Ask(other));
    }

    private static string Ask(TestFolder folder)
    {
        using var world = folder.NewWorld();
        using var visit = world.Enter();
        return BraskCore.DeviceIdentifier()!;
    }
}
