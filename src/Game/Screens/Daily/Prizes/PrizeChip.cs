using Engine;

namespace BobbleRally;

/// <summary>One of the day's prizes in the row at the bottom. The one that is being paid is yellow.</summary>
internal sealed class PrizeChip : Component
{
    private static readonly PanelStyle
        s_current = Styles.Yellow with { Radius = 24, Border = 4, Lip = 4, Edge = 0xffffff },
        s_other = Styles.Glass with { Radius = 24, Border = 3, Alpha = 0.95f };

    public UIDailyChallengeReward Reward { get; private set; } = null!;

    public bool IsCurrent
    {
        set
        {
            Owner.Require<Panel>().Style = value ? s_current : s_other;
            Reward.m_label.Style = value ? Styles.On(Styles.Yellow) : Styles.Display;
            if (value) this.ScaleTo(1, 0.25f, Ease.BackOut, from: 0.8f);
        }
    }

    public static PrizeChip Build()
    {
        var chip = Kit.Panel("Prize", s_other).Size(140, 78).Owner.Add<PrizeChip>();
        chip.Reward = DailyParts.Reward().In(chip).At(Corner.Middle, 0, 0, 120, 70);
        chip.Reward.m_prizeType.Owner.SetActive(false);     // the large number above shows it already
        return chip;
    }
}
