using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// What coins taken in a row are worth together: one figure above the vehicle's nose, out of the mascot's reach, which grows with each coin. When the
/// row is over, a single coin flies from there to the purse. While something else speaks, the sum waits, and is shown afterwards.
/// </summary>
internal sealed class CoinSum(Component figure, Label text, CoinIcon icon, Counter purse)
{
    private const float k_growth = 0.02f, k_largest = 1.25f, k_pulse = 1.3f;
    private const float k_room = 130, k_top = 118;
    private const float k_beat = 0.2f, k_shortest = 0.5f, k_calm = 0.2f;      // seconds

    private readonly NumberTexts m_sums = new(static sum => $"+{sum}");
    private readonly Queue<(int Amount, double At)> m_coming = new();
    private readonly PlaceByVehicle m_place = new(figure.Owner.Require<Box>(), k_room, k_top);
    private int m_sum, m_coins;
    private double m_latest, m_shownSince, m_freeFrom;

    /// <summary>Creates the texts for all sums in advance, as there is no time for it during the race.</summary>
    public void Prepare(int most) => m_sums.Prepare(most);

    public void Begin()
    {
        m_coming.Clear();
        Forget();
        figure.Switch(false);
    }

    /// <summary>The coin's own figure is on its way here.</summary>
    public void Add(int amount, Time time) => m_coming.Enqueue((amount, time.Now));

    /// <param name="mayShow">False while there is something else to read.</param>
    public void Follow(TruckController truck, bool mayShow, Time time)
    {
        if (!mayShow) m_freeFrom = time.Now + k_calm;
        if (m_coming.Count == 0 && m_coins == 0) return;
        m_place.Follow(truck, time.Delta);
        while (m_coming.TryPeek(out var coin) && time.Now > coin.At + PickupFX.k_flight) Count(m_coming.Dequeue());
        if (m_coins == 0) return;
        if (time.Now < m_freeFrom) figure.Switch(false);
        else if (!figure.IsThere()) Show(time);
        else if (m_coming.Count == 0 && time.Now > Math.Max(m_latest + CoinStreak.k_pause, m_shownSince + k_shortest)) Bank();
    }

    private void Count((int Amount, double At) coin)
    {
        m_coins++;
        m_latest = coin.At;
        text.Text = m_sums[m_sum += coin.Amount];
        Beat();
    }

    private void Show(Time time)
    {
        m_shownSince = time.Now;
        icon.Colours = purse.Coin!.Colours;
        figure.Switch(true);
        Beat();
    }

    private void Beat()
    {
        float size = MathF.Min(1 + m_coins * k_growth, k_largest);
        figure.ScaleTo(size, k_beat, Ease.BackOut, from: size * k_pulse);
    }

    private void Bank()
    {
        purse.Receive(icon.Owner.Require<Box>().ToCanvas(Vector2.Zero));
        figure.Switch(false);
        Forget();
    }

    private void Forget()
    {
        m_place.Forget();
        m_sum = m_coins = 0;
    }
}
