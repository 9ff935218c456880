using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// What coins taken in a row are worth together: one figure above the vehicle's nose, out of the mascot's reach, which grows with each coin. When the
/// row is over, a single coin flies from there to the purse. While something else speaks, the sum waits, and is shown afterwards.
/// </summary>
internal sealed class CoinSum(Component figure, Label text, CoinIcon icon, Counter purse)
{
    private const float k_growth = 0.035f, k_largest = 1.4f, k_pulse = 1.3f;
    private const float k_room = 115, k_top = 128;
    private const float k_beat = 0.2f, k_shortest = 0.5f, k_calm = 0.2f;      // seconds

    // Above the nose even where the vehicle climbs.
    private static readonly Vector2 s_direction = Vector2.Normalize(new(0.6f, 1));

    private readonly NumberTexts m_sums = new(static sum => $"+{sum}");
    private readonly PlaceByVehicle m_place = new(figure.Owner.Require<Box>(), s_direction, k_room, k_top);
    private int m_sum, m_coins;
    private double m_latest, m_shownSince, m_freeFrom;

    /// <summary>Creates the texts for all sums in advance, as there is no time for it during the race.</summary>
    public void Prepare(int most) => m_sums.Prepare(most);

    public void Begin()
    {
        Forget();
        figure.Switch(false);
    }

    public void Add(int amount, Time time)
    {
        m_coins++;
        m_latest = time.Now;
        text.Text = m_sums[m_sum += amount];
        Beat();
    }

    /// <param name="mayShow">False while there is something else to read.</param>
    public void Follow(TruckController truck, bool mayShow, Time time)
    {
        if (!mayShow) m_freeFrom = time.Now + k_calm;
        if (m_coins == 0) return;
        m_place.Follow(truck, time.Delta);
        if (time.Now < m_freeFrom) figure.Switch(false);
        else if (!figure.IsThere()) Show(time);
        else if (time.Now > Math.Max(m_latest + CoinStreak.k_pause, m_shownSince + k_shortest)) Bank();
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
