using Part = BobbleRally.UpgradeLibrary.UpgradePart;

namespace BobbleRally;

/// <summary>content/upgrades.json: what each level costs, and what each part gains with it on each vehicle.</summary>
internal sealed record UpgradeTables(UpgradeTables.Level[] Levels, Dictionary<Part, UpgradeTables.PartData> Parts, UpgradeTables.Vehicle[] Vehicles)
{
    public static UpgradeTables Empty { get; } = new([], [], []);

    public IEnumerable<UpgradeData> ToData() => Vehicles.Select(vehicle => new UpgradeData(vehicle.Name,
    [
        ListOf(vehicle, Part.Engine, vehicle.Engine),
        ListOf(vehicle, Part.Tyres, vehicle.Tyres),
        ListOf(vehicle, Part.Suspension, vehicle.Suspension),
        ListOf(vehicle, Part.Tilt, vehicle.Tilt),
    ]));

    private UpgradeList ListOf(Vehicle vehicle, Part part, Handling step)
    {
        var data = Parts.GetValueOrDefault(part) ?? new PartData();
        var items = new UpgradeItem[Levels.Length];
        float steps = 0;
        for (int i = 0; i < items.Length; i++)
        {
            var level = Levels[i];
            if (i > 0) steps += i <= data.Steps.Length ? data.Steps[i - 1] : i <= vehicle.Steps.Length ? vehicle.Steps[i - 1] : level.Steps;
            items[i] = new UpgradeItem(i + 1)
            {
                Cost = level.Cost,
                PurchaseXP = level.Experience,
                WaitTime = level.Wait,
                SkipCost = new(Currency.k_premium, level.SkipCost),
                Description = data.Description,
                Value = level.Value,
                Gain = step * steps,
            };
        }
        return new UpgradeList(part, items) { UpgradeCostMultiplier = vehicle.CostMultiplier };
    }

    public sealed record Level(int Cost, int Experience)
    {
        /// <summary>How much of a part's gain it brings.</summary>
        public float Steps { get; set; } = 1;

        /// <summary>A number by which levels can be compared.</summary>
        public float Value { get; init; }

        /// <summary>Seconds between the payment and the level.</summary>
        public float Wait { get; init; }

        /// <summary>What it costs not to wait, in premium currency.</summary>
        public int SkipCost { get; init; }
    }

    /// <summary>What a part is like on every vehicle.</summary>
    public sealed record PartData
    {
        /// <summary>The key of a text.</summary>
        public string Description { get; set; } = "";

        /// <summary>What its new levels bring on all vehicles, instead of the levels' and the vehicle's own steps.</summary>
        public float[] Steps { get; set; } = [];
    }

    /// <summary>The gains are for one step.</summary>
    public sealed record Vehicle(string Name, float CostMultiplier, Handling Engine, Handling Tyres, Handling Suspension, Handling Tilt)
    {
        /// <summary>What its first new levels bring, instead of the levels' own steps.</summary>
        public float[] Steps { get; set; } = [];
    }
}
