using System.Collections;
using Engine;

namespace BobbleRally.Testing;

/// <summary>Scenes in which developers test what the game can't do by itself. Start them with "./play --dev --scene TestApp".</summary>
internal static class TestScenes
{
    public static void AddTo(World world)
    {
        world.Scenes.Add(TestRunner.Scene, TestRunner.Build);
        AddPage(world, MainMenu.Scene, MainMenu.Build);
        AddPage(world, CrossPromoSample.Scene, CrossPromoSample.Build);
        AddPage(world, XPromoTests.Scene, XPromoTests.Build);
        AddPage(world, CampaignsTest.Scene, CampaignsTest.Build);
    }

    private static void AddPage(World world, string name, Action<World> build) =>
        world.Scenes.Add(name, inside => inside.Create(name).Add<PageLoading>().Build = build);

    /// <summary>Creates the game's managers first, which log in, but none of its screens.</summary>
    private sealed class PageLoading : Component
    {
        public Action<World> Build { get; set; } = null!;

        protected override void OnStarted() => Run(Load());

        private IEnumerator Load()
        {
            yield return World.Scenes.Load(Game.k_mainScene, joins: true);
            yield return null;
            Build(World);
            DebugPanelNew.Create();
            DebugPanelNew.RegisterSection("Providers", 90, ShowProviders);
        }

        // Shows which providers the test scenes use.
        private void ShowProviders()
        {
            foreach (var (kind, provider) in World.Own<Providers>().All)
                TestParts.Text(kind, $"{kind}: {provider.GetType().Name}", width: 460).Size(460, 26).In(DebugPanelNew.Content);
        }
    }
}
