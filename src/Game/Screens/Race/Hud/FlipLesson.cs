using Engine;

namespace BobbleRally;

/// <summary>
/// From the second race on, until the first flip: at the start it says how to flip, and in the air a finger shows when to press again.
/// </summary>
/// <param name="words">Say how.</param>
/// <param name="finger">Points to the gas.</param>
internal sealed class FlipLesson(Component words, Label text, Component finger)
{
    // A hop over a ridge is too short to do anything in it.
    private const float k_hop = 0.25f, k_reading = 5;

    private bool m_isDue;
    private double m_flyingSince;
    private DeviceInUse? m_device;

    public void Begin()
    {
        m_isDue = !Game.Player.HasFlipped && Game.SetLibrary.TotalNumRuns > 0 && !Game.RaceMode.IsReplay;
        m_device = null;
        words.Switch(m_isDue);
        finger.Switch(false);
    }

    public void Follow(Level level, TruckController truck, Time time)
    {
        if (!m_isDue) return;
        if (m_device != Game.GameController?.Device) Explain();
        if (words.IsThere() && level.RaceTime > k_reading) words.Vanish();
        if (truck.AreWheelsGrounded || truck.AreShellsGrounded) m_flyingSince = time.Now;
        bool isFlying = time.Now > m_flyingSince + k_hop && !truck.IsDead;
        if (isFlying == finger.IsThere()) return;
        if (isFlying) finger.Appear();
        else finger.Vanish();
    }

    /// <summary>True for the first flip of all.</summary>
    public bool Praise(string stunt)
    {
        if (Game.Player.HasFlipped || stunt is not ("StuntFlip" or "StuntBackFlip")) return false;
        m_isDue = false;
        words.Vanish();
        finger.Vanish();
        return Game.Player.HasFlipped = true;
    }

    private void Explain()
    {
        m_device = Game.GameController?.Device;
        text.Text = BraskCore.LocaliseFormat("RACE_FLIP", ControlTexts.Gas);
    }
}
