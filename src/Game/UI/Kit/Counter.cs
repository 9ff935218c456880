using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A number on dark glass with an icon. It counts up to a new value, and the icon jumps when coins arrive.</summary>
public sealed class Counter : Component
{
    private const float k_seconds = 0.6f, k_beatSeconds = 0.12f;

    private readonly Dictionary<int, string> m_texts = [];
    private int m_value, m_shown = -1;
    private float m_from, m_elapsed = k_seconds, m_sinceBeat, m_plusRoom;

    public Label Label { get; internal set; } = null!;
    public Picture Icon { get; internal set; } = null!;

    /// <summary>Replaces the icon in a counter for a vehicle's coins.</summary>
    internal CoinIcon? Coin { get; set; }

    /// <summary>A button that leads to the shop. Most counters have none.</summary>
    public Button? Plus { get; private set; }

    /// <summary>If it is null, the number is written with separators for thousands.</summary>
    public Func<int, string>? Format { get; set; }

    public int Value
    {
        get => m_value;
        set
        {
            if (value == m_value) return;
            m_from = MathF.Max(m_shown, 0);
            m_value = value;
            m_elapsed = 0;
            if (m_shown < 0) m_elapsed = k_seconds;
        }
    }

    /// <summary>Without the plus, the number uses its space.</summary>
    public void ShowPlus(bool isShown)
    {
        if (Plus == null || Plus.Owner.IsSwitchedOn == isShown) return;
        Plus.Owner.SetActive(isShown);
        MakeRoom(isShown ? 1 : -1);
    }

    /// <param name="room">The width that the number gives up for the plus.</param>
    internal void AddPlus(Button plus, float room)
    {
        Plus = plus;
        m_plusRoom = room;
        MakeRoom(1);
    }

    /// <summary>Shows the value without counting up, for the state in which a screen opens.</summary>
    public void Show(int value)
    {
        m_value = value;
        m_elapsed = k_seconds;
        Write(value);
    }

    /// <summary>Creates the texts for all numbers that will soon be shown, at a moment when there is time for it.</summary>
    public void Prepare(int from, int to)
    {
        m_texts.Clear();
        for (int value = from; value <= to; value++) m_texts[value] = TextOf(value);
    }

    /// <summary>Makes the icon jump, as when a coin arrives.</summary>
    public void Beat() => Icon.ScaleTo(1, 0.2f, Ease.BackOut, from: 1.15f);

    /// <summary>Lets a coin fly here from a place on the canvas. The caller sets the new value.</summary>
    public void Receive(Vector2 from, float wait = 0) => Owner.GetOrAdd<FlyingCoins>().Send(from, wait);

    protected override void OnAnimate()
    {
        if (m_shown == m_value) return;
        m_elapsed += Time.RealDelta;
        float share = MathF.Min(m_elapsed / k_seconds, 1);
        Write((int)MathF.Round(m_from + (m_value - m_from) * Ease.CubicOut(share)));
        m_sinceBeat += Time.RealDelta;
        if (m_sinceBeat < k_beatSeconds || m_value < m_from) return;
        m_sinceBeat = 0;
        Beat();
    }

    private void MakeRoom(int sign)
    {
        float room = sign * m_plusRoom;
        Label.Box.SizeDelta -= new Vector2(room, 0);
        Label.Box.AnchoredPosition -= new Vector2(room / 2, 0);
    }

    private void Write(int value)
    {
        if (value == m_shown) return;
        m_shown = value;
        Label.Text = m_texts.TryGetValue(value, out string? text) ? text : TextOf(value);
    }

    private string TextOf(int value) => Format?.Invoke(value) ?? Kit.Number(value);
}
