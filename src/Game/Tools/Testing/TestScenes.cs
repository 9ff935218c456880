using Engine;

namespace BobbleRally.Testing;

/// <summary>Scenes in which developers try what the game can't do itself. "./play --dev --scene TestApp"</summary>
internal static class TestScenes
{
    public static void AddTo(World world)
    {
        world.Scenes.Add(TestRunner.Scene, TestRunner.Build);
        world.Scenes.Add(MainMenu.Scene, MainMenu.Build);
        world.Scenes.Add(CrossPromoSample.Scene, CrossPromoSample.Build);
        world.Scenes.Add(XPromoTests.Scene, XPromoTests.Build);
        world.Scenes.Add(CampaignsTest.Scene, CampaignsTest.Build);
    }
}
