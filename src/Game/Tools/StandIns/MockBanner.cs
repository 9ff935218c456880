using Engine;

namespace BobbleRally;

/// <summary>Takes the place of a banner at the bottom of the screen. The game goes on beside it.</summary>
internal static class MockBanner
{
    private const int k_order = 90;

    public static SceneObject Show(World world) => world.Create(nameof(MockBanner), static owner =>
    {
        owner.Add<Canvas>().Order = k_order;
        var strip = Kit.Panel("Strip", Styles.Purple with { Radius = 0, Lip = 0 }).In(owner.Require<Canvas>()).At(Corner.Bottom, 0, 0, 728, 64);
        Kit.Line(14, Kit.Icon("tv").Size(44, 44), Kit.Title("ADVERT", 30).Size(120, 40)).In(strip).Fill(6);
    });
}
