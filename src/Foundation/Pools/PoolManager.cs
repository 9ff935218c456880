using Engine;

namespace BobbleRally;

/// <summary>The pools are below it, in the order of <see cref="PoolItem.PoolType"/>.</summary>
public sealed class PoolManager : Component
{
    private List<Pool> m_pools = [];

    /// <summary>Still in its pool: the caller places it, then moves it elsewhere in the tree. None when there is no such pool.</summary>
    public PoolItem? GetItem(PoolItem.PoolType itemType)
    {
        if (FindPool(itemType) is not { } pool) return null;
        var items = pool.Owner.Children;
        return (items.Count > 1 ? items[^1] : CopyModel(items[0], itemType)).Get<PoolItem>();
    }

    public T? GetItem<T>(PoolItem.PoolType itemType) where T : PoolItem => (T?)GetItem(itemType);

    /// <summary>Twice does no harm.</summary>
    public void ReturnItem(PoolItem item)
    {
        if (FindPool(item.Type) is not { } pool || item.Owner.Parent == pool.Owner) return;
        item.Reset();
        item.Owner.SetParent(pool.Owner, keepPlaceInWorld: true);
    }

    protected override void OnStarted() => m_pools = Owner.FindAllBelow<Pool>(withInactive: true);

    private Pool? FindPool(PoolItem.PoolType itemType)
    {
        if (itemType != PoolItem.PoolType.None && (int)itemType < m_pools.Count) return m_pools[(int)itemType];
        World.Log(LogKind.Error, $"No pool found for item type: {itemType}");
        return null;
    }

    private SceneObject CopyModel(SceneObject model, PoolItem.PoolType itemType)
    {
        World.Log(LogKind.Warning, $"The {itemType} Pool is empty! Instantiating new prefab!");
        var copy = World.Copy(model);
        copy.SetParent(null, keepPlaceInWorld: true);
        return copy;
    }
}
