// One vehicle of the collection: whether the player owns it, what it costs and how far it is upgraded. Its name is its identity in saved values,
// coins, pictures and templates. In a race, a TruckController drives it; the ghost's vehicle is a Truck of its own.
//   Truck.Driving     its controller, and how it handles with all upgrades
//   Truck.Forces      what the track's machines do to it
//   Truck.Bars        what the garage shows of a part
//   Truck.Ownership   owned, supercharged, with a magnet
//   Truck.Price       what it costs, and buying it
//   Truck.Prestige    starting over on a higher level
using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

public sealed partial class Truck
{
    /// <summary>The starter.</summary>
    public const string k_defaultTruckType = "Vossik";

    private readonly World m_world;
    private readonly SetVehicle m_data;
    private (Honours Honours, Sprite? Picture) m_pictured;

    public Truck(World world, SetVehicle data)
    {
        m_world = world;
        m_data = data;
        Data = VehicleData.Find(world, data.Name) ?? throw new InvalidOperationException($"{data.Name} has no file in content/vehicles.");
        m_superchargedKey = Name + "SC";
        m_arrivingKey = Name + "IsArriving";
        m_purchasedKey = Name + "IsPurchased";
        CurrencyName = Name + Currency.k_normal;
    }

    public enum PlayerType { Player, Opponent }

    [JsonConverter(typeof(NameText<Rarity>))]
    public enum Rarity { Epic, Rare, Common }

    public enum WheelStyle { Narrow, Wide }

    public enum WheelPosition { Rear, Front }

    /// <summary>How it is built and drives.</summary>
    public VehicleData Data { get; internal set; }
    public string Name => m_data.Name;
    public int Id => m_data.Id;
    public Rarity VehicleRarity => m_data.Rarity;

    /// <summary>Its place in its set.</summary>
    public int Index { get; internal set; }

    /// <summary>The name of its set.</summary>
    public string Home { get; internal set; } = "";

    /// <summary>Of each part, until it is supercharged.</summary>
    public int NumOfUpgradesBeforeSC => 7;

    public string LocalisedName => BraskCore.Localise("VEHICLE_" + Name.ToUpperInvariant());

    /// <summary>What it is good at, in a sentence.</summary>
    public string LocalisedPraise => BraskCore.Localise($"VEHICLE_{Name.ToUpperInvariant()}_PRAISE");

    public CoinColours CoinColours => Data.Coin;
    public Color FlameColour => Data.Coin.Flame;
    public Color RingColour => Data.Coin.Ring;
    public Color BGColour => Data.Coin.Background;
    public string CurrencyName { get; }
    public string IconName => Name + "Profile";

    /// <summary>The vehicle's icon in its present colours. None when the content folder has none.</summary>
    public Sprite? Picture
    {
        get
        {
            var honours = Honours with { Growth = default };
            if (honours != m_pictured.Honours || m_pictured.Picture == null) m_pictured = (honours, Take(honours));
            return m_pictured.Picture;
        }
    }

    /// <summary>For popups about this vehicle.</summary>
    public Topic Topic => new(Picture, Styles.Blue) { Place = Home };

    [ForPhones] public string ImageName => "Render_" + Name.ToUpperInvariant();

    /// <summary>One for each part, in their order.</summary>
    public UpgradeComponent[] UpgradeComponents { get; private set; } = [];

    /// <summary>The same vehicle for a ghost to drive.</summary>
    public Truck Copy() => new(m_world, m_data);

    /// <summary>Reads the saved levels of the vehicle's parts.</summary>
    public void SetUpgradeComponents()
    {
        UpgradeComponents = Array.ConvertAll(Enum.GetValues<UpgradeLibrary.UpgradePart>(), part => new UpgradeComponent(Name, Name, part));
        SelectedPrestigeLevel = Game.UpgradeLibrary.GetPrestigeLevel(Name);
    }

    public UpgradeComponent GetUpgradeComponent(UpgradeLibrary.UpgradePart part) => UpgradeComponents[(int)part];

    public UpgradeComponent EngineUpgrade => GetUpgradeComponent(UpgradeLibrary.UpgradePart.Engine);
    public UpgradeComponent TyresUpgrade => GetUpgradeComponent(UpgradeLibrary.UpgradePart.Tyres);
    public UpgradeComponent SuspensionUpgrade => GetUpgradeComponent(UpgradeLibrary.UpgradePart.Suspension);
    public UpgradeComponent TiltUpgrade => GetUpgradeComponent(UpgradeLibrary.UpgradePart.Tilt);

    /// <summary>What is seen of the levels of its parts.</summary>
    public Growth Growth =>
        UpgradeComponents.Length == 0 ? default : Growth.At(EngineUpgrade.Level, TyresUpgrade.Level, SuspensionUpgrade.Level, TiltUpgrade.Level);

    private Sprite? Take(Honours honours)
    {
        var plain = Game.GetTruckSprite(honours.IsSupercharged ? Name + "SuperchargedProfile" : IconName);
        return honours.Metal is { } metal && plain != null && Game.GetTruckSprite(Name + (honours.IsSupercharged ? "Trim" : "Metal")) is { } worn
            ? new Sprite(new Texture(plain.Texture, worn.Texture, metal)) : plain;
    }

    /// <summary>Counts the vehicle's own coins alone.</summary>
    public bool CanAffordUpgrade(UpgradeLibrary.UpgradePart part) =>
        GetUpgradeComponent(part).CostForNextLevel is var cost && Currency.GetBalance(cost.Name) >= cost.Quantity;

    /// <summary>How many parts the vehicle's coins suffice for.</summary>
    public int NumPartsToImprove => UpgradeComponents.Count(part => !part.IsMaxLevel && CanAffordUpgrade(part.UpgradePart));

    /// <summary>Coins pile up: there is a choice.</summary>
    public bool CanChooseUpgrade => NumPartsToImprove > 1;

    [ForPhones] public bool CanAffordAnUpgrade => Array.Exists(UpgradeComponents, component => CanAffordUpgrade(component.UpgradePart));

    public bool HasTruckBeenUpgraded => Array.Exists(UpgradeComponents, component => component.Level > 1);

    public int NumUpgrades => UpgradeComponents.Sum(component => component.Level);
}
