/*
 * Registers a template for each of three pickup effects, then builds a PoolManager object under
 * the given root with one child pool per effect, filled from that template. The templates have to
 * be registered before Fill runs, because it looks them up by name. Build gives each kind its
 * PickupFX, type and particle burst, and the three builders add what differs: a target on the
 * display, a label or a drift.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The effects of pickups, ready before the first is needed.</summary>
internal static class PickupPools
{
    // As many as a row of coins needs at full speed; the first of a pool is its model.
    private const int k_coins = 13, k_others = 5;

    // Where the race's display counts coins and shows the tank, in shares of the picture.
    private static readonly Vector2 s_counter = new(0.1f, 0.07f), s_gauge = new(0.84f, 0.07f);

    public static void AddTo(SceneObject root)
    {
        var world = root.World;
        var amounts = Kit.Canvas("PickupAmounts");
        amounts.Owner.SetParent(root);
        world.Templates.Add("CoinFX", item => BuildCoin(item, amounts));
        world.Templates.Add("FuelFX", BuildFuel);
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
        // Find's result is taken as present, so the name must match one registered in AddTo
        // exactly.
        for (int i = 0; i < size; i++) manager.World.Create(manager.World.Templates.Find(template)!, pool);
    }, manager);

    private static void BuildCoin(SceneObject item, Canvas amounts)
    {
        var effect = Build(item, PoolItem.PoolType.CoinFX, EffectData.Of(item.World).CoinStars);
        item.Add<CoinAttractor>().Target = s_counter;
        // The label hangs on the canvas shared by the coin effects, not on the item, so the effect
        // has to keep a reference to it; the icon lies inside the label.
        effect.Text = Kit.Title("", 28, Styles.Display, "Amount").In(amounts).At(Corner.BottomLeft, 0, 0, 120, 34);
        effect.Icon = CoinIcon.Build("Coin", 26).In(effect.Text).At(Corner.Middle, 36, 0, 26, 26);
        effect.Text.Owner.SetActive(false);
    }

    private static void BuildFuel(SceneObject item)
    {
        Build(item, PoolItem.PoolType.FuelFX, EffectData.Of(item.World).FuelDrops);
        item.Add<CoinAttractor>().Target = s_gauge;
    }

    /// <summary>
    /// No CoinAttractor here: stunt stars have no target on the display and get a drift of 4 along
    /// y instead. Build must have set Burst first.
    /// </summary>
    private static void BuildStunt(SceneObject item) =>
        Build(item, PoolItem.PoolType.StuntFX, EffectData.Of(item.World).StuntStars).Burst.Drift = new Vector3(0, 4, 0);

    private static PickupFX Build(SceneObject item, PoolItem.PoolType type, ParticleData[] particles)
    {
        var effect = item.Add<PickupFX>();
        effect.Type = type;
        effect.Burst = item.AddEffect(particles);
        return effect;
    }
}
