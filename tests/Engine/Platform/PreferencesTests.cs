/*
 * Checks that preferences survive a device.json that can't be read when the world wants it, be it
 * damaged or held by another program. Both tests prepare the file, use the preferences through a
 * world and delete the folder after that world is disposed.
 */
namespace Engine.Tests;

public sealed class PreferencesTests
{
    [Fact]
    public void A_file_that_can_be_neither_read_nor_moved_does_not_keep_the_game_from_starting()
    {
        string folder = Directory.CreateTempSubdirectory("engine-").FullName;
        File.WriteAllText(Path.Combine(folder, "device.json"), "{");
        // A folder of this name keeps the damaged file from being moved aside.
        Directory.CreateDirectory(Path.Combine(folder, "device.json.damaged"));
        using (var world = new World(new WorldSetup { DataFolder = folder, Log = (_, _) => { } }))
            Assert.Equal(5, world.Preferences.GetInt("Answer", 5));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_file_that_another_program_holds_is_read_later_and_loses_nothing()
    {
        string folder = Directory.CreateTempSubdirectory("engine-").FullName, file = Path.Combine(folder, "device.json");
        File.WriteAllText(file, """{"Answer":"42"}""");
        using (var world = new World(new WorldSetup { DataFolder = folder, Log = (_, _) => { } }))
        {
            // Sharing nothing makes other attempts to open the file fail until this block ends.
            using (File.Open(file, FileMode.Open, FileAccess.Read, FileShare.None))
            {
                Assert.False(world.Preferences.Has("Answer"));
                world.Preferences.SetInt("Answer", 1);
            }
            world.Preferences.SetInt("Other", 2);
            // The file can be read now, and its 42 wins over the 1 that was set while it was held.
            Assert.Equal((42, 2), (world.Preferences.GetInt("Answer"), world.Preferences.GetInt("Other")));
        }
        // Read after the world is disposed, when the changes must have been written.
        Assert.Equal("""{"Answer":"42","Other":"2"}""", File.ReadAllText(file));
        Directory.Delete(folder, recursive: true);
    }
}
