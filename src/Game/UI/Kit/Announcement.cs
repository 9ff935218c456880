using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Good news in large letters, with a line below. It rises and disappears by itself.</summary>
public sealed class Announcement : Component
{
    private const float k_rise = 40, k_stay = 1.8f, k_verdict = 1.9f, k_verdictStay = 1.1f;

    private Vector2? m_place;

    public Label Headline { get; internal set; } = null!;
    public Label Text { get; internal set; } = null!;

    /// <summary>Seconds for which it can be read.</summary>
    public float Stay => k_stay;

    public bool IsShown => Owner.Get<Group>() is { Alpha: > 0 };

    public void Show(string headline, string text) => Show(headline, text, size: 1, Stay);

    /// <summary>The result of a race, much larger. It has disappeared when the screen with the results comes, which says it again.</summary>
    public void ShowVerdict(string verdict) => Show(verdict, "", k_verdict, k_verdictStay);

    /// <summary>Shows a text that stays until it is ended.</summary>
    public void Keep(string headline, string text)
    {
        Owner.Require<Box>().AnchoredPosition = m_place ??= Owner.Require<Box>().AnchoredPosition;
        Headline.Text = headline;
        Text.Text = text;
        this.FadeTo(1, 0.08f, from: 0).ScaleTo(1, 0.18f, Ease.BackOut, from: 1.3f);
    }

    public void End() => this.FadeTo(0, 0.1f);

    private void Show(string headline, string text, float size, float stay)
    {
        var place = m_place ??= Owner.Require<Box>().AnchoredPosition;
        Headline.Text = headline;
        Text.Text = text;
        this.FadeTo(1, 0.08f, from: 0, then: () => this.FadeTo(0, 0.25f, wait: stay))
            .ScaleTo(size, 0.18f, Ease.BackOut, from: 1.3f * size)
            .MoveTo(place + new Vector2(0, k_rise), 0.25f, Ease.QuadIn, from: place, wait: stay + 0.08f);
    }
}
