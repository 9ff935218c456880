namespace BobbleRally;

/// <summary>content/gifts.json: the first list is the one that players go through.</summary>
public sealed record GiftData(GiftList[] GiftLists)
{
    [ForPhones] public GiftItem? GetItem(int index) => First?.GetItem(index);
    [ForPhones] public int GetTime(int index) => First?.GetTime(index) ?? 0;
    [ForPhones] public int GetCurrency(int index, string type) => First?.GetCurrency(index, type)?.Quantity ?? 0;
    [ForPhones] public int GetNextIndex(int index) => First?.GetNextIndex(index) ?? index;

    internal GiftList? First => GiftLists is [var first, ..] ? first : null;
}

/// <summary>Gifts that follow one another.</summary>
public sealed record GiftList(GiftItem[] Items)
{
    public int GiftCount => Items.Length;

    /// <summary>None beyond the last.</summary>
    public GiftItem? GetItem(int index) => Items.ElementAtOrDefault(Math.Max(index, 0));

    public int GetTime(int index) => GetItem(index)?.Time ?? 0;

    public Currency.Amount? GetCurrency(int index, string type) => GetItem(index)?.GetCurrency(type);

    public int GetPreviousIndex(int index) => index > 0 ? index - 1 : index;

    /// <summary>The last one stays.</summary>
    public int GetNextIndex(int index) => index < GiftCount - 1 ? index + 1 : index;
}
