/*
 * Shows a short praise for an upgraded part, with texts looked up by the part's number, then fades
 * it out while it moves on by k_rise.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Says under the vehicle what has just got better, and leaves by itself.</summary>
public sealed class GaragePraise : Component
{
    private const float k_stay = 1.8f, k_rise = 24;

    private Vector2? m_place;

    public Label Headline { get; internal set; } = null!;
    public Label Text { get; internal set; } = null!;

    public void Show(UpgradeLibrary.UpgradePart part)
    {
        // Remembered at the first call. A later call may find the box moved by the last animation,
        // and would otherwise start from there.
        var place = m_place ??= Owner.Require<Box>().AnchoredPosition;
        Headline.Text = BraskCore.Localise(UIUpgradeInfo.k_upgradeNameTitles[(int)part]);
        Text.Text = BraskCore.Localise(UIUpgradeInfo.k_upgradePromises[(int)part]);
        // Fades in by 0.08 s and stays until 1.88 s. The fade out and the move then share the same
        // 0.25 s.
        this.FadeTo(1, 0.08f, from: 0, then: () => this.FadeTo(0, 0.25f, wait: k_stay))
            .ScaleTo(1, 0.24f, Ease.BackOut, from: 1.35f)
            .MoveTo(place + new Vector2(0, k_rise), 0.25f, Ease.QuadIn, from: place, wait: k_stay + 0.08f);
    }
}
