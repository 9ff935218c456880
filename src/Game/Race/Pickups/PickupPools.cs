using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The effects of pickups, ready before the first is needed.</summary>
internal static class PickupPools
{
    // As many as a row of coins needs at full speed; the first of a pool is its model.
    private const int k_coins = 13, k_others = 5;

    private const float k_relief = 0.2f;        // of stars

    // Where the race's display counts coins and shows the tank, in shares of the picture.
    private static readonly Vector2 s_counter = new(0.1f, 0.07f), s_gauge = new(0.84f, 0.07f);

    private static readonly Curve s_shrinking = Curve.Straight((0, 1), (0.3f, 0.9f), (1, 0)), s_flashing = Curve.Straight((0, 0.4f), (0.3f, 1), (1, 0));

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
        for (int i = 0; i < size; i++) manager.World.Create(manager.World.Templates.Find(template)!, pool);
    }, manager);

    private static void BuildCoin(SceneObject item, Canvas amounts)
    {
        var effect = BuildSparks(item, PoolItem.PoolType.CoinFX, s_counter, size: 0.34f);
        effect.Text = Kit.Title("", 28, Styles.Display, "Amount").In(amounts).At(Corner.BottomLeft, 0, 0, 120, 34);
        effect.Icon = CoinIcon.Build("Coin", 26).In(effect.Text).At(Corner.Middle, 36, 0, 26, 26);
        effect.Text.Owner.SetActive(false);
    }

    private static void BuildFuel(SceneObject item)
    {
        var drops = BuildSparks(item, PoolItem.PoolType.FuelFX, s_gauge, size: 0.6f).Burst;
        drops.Shape = ParticleShape.Drop;
        drops.StartColor = Color.Rgb(0xffb43c);
        drops.EndColor = Color.Rgb(0xff5a3c);
        drops.Lifetime = 0.8f;
    }

    /// <summary>They are on their way to a display when they go out.</summary>
    private static PickupFX BuildSparks(SceneObject item, PoolItem.PoolType type, Vector2 target, float size)
    {
        var effect = Build(item, type, count: 10);
        effect.Burst.StartSize = size;
        effect.Burst.StartSpeed = 6;
        effect.Burst.Growth = s_shrinking;
        effect.Burst.Shape = ParticleShape.Star;
        effect.Burst.Heart = Color.White;
        effect.Burst.Relief = k_relief;
        effect.Burst.Hollow = 70;
        effect.Burst.Spread = 110;
        effect.Burst.Spin = 300;
        AddGlint(item);
        item.Add<CoinAttractor>().Target = target;
        return effect;
    }

    /// <summary>Four long points for a moment: the eye sees that something is gone before it sees where it went.</summary>
    private static void AddGlint(SceneObject item)
    {
        var glint = item.World.Create("Glint", item).Add<ParticleSystem>();
        glint.PlaysWhenEnabled = false;
        glint.Rate = 0;
        glint.Burst = 1;
        glint.Shape = ParticleShape.Glint;
        glint.IsUpright = true;
        glint.StartSpeed = 0;
        glint.StartSize = 1.7f;
        glint.Growth = s_flashing;
        glint.Lifetime = 0.22f;
        glint.StartColor = Color.Rgb(0xfff6d8);
        glint.EndColor = Color.Rgb(0xfff6d8, 0.6f);
        glint.Hardness = 0.3f;
        glint.SortingBias = -1;
    }

    // A ring of stars that rises around the mascot: below it, there is only the ground.
    private static void BuildStunt(SceneObject item)
    {
        var burst = Build(item, PoolItem.PoolType.StuntFX, count: 14).Burst;
        burst.Shape = ParticleShape.Star;
        burst.Heart = Color.Rgb(0xffee8c);
        burst.Relief = k_relief;
        burst.Spin = 200;
        burst.IsCarried = true;
        burst.StartSpeed = 8;
        burst.Hollow = 75;
        burst.Spread = 105;
        burst.Drift = new Vector3(0, 4, 0);
        burst.StartSize = 0.62f;
        burst.Lifetime = 0.7f;
        burst.Drag = 0.9f;
        burst.Growth = s_shrinking;
        burst.StartColor = Color.Rgb(0xffd21e);
        burst.EndColor = Color.Rgb(0xffb414);
    }

    private static PickupFX Build(SceneObject item, PoolItem.PoolType type, int count)
    {
        var effect = item.Add<PickupFX>();
        effect.Type = type;
        var burst = effect.Burst = item.Add<ParticleSystem>();
        burst.PlaysWhenEnabled = false;
        burst.Rate = 0;
        burst.Burst = count;
        burst.Spread = 180;
        burst.Lifetime = 0.55f;
        burst.Weight = 0.5f;
        burst.Hardness = 0.9f;
        return effect;
    }
}
