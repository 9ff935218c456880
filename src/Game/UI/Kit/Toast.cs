/*
 * Queues messages and shows one at a time: Show starts the chain only when none is running, and
 * the end of each fade-out calls ShowNext for the following one.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Shows short messages one after the other.</summary>
public sealed class Toast : Component
{
    private const float k_stay = 2.2f;

    private readonly Queue<(string Text, string Icon)> m_waiting = new();
    private bool m_isShowing;
    private Vector2? m_place;

    public Label Label { get; internal set; } = null!;
    public Picture Icon { get; internal set; } = null!;

    public void Show(string text, string icon = "bell")
    {
        m_waiting.Enqueue((text, icon));
        if (!m_isShowing) ShowNext();
    }

    private void ShowNext()
    {
        // An empty queue clears the flag, so that the next Show starts the chain again.
        m_isShowing = m_waiting.TryDequeue(out var next);
        if (!m_isShowing) return;
        Label.Text = next.Text;
        Icon.Sprite = Kit.Sprite(next.Icon);
        var place = m_place ??= Owner.Require<Box>().AnchoredPosition;
        // A message takes about 0.3 + 2.2 + 0.2 = 2.7 seconds.
        this.FadeTo(1, 0.15f, from: 0).MoveTo(place, 0.3f, Ease.BackOut, from: place + new Vector2(0, 90), then: () =>
            this.FadeTo(0, 0.2f, wait: k_stay, then: ShowNext));
    }
}
