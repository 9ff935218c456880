namespace BobbleRally;

public sealed partial class Products
{
    /// <summary>Players with cheaper offers see and buy its cheaper variant. What is saved of it is saved under the variant's id.</summary>
    public sealed class Product
    {
        private const string k_canBeShown = "CanBeShown", k_hasBeenPurchased = "HasBeenPurchased";

        private readonly ProductData m_data;
        private readonly BraskStore.Product? m_braskStoreProductOffer;
        private readonly BraskStore.Product m_braskStoreProduct;

        public Product(ProductData data)
        {
            m_data = data;
            ProductType = TypeOf(data.Item);
            m_braskStoreProduct = Register(data.ToStoreProduct());
            m_braskStoreProductOffer = data.ToStoreOffer() is { } offer ? Register(offer) : null;
            RelativeValueMultiplier = data.Value;
        }

        public Type ProductType { get; }

        public BraskStore.Product StoreProduct => m_braskStoreProductOffer is { } offer && Game.Player.HasSubDollarExperience ? offer : m_braskStoreProduct;

        public string ProductID => StoreProduct.ProductIdentifier;
        public string GameItem => StoreProduct.GameItem;
        public bool IsAvailable => StoreProduct.IsAvailable;
        [ForPhones] public int Quantity => StoreProduct.Quantity;
        public string Price => StoreProduct.Price;
        public string FormattedPrice => StoreProduct.FormattedPrice;
        [ForPhones] public string ReferencePrice => StoreProduct.ReferencePrice;

        /// <summary>What comes with a vehicle: coins of its own, and gems.</summary>
        public int BundleCoins => m_data.Coins;
        public int BundlePremium => m_data.Gems;

        /// <summary>How many times its price it is worth; -1 until that has been reckoned.</summary>
        public float RelativeValueMultiplier { get; private set; }

        /// <summary>None for what isn't a vehicle.</summary>
        public Truck? Truck => Game.SetLibrary.GetTruck(GameItem);

        /// <summary>The player hasn't seen it yet, or couldn't buy it then.</summary>
        public bool CanStillBeShown
        {
            get => BraskPlayerPrefs.GetInt(ProductID + k_canBeShown, 1) == 1;
            set => BraskPlayerPrefs.SetInt(ProductID + k_canBeShown, value ? 1 : 0);
        }

        public bool HasBeenPurchased
        {
            get => BraskPlayerPrefs.GetInt(ProductID + k_hasBeenPurchased, 0) == 1;
            set => BraskPlayerPrefs.SetInt(ProductID + k_hasBeenPurchased, value ? 1 : 0);
        }

        /// <summary>A purchase of either variant counts.</summary>
        internal bool HasEverBeenPurchased => IsMarked(m_braskStoreProduct) || m_braskStoreProductOffer is { } offer && IsMarked(offer);

        public bool IsProduct(string productId) => productId == m_data.Id || productId == m_data.Offer?.Id;

        /// <summary>The first purchase may end the player's cheaper offers, so the variant that was bought says for itself that it was.</summary>
        internal void Mark(string productId)
        {
            BraskPlayerPrefs.SetInt(productId + k_hasBeenPurchased, 1);
            HasBeenPurchased = true;
        }

        /// <summary>Some vehicles are offered only once the player has upgraded another one far enough.</summary>
        internal bool IsDue => m_data.After is not { } after || Game.SetLibrary.GetTruck(after.Vehicle) is { } truck && truck.NumUpgrades >= after.Upgrades;

        /// <summary>What has to be bought before, and what mustn't. A product that isn't there forbids nothing.</summary>
        internal bool MeetsConditions => Array.TrueForAll(m_data.With, id => Find(id) is not { HasBeenPurchased: false })
            && Array.TrueForAll(m_data.Without, id => Find(id) is not { HasBeenPurchased: true });

        /// <summary>"X3.5" for what is worth so many times its price. Empty when it is worth no more than that, or when it can't be reckoned.</summary>
        public string ValueText
        {
            get
            {
                if (RelativeValueMultiplier < 0) RelativeValueMultiplier = ReckonValue();
                return RelativeValueMultiplier > 1 ? FormattableString.Invariant($"X{RelativeValueMultiplier}") : "";
            }
        }

        /// <summary>What is saved, such as "-50%". Empty when it is worth no more than its price.</summary>
        public string SavingText => ValueText == "" ? "" : FormattableString.Invariant($"-{(int)(100 - 100 / RelativeValueMultiplier)}%");

        /// <summary>The gems that a vehicle and its coins would cost in the game, or all vehicles of a world. Of those, what the player has is worth nothing.</summary>
        private int Worth => Truck is { } truck ? truck.PurchaseCost + BundleCoins
            : Game.SetLibrary.Sets.FirstOrDefault(set => set.Name == GameItem)?.Trucks.Sum(truck => BundleCoins + (truck.IsUnlocked ? 0 : truck.PurchaseCost)) ?? 0;

        // What these gems would cost in the largest pack, as a multiple of the price, rounded down to halves.
        private float ReckonValue()
        {
            const float Gems = 60_000, Halves = 2;
            const string Pack = "gem_pack_4";
            float pack = BraskStore.Get.GetProduct(Pack)?.Cost ?? 0, price = StoreProduct.Cost;
            return price > 0 ? MathF.Floor(Halves * (Worth * (pack / Gems) / price)) / Halves : 0;
        }

        private static bool IsMarked(BraskStore.Product variant) => BraskPlayerPrefs.GetInt(variant.ProductIdentifier + k_hasBeenPurchased, 0) == 1;

        private Product? Find(string id)
        {
            var found = Game.Products.GetProductForID(id);
            if (found == null) BraskCore.LogError($"[Products] - Conditional product '{id}' is missing when trying to trigger the '{ProductID}' upsell.");
            return found;
        }

        private static Type TypeOf(string item) =>
            item == Currency.k_premium ? Type.k_ePremium
            : item == Currency.k_free ? Type.k_eFree
            : item.EndsWith(Currency.k_normal, StringComparison.Ordinal) ? Type.k_eCoins
            : Game.SetLibrary.GetTruck(item) != null ? Type.k_eVehicle
            : Type.k_eOther;

        // The wallet may have registered it already.
        private static BraskStore.Product Register(BraskStore.Product product)
        {
            BraskStore.Get.AddProduct(product);
            return BraskStore.Get.GetProduct(product.ProductIdentifier)!;
        }
    }
}
