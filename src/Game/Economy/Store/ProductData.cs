namespace BobbleRally;

/// <summary>Something that is sold for real money, as content/products.json has it.</summary>
/// <param name="Item">The currency or vehicle that it gives, or a text that says what it brings.</param>
/// <param name="Price">"4.99", in US dollars.</param>
public sealed record ProductData(string Id, string Item, string Price)
{
    public int Quantity { get; set; } = 1;

    /// <summary>Coins of the vehicle's own and gems that come with it.</summary>
    public int Coins { get; init; }
    public int Gems { get; init; }

    /// <summary>How many times its price it is worth. None: reckoned from what else sells it.</summary>
    public float Value { get; set; } = -1;

    public Variant? Offer { get; init; }
    public Upgraded? After { get; init; }
    public string[] With { get; set; } = [];
    public string[] Without { get; set; } = [];

    /// <summary>The same for less money.</summary>
    public sealed record Variant(string Id, string Price);

    /// <summary>A vehicle with so many upgrades.</summary>
    public sealed record Upgraded(string Vehicle, int Upgrades);

    /// <summary>The whole file.</summary>
    public sealed record Catalogue(ProductData[] Products)
    {
        public static readonly Catalogue Empty = new([]);
    }

    public static ProductData[] ReadAll(Engine.World world) => (world.Resources.Find<Catalogue>("products") ?? Catalogue.Empty).Products;

    /// <summary>As it is registered with the shop. Only money can be bought again and again.</summary>
    public BraskStore.Product ToStoreProduct() => new(Id, Quantity) { GameItem = Item, ReferencePrice = Price };

    /// <summary>None when there is no cheaper one.</summary>
    public BraskStore.Product? ToStoreOffer() => Offer == null ? null : new(Offer.Id, Quantity) { GameItem = Item, ReferencePrice = Offer.Price };
}
