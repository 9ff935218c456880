namespace Engine.Tests;

public sealed class PreferencesTests
{
    [Fact]
    public void A_file_that_can_be_neither_read_nor_moved_does_not_keep_the_game_from_starting()
    {
        string folder = Directory.CreateTempSubdirectory("engine-").FullName;
        File.WriteAllText(Path.Combine(folder, "device.json"), "{");
        Directory.CreateDirectory(Path.Combine(folder, "device.json.damaged"));
        using (var world = new World(new WorldSetup { DataFolder = folder, Log = (_, _) => { } }))
            Assert.Equal(5, world.Preferences.GetInt("Answer", 5));
        Directory.Delete(folder, recursive: true);
    }
}
