/*
 * Registers a builder under each name in the world's templates, so that a screen is built only
 * when its template is used. Full screens go through AddScreen, which also notes their names in a
 * FullScreens object owned by the world; popups are added to the templates alone. The collection
 * template finally hands the noted names to a ScreenCollection.
 */
using Engine;

namespace BobbleRally;

/// <summary>All screens and popups by name. A new screen needs one line here.</summary>
internal static class ScreenTemplates
{
    public const string Collection = "ScreenCollection";

    public static void AddTo(World world)
    {
        AddScreen(world, Game.k_parentScreenName, UIParentScreen.Build);
        AddScreen(world, Game.k_ageGateScreenName, AgeGateLayout.Build);
        AddScreen(world, Game.k_facebookPromptScreenName, NetworkPromptLayout.Build);
        AddScreen(world, Game.k_chooseAvatarScreen, ChooseAvatarLayout.Build);
        AddScreen(world, Game.k_homeScreenName, HomeLayout.Build);
        AddScreen(world, Game.k_mapScreenName, MapLayout.Build);
        AddScreen(world, Game.k_collectionScreenName, CollectionLayout.Build);
        AddScreen(world, Game.k_vehicleSelectScreenName, GarageLayout.Build);
        AddScreen(world, Game.k_settingsScreenName, OptionsLayout.Build);
        AddScreen(world, Game.k_hudScreenName, HudLayout.Build);
        AddScreen(world, Game.k_endOfRunScreenName, EndOfRunLayout.Build);
        AddScreen(world, Game.k_dailyChallengeScreenName, DailyLayout.Build);
        AddScreen(world, Game.k_dailyChallengeResultsScreenName, DailyResultsLayout.Build);
        AddScreen(world, Game.k_multiplayerScreenName, DuelsLayout.Build);
        AddScreen(world, Game.k_multiplayerRoundScreenName, DuelRoundLayout.BuildRound);
        AddScreen(world, Game.k_multiplayerReplayScreenName, DuelReplayLayout.Build);
        AddScreen(world, Game.k_multiplayerRetryScreenName, DuelRetryLayout.Build);
        AddScreen(world, Game.k_multiplayerResultsScreenName, DuelRoundLayout.BuildResults);
        // Without a shop, its name is in neither the templates nor the list of full screens.
        if (Game.HasShop) AddScreen(world, Game.k_shopScreenName, StoreLayout.Build);
        // Added directly because it is a popup over the race: through AddScreen, it would count as
        // a full screen.
        world.Templates.Add(UIHudScreen.k_pauseScreenName, PauseLayout.Build);
        CommonPopups.AddTo(world);
        SystemPopups.AddTo(world);
        FriendPopups.AddTo(world);
        world.Templates.Add(UISupportPopup.k_name, UISupportPopup.Build);
        GaragePopups.AddTo(world);
        MapPopups.AddTo(world);
        PrizeLayout.AddTo(world);
        AdvertPopups.AddTo(world);
        DailyLayout.AddTo(world);
        DuelsLayout.AddTo(world);
        world.Templates.Add(UIFinale.k_name, FinaleLayout.Build);
        world.Templates.Add(UIMedalsPopup.k_name, MedalsLayout.Build);
        UpsellLayout.AddTo(world);
        world.Templates.Add(UIVehicleCloseupPopup.k_name, CloseupLayout.Build);
        world.Templates.Add(UIXPromoPopup.k_name, PromotionLayout.Build);
        // The names are read when the collection is built, not here, so a screen that AddScreen
        // adds later but before that is still included. The spread makes a copy, which later
        // additions don't reach.
        world.Templates.Add(Collection, collection => collection.Add<ScreenCollection>().ScreenNames = [.. world.Own<FullScreens>().Names]);
    }

    /// <summary>Adds a full screen. Buttons that lead to it are then unlocked automatically.</summary>
    public static void AddScreen(World world, string name, Action<SceneObject> build)
    {
        // The same name must serve as the key of the template and as the entry in the list, since
        // the collection knows screens by name only. The set keeps a repeated name once.
        world.Own<FullScreens>().Names.Add(name);
        world.Templates.Add(name, build);
    }

    /// <summary>
    /// Held by the world instead of a static field, so that each world has a list of its own and
    /// the names of one don't appear in another.
    /// </summary>
    private sealed class FullScreens
    {
        public HashSet<string> Names { get; } = [];
    }
}
