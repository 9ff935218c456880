using Engine;

namespace BobbleRally;

/// <summary>content/prestige.json: the levels that each vehicle can start over on.</summary>
public sealed record PrestigeData(PrestigeList[] Lists)
{
    public static PrestigeData Empty { get; } = new([]);

    public PrestigeList? GetList(string truckType) => Array.Find(Lists, list => list.IsTruckType(truckType));
    public PrestigeItem? GetItem(string truckType, int level) => GetList(truckType)?.GetItemFromLevel(level);
    [ForPhones] public Color GetColour(string truckType, int level) => GetList(truckType)?.GetColor(level) ?? Color.White;
    public int GetMaxLevel(string truckType) => GetList(truckType)?.MaxLevel ?? 1;
}

public sealed record PrestigeList(string TruckType, PrestigeItem[] Items)
{
    public int MaxLevel => Items.Length;

    public bool IsTruckType(string truckType) => truckType == TruckType;
    public PrestigeItem? GetItemFromLevel(int level) => Array.FindLast(Items, item => item.Level == level);
    public Color GetColor(int level) => GetItemFromLevel(level)?.Colour ?? Color.White;
}

/// <summary>How a vehicle looks on one prestige level, and how far its parts go.</summary>
public sealed record PrestigeItem(int Level, Color Colour, Color Colour2, Color TruckColour, int UpgradeLimit = 0);
