/*
 * Builds the plates, hearts and prizes from which the screens and popups of the daily race are put
 * together. The methods create components with their fields already set but their texts still
 * empty, and return them for the caller to keep. Vehicles starts from a Plate and rearranges it,
 * and Rewards makes a row of Reward. Fill later spreads a list over such a fixed set of parts.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Parts that several screens of the daily race use.</summary>
internal static class DailyParts
{
    public const float PlateWidth = 196, k_vehicleHeight = 96, k_vehicleGap = 5;
    public const int k_mostHearts = 3;

    private const float k_rewardHeight = 84;

    /// <summary>
    /// A closed outline in steps of 10 degrees: 37 points, because the last at a full turn repeats
    /// the first. Angle 0 gives (0.5, 0.272), the notch at the top, and half a turn gives (0.5,
    /// 0.95), the tip, so y counts downwards.
    /// </summary>
    private static readonly Sign s_rim = new(0.055f, [[.. Enumerable.Range(0, 37).Select(static i => OnHeart(i * MathF.Tau / 36))]]);

    public static UIDailyChallengeRace Plate()
    {
        var plate = Kit.Panel("Race", Styles.Locked).Size(PlateWidth, 50).Owner.Add<UIDailyChallengeRace>();
        plate.Owner.Require<Panel>().IsHitTarget = false;
        plate.m_number = Kit.Title("", 28, name: "Number").Size(0, 36);
        plate.m_tick = Kit.Sign(Sign.Tick).Size(28, 28);
        plate.m_vehicleName = Kit.Title("", 28, name: "Vehicle").Size(0, 36);
        // The titles start with width 0 and grow with their text, so the line can keep number,
        // tick and name together in the middle.
        plate.m_number.FitsText = plate.m_vehicleName.FitsText = true;
        Kit.Line(8, plate.m_number, plate.m_tick, plate.m_vehicleName).In(plate).At(Corner.Middle, 0, 1, PlateWidth - 16, 36);
        return plate;
    }

    /// <summary>The races of the day in a row of pictures instead of names. Those that are won have a tick.</summary>
    public static UIDailyChallengeRace[] Vehicles() => [.. Enumerable.Range(0, DailyChallengeManager.k_maxChallengesPerSet).Select(static _ =>
    {
        var plate = Plate().Size(112, k_vehicleHeight);
        // The first child is the line with number, tick and name, so nothing may be added to the
        // plate before it. The tick is moved out of the line below, or it would stay hidden with
        // it.
        plate.Owner.Children[0].SetActive(false);
        plate.m_vehicle = Kit.Icon("flag", "Picture").In(plate).At(Corner.Middle, 0, 4, 118, 118);
        plate.m_tick.In(plate).At(Corner.TopRight, 6, 6, 30, 30);
        return plate;
    })];

    /// <summary>A heart for each life that the player can have.</summary>
    public static UIDailyChallengeHeart[] Hearts(Component parent, float size, Color? rim = null)
    {
        // The gap is a fifth of a heart: at size 60, three hearts take 3 * 60 + 2 * 12 = 204.
        var line = Kit.Line(size * 0.2f).In(parent).Fill();
        var hearts = new UIDailyChallengeHeart[k_mostHearts];
        for (int i = 0; i < hearts.Length; i++)
        {
            var heart = hearts[i] = Interface.New<Box>("Heart").Size(size, size).In(line).Owner.Add<UIDailyChallengeHeart>();
            heart.m_heart = Kit.Icon("heart", "Picture").In(heart).Fill();
            // Added after the icon so that the rim lies over its edge.
            Kit.Sign(s_rim, rim).In(heart).Fill();
        }
        return hearts;
    }

    /// <summary>Shows an item in each of these parts, and hides those that are left over.</summary>
    public static void Fill<TPart, TItem>(TPart[] parts, List<TItem> items, Action<TPart, TItem> show) where TPart : Component
    {
        for (int i = 0; i < parts.Length; i++)
        {
            // With 5 parts and 3 items the last two parts are hidden. With 7 items the last two
            // items are left out without an error. A part is active before show is called for it.
            parts[i].Owner.SetActive(i < items.Count);
            if (i < items.Count) show(parts[i], items[i]);
        }
    }

    /// <summary>Along the edge of the icon.</summary>
    private static Vector2 OnHeart(float angle) => new(0.5f + 0.434f * MathF.Sin(angle) * MathF.Abs(MathF.Sin(angle)),
        0.495f - 0.385f * MathF.Cos(angle) + 0.102f * MathF.Cos(2 * angle) + 0.046f * MathF.Cos(3 * angle) + 0.014f * MathF.Cos(4 * angle));

    /// <summary>The panel becomes as wide as the prizes in it.</summary>
    public static UIDailyChallengeReward[] Rewards(Panel panel)
    {
        // Makes as many as a day can ever have, so that showing other prizes needs no new objects.
        UIDailyChallengeReward[] rewards = [.. Enumerable.Range(0, DailyChallengeManager.k_maxRewards).Select(static _ => Reward())];
        Kit.Wrap(panel, 20, 20).With(rewards).Align = Align.Middle;
        return rewards;
    }

    /// <param name="hasKind">Says also what it is.</param>
    public static UIDailyChallengeReward Reward(bool hasKind = true)
    {
        const float Picture = 56;
        var line = Kit.Line(6).Size(0, k_rewardHeight - 14);
        line.FitsContent = true;
        var reward = line.Owner.Add<UIDailyChallengeReward>();
        reward.Owner.Name = "Reward";
        reward.m_image = Kit.Icon("coin", "Picture").Size(Picture, Picture).In(reward);
        // Fills the same square as the picture, as another way to show the prize.
        reward.m_coin = CoinIcon.Build("Coin", Picture).In(reward.m_image).Fill();
        reward.m_label = Kit.Title("", hasKind ? 26 : 36, Styles.Display, "Quantity").Size(0, hasKind ? 30 : 42);
        reward.m_prizeType = Kit.Text("", name: "Kind").Size(0, 24);
        // Without a kind the text is only hidden, so m_prizeType is set in both cases. The
        // quantity then gets larger letters, 36 instead of 26.
        reward.m_prizeType.Owner.SetActive(hasKind);
        reward.m_label.Align = reward.m_prizeType.Align = Align.Start;
        // The heights fit into the 56 of the picture: 30 + 24 = 54 with a kind, and 42 without.
        reward.m_texts = Kit.Column(0, reward.m_label, reward.m_prizeType).Size(0, Picture).In(reward);
        reward.m_texts.Align = Align.Middle;
        reward.m_countText = Kit.Title("", Styles.SmallTitle, Styles.Display, "Count").In(reward.m_image).At(Corner.Bottom, 0, -6, 90, 26);
        return reward;
    }
}
