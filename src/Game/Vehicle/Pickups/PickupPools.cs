using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The effects of pickups, ready before the first is needed.</summary>
internal static class PickupPools
{
    // As many as a row of coins needs at full speed; the first of a pool is its model.
    private const int k_coins = 13, k_others = 5;

    // Where the race's display counts coins, in shares of the picture.
    private static readonly Vector2 s_counter = new(0.1f, 0.07f);

    public static void AddTo(SceneObject root)
    {
        var world = root.World;
        var amounts = Kit.Canvas("PickupAmounts");
        amounts.Owner.SetParent(root);
        world.Templates.Add("CoinFX", item => BuildCoin(item, amounts));
        world.Templates.Add("FuelFX", item => Build(item, PoolItem.PoolType.FuelFX, Color.Rgb(0xff7b62), count: 16));
        world.Templates.Add("StuntFX", BuildStunt);
        world.Create(nameof(PoolManager), manager =>
        {
            manager.Add<PoolManager>();
            Fill(manager, "CoinFX", k_coins);
            Fill(manager, "FuelFX", k_others);
            Fill(manager, "StuntFX", k_others);
        }, root);
    }

    private static void Fill(SceneObject manager, string template, int size) => manager.World.Create($"{template} pool", pool =>
    {
        pool.Add<Pool>();
        for (int i = 0; i < size; i++) manager.World.Create(manager.World.Templates.Find(template)!, pool);
    }, manager);

    private static void BuildCoin(SceneObject item, Canvas amounts)
    {
        var effect = Build(item, PoolItem.PoolType.CoinFX, Color.White, count: 7);
        effect.Text = Kit.Title("", 28, Styles.Display, "Amount").In(amounts).At(Corner.BottomLeft, 0, 0, 120, 34);
        effect.Text.Owner.SetActive(false);
        item.Add<CoinAttractor>().Target = s_counter;
    }

    // It stays where the eye is, however fast the world goes by.
    private static void BuildStunt(SceneObject item)
    {
        var burst = Build(item, PoolItem.PoolType.StuntFX, Color.Rgb(0xffd23e), count: 30).Burst;
        (burst.IsCarried, burst.StartSpeed, burst.StartSize, burst.Lifetime, burst.Drag) = (true, 5, 0.16f, 0.7f, 0.9f);
    }

    private static PickupFX Build(SceneObject item, PoolItem.PoolType type, Color color, int count)
    {
        var effect = item.Add<PickupFX>();
        effect.Type = type;
        var burst = effect.Burst = item.Add<ParticleSystem>();
        (burst.PlaysWhenEnabled, burst.Rate, burst.Burst, burst.Spread) = (false, 0, count, 180);
        (burst.StartSpeed, burst.StartSize, burst.Lifetime, burst.Weight, burst.Hardness) = (4.5f, 0.2f, 0.55f, 0.5f, 0.8f);
        (burst.StartColor, burst.EndColor) = (color, color with { A = 0 });
        return effect;
    }
}
