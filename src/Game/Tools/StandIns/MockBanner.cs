using Engine;

namespace BobbleRally;

/// <summary>Where a banner would be: at the lower edge, over the game, which goes on.</summary>
internal static class MockBanner
{
    private const int k_order = 90;

    public static SceneObject Show(World world, string placement) => world.Create(nameof(MockBanner), owner =>
    {
        owner.Add<Canvas>().Order = k_order;
        var strip = Kit.Panel("Strip", Styles.Purple with { Radius = 0, Lip = 0 }).In(owner.Require<Canvas>()).At(Corner.Bottom, 0, 0, 728, 64);
        Kit.Line(14, Kit.Icon("tv").Size(44, 44), Fitting(Kit.Title("ADVERT", 30)), Fitting(Kit.Text(placement, 20))).In(strip).Fill(6);
    });

    private static Label Fitting(Label label)
    {
        label.FitsText = true;
        label.Wraps = false;
        return label.Size(0, 40);
    }
}
