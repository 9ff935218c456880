/*
 * Follows sections of the debug panel from registration to removal, in an empty scene so that no
 * others get in the way. A section has a name, a number for its place and an action that builds
 * its content when it is needed.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class DebugPanelNewTests
{
    [Fact]
    public void A_section_builds_what_it_shows_once_and_one_that_comes_late_takes_its_place()
    {
        using var game = HeadlessGame.Open("Empty", prepare: static world => world.Scenes.Add("Empty", static _ => { }));
        DebugPanelNew.RegisterSection("Lost", 1, static () => { });     // there is no panel yet
        var panel = DebugPanelNew.Create();
        List<bool> changes = [];
        DebugPanelNew.VisibilityChanged += changes.Add;
        int built = 0;
        DebugPanelNew.RegisterSection("Sound", 90, () =>
        {
            built++;
            Kit.Switch("Mute").In(DebugPanelNew.Content);
        });
        DebugPanelNew.Show(true);
        Assert.False(DebugPanelNew.IsOpen);     // this only shows its button

        panel.OnToggleMenu();
        DebugPanelNew.RegisterSection("Light", 80, static () => { });
        // Light was registered while the panel was open, so it isn't listed until the panel is
        // opened again. Then its 80 puts it before the 90 of Sound. "Lost" never appears.
        Assert.Equal(["Sound"], Sections(game));
        DebugPanelNew.Show(false);
        panel.OnToggleMenu();
        Assert.Equal(["Light", "Sound"], Sections(game));
        Assert.Equal([true, false, true], changes);

        // Light has moved Sound to index 1. Choosing it repeatedly must reuse the content that the
        // first choice built.
        for (int press = 0; press < 3; press++) panel.OnItemSelection(1);
        Assert.Equal(1, built);
        Assert.True(game.World.FindObject("Mute")!.IsActive);
        DebugPanelNew.UnregisterSection("Sound");
        Assert.Equal(["Light"], Sections(game));
    }

    private static IEnumerable<string> Sections(HeadlessGame game) => game.World.FindObject("Rows")!.Children.Select(static section => section.Name);
}
