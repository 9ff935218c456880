/*
 * Checks how pictures are numbered, shrunk and taken. Each test enters a world of its own and
 * works on real files in the game or picture storage folder, then looks at the returned value and
 * at what is left on disk.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class BraskCorePicturesTests
{
    private static readonly byte[] s_eightByFour = Convert.FromBase64String(
        "iVBORw0KGgoAAAANSUhEUgAAAAgAAAAECAIAAAA8r+mnAAAAT0lEQVR42mNgMEpRDe/0qlmXv/DylGM/dr6WvSfgxGyazhDdu79h05Ol1zlP/dF7rxgs4lZh"
        + "mT03bsIhhm0vpG7z2mPqYxB0LjXLmIWpDwD4bC6Bo97Q+wAAAABJRU5ErkJggg==");

    [Fact]
    public void A_new_picture_gets_the_next_free_number_of_its_own_name()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        Assert.Equal("run2-0001.png", BraskCore.CreateNumberedFilenameInPhotoStorage("run2-.png"));
        // Numbers are compared as numbers, so 10000 beats 9999 although it sorts before it as
        // text. The other names don't count: one has no number, one another extension, and one
        // lacks the dash.
        foreach (string name in (string[])["run2-0003.png", "run2-10000.png", "run2-9999.png", "run2-old.png", "run2-0077.jpg", "run20500000.png"])
            File.WriteAllText(Path.Combine(BraskCore.GetPictureStorageDirectory(), name), "");
        Assert.Equal("run2-10001.png", BraskCore.CreateNumberedFilenameInPhotoStorage("run2-.png"));
    }

    [Fact]
    public void A_picture_that_is_too_big_is_halved_until_it_fits()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        string file = BraskCore.GetGameStorageDirectory() + "picture.png";
        File.WriteAllBytes(file, s_eightByFour);
        Assert.Equal(s_eightByFour.Length, BraskCore.RestrictImageFileSize(file, s_eightByFour.Length));
        // One byte is too small for a PNG, so halving goes on from 8 × 4 over 4 × 2 to 2 × 1 and
        // stops there, where the height can't be halved again.
        BraskCore.RestrictImageFileSize(file, 1);
        Assert.Equal((2, 1), (Texture.Read(file).Width, Texture.Read(file).Height));
        Assert.Equal(0, BraskCore.RestrictImageFileSize(file + "missing", 1));
    }

    [Fact]
    public void A_picture_that_fails_is_none_and_leaves_the_older_one_alone()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        string older = Path.Combine(BraskCore.GetPictureStorageDirectory(), "shot.png");
        File.WriteAllText(older, "older");
        // Starts as something other than null, so that the check below also proves that the
        // callback was called.
        string? taken = "not told yet";
        BraskCore.TakeScreenshot("shot.png", onComplete: file => taken = file);
        world.Frame();
        Assert.Null(taken);
        Assert.Equal("older", File.ReadAllText(older));
    }
}
