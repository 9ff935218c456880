using Engine;

namespace BobbleRally;

/// <summary>Every screen and popup by its name. A new screen is one line here.</summary>
internal static class ScreenTemplates
{
    public const string Collection = "ScreenCollection";

    public static void AddTo(World world)
    {
        world.Templates.Add(Collection, collection => collection.Add<ScreenCollection>().ScreenNames =
            [Game.k_parentScreenName, Game.k_homeScreenName, Game.k_hudScreenName, Game.k_endOfRunScreenName]);
        world.Templates.Add(Game.k_parentScreenName, UIParentScreen.Build);
        world.Templates.Add(Game.k_homeScreenName, HomeLayout.Build);
        world.Templates.Add(Game.k_hudScreenName, UIHudScreen.Build);
        world.Templates.Add(Game.k_endOfRunScreenName, UIEndOfRunScreen.Build);
        CommonPopups.AddTo(world);
        SystemPopups.AddTo(world);
    }
}
