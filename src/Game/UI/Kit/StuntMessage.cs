/*
 * Pops up a text with its prize, then lifts both away while they fade.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed class StuntMessage : Component
{
    private const float k_stay = 0.9f, k_rise = 40;

    /// <summary>
    /// Kept from the first call, as each run leaves the box k_rise higher.
    /// </summary>
    private Vector2? m_place;

    public Label Text { get; internal set; } = null!;
    public Label Prize { get; internal set; } = null!;

    public void Show(string text, int prize)
    {
        var place = m_place ??= Owner.Require<Box>().AnchoredPosition;
        (Text.Text, Prize.Text) = (text, $"+{Kit.Number(prize)}");
        // The rise waits 0.9 + 0.08 seconds, to start with the fade-out.
        this.FadeTo(1, 0.08f, from: 0, then: () => this.FadeTo(0, 0.25f, wait: k_stay))
            .ScaleTo(1, 0.18f, Ease.BackOut, from: 1.3f)
            .MoveTo(place + new Vector2(0, k_rise), 0.25f, Ease.QuadIn, from: place, wait: k_stay + 0.08f);
    }
}
