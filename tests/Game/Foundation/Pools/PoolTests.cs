/*
 * Checks that PoolManager hands out items by their type, takes returned ones back and copies the
 * model when none is left. NewWorld builds a manager with one pool of coins, and Take fetches a
 * coin from it. The log serves as the counter: each copy adds a line, so the tests compare the
 * whole log and nothing else may write to it.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class PoolTests
{
    private readonly List<string> m_log = [];

    [Fact]
    public void Items_are_used_again_and_the_model_is_copied_only_when_there_is_no_other()
    {
        using var world = NewWorld();
        using var visit = world.Enter();
        var first = Take();
        Assert.True(first.IsRunning);
        var second = Take();
        Assert.Single(m_log);       // the pool had only one item, so one was copied

        first.ReturnAfter(0.1f);
        second.Return();
        // Returning an item twice must not store it twice, or two later callers would share it.
        second.Return();
        for (int frame = 0; frame < 5; frame++) world.Frame();
        Assert.False(first.IsRunning || second.IsRunning);

        // The item returned last is handed out first: second went back at once, first only after
        // 0.1 seconds.
        Assert.Same(first, Take());
        Assert.Same(second, Take());
        Assert.Single(m_log);
    }

    [Fact]
    public void A_kind_without_a_pool_has_no_items()
    {
        using var world = NewWorld();
        using var visit = world.Enter();
        Assert.Null(Game.PoolManager.GetItem(PoolItem.PoolType.None));
        Assert.Null(Game.PoolManager.GetItem(PoolItem.PoolType.FuelFX));
        Assert.Equal(["No pool found for item type: None", "No pool found for item type: FuelFX"], m_log);
    }

    private static PoolItem Take()
    {
        var item = Game.PoolManager.GetItem<PoolItem>(PoolItem.PoolType.CoinFX)!;
        // Moves the coin out of its parent, so the tests cover items that aren't below the pool
        // when they are returned.
        item.Owner.SetParent(null);
        return item;
    }

    private World NewWorld()
    {
        var world = new World(new WorldSetup { Log = (_, text) => m_log.Add(text) });
        world.Templates.Add("Coin", coin => coin.Add<PoolItem>().Type = PoolItem.PoolType.CoinFX);
        world.Create("Pools", pools =>
        {
            pools.Add<PoolManager>();
            world.Create("Coins", coins =>
            {
                coins.Add<Pool>();
                // Of these two coins one stays behind as the model, so a single one can be taken
                // before copying starts.
                world.Create(world.Templates.Find("Coin")!, coins);
                world.Create(world.Templates.Find("Coin")!, coins);
            }, pools);
        });
        world.Frame();
        return world;
    }
}
