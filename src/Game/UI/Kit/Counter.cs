using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A number on dark glass with its icon. A new value is counted up to, and the icon beats as coins arrive.</summary>
public sealed class Counter : Component
{
    private const float k_seconds = 0.6f, k_beatSeconds = 0.12f;

    private readonly Dictionary<int, string> m_texts = [];
    private int m_value, m_shown = -1;
    private float m_from, m_elapsed = k_seconds, m_sinceBeat, m_plusRoom;

    public Label Label { get; internal set; } = null!;
    public Picture Icon { get; internal set; } = null!;

    /// <summary>In the icon's place when it counts a vehicle's coins.</summary>
    internal CoinIcon? Coin { get; set; }

    /// <summary>Leads to more of it. None for most.</summary>
    public Button? Plus { get; private set; }

    /// <summary>None: thousands are parted by commas.</summary>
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

    /// <summary>The number takes its room when it isn't there.</summary>
    public void ShowPlus(bool isShown)
    {
        if (Plus == null || Plus.Owner.IsSwitchedOn == isShown) return;
        Plus.Owner.SetActive(isShown);
        MakeRoom(isShown ? 1 : -1);
    }

    /// <param name="room">That the number gives up for it.</param>
    internal void AddPlus(Button plus, float room)
    {
        Plus = plus;
        m_plusRoom = room;
        MakeRoom(1);
    }

    /// <summary>At once, for what a screen opens with.</summary>
    public void Show(int value)
    {
        m_value = value;
        m_elapsed = k_seconds;
        Write(value);
    }

    /// <summary>Writes all numbers that will soon be shown, where there is time for it.</summary>
    public void Prepare(int from, int to)
    {
        m_texts.Clear();
        for (int value = from; value <= to; value++) m_texts[value] = TextOf(value);
    }

    /// <summary>One coin arrives.</summary>
    public void Beat() => Icon.ScaleTo(1, 0.2f, Ease.BackOut, from: 1.15f);

    /// <summary>A coin flies here from a place on the canvas. Whoever sends it sets the value.</summary>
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
