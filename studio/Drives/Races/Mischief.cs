using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Studio;

/// <summary>A driver who reaches an obstacle like anybody else, and does there what nobody should.</summary>
internal sealed class Mischief
{
    private const float k_farthest = 70, k_nearest = 15, k_edge = 4;        // before the obstacle
    private const float k_around = 8;

    private static readonly (string Name, Func<Mischief, Pedal?> Choose)[] s_habits =
    [
        ("presses anything", habit => habit.PressAnything()),
        ("only brakes", _ => Pedal.Brake),
        ("only holds the gas", _ => Pedal.Gas),
        ("falls asleep", _ => Pedal.None),
        ("stops and waits", habit => habit.StopAndWait()),
        ("drives to and fro", habit => habit.GoToAndFro()),
        ("turns the wrong way in the air", habit => habit.m_truck.AreWheelsGrounded ? null : habit.m_moods.Share() < 0.5f ? Pedal.Brake : Pedal.Gas),
        ("brakes on landing", habit => habit.m_truck.AreWheelsGrounded || habit.m_truck.RigidBodyNear.Velocity.Y < 0 ? Pedal.Brake : null),
        ("changes pedals", habit => habit.ChangePedals()),
    ];

    private readonly TruckController m_truck;
    private readonly SeededRandom m_moods;
    private readonly Driver m_driver;
    private readonly (string Name, Func<Mischief, Pedal?> Choose) m_habit;
    private readonly float m_place, m_patience;

    private Pedal m_pressed;
    private float m_time, m_until;
    private bool m_hasBegun;

    public Mischief(Race race, Power power, SeededRandom moods)
    {
        m_truck = race.Truck;
        m_moods = moods;
        m_habit = moods.Pick(s_habits);
        m_patience = moods.Between(3, 12);
        var obstacle = moods.Pick(race.Level.m_levelSections.FindAll(section => section.m_type is not (LevelSectionType.Hill or LevelSectionType.Checkpoint)));
        m_place = moods.Between(obstacle.m_startPos.X - k_around, obstacle.m_endPos.X + k_around);
        StartBefore(race.Level, obstacle);
        m_driver = new Driver(race.Level, race.Truck, power, moods.Share(), moods.Share(), (ulong)moods.Between(1, int.MaxValue));
    }

    public string Name => m_habit.Name;

    public void Drive()
    {
        m_time += World.FrameSeconds;
        m_driver.Drive();
        m_hasBegun |= m_truck.PlayerPosition > m_place;
        if (m_hasBegun && m_habit.Choose(this) is { } pedal) m_truck.Press(pedal);
    }

    /// <summary>On the last hill from which the obstacle can be reached at speed.</summary>
    private void StartBefore(Level level, LevelSection obstacle)
    {
        float x = obstacle.m_startPos.X - m_moods.Between(k_nearest, k_farthest);
        var hill = level.m_levelSections.FindLast(section => section.m_type == LevelSectionType.Hill && section.m_startPos.X + 2 * k_edge < x);
        if (hill == null || hill.m_endPos.X - hill.m_startPos.X < 3 * k_edge) return;      // from the start line, then
        x = MathF.Min(x, hill.m_endPos.X - k_edge);
        m_truck.ResetPosition(x, level.Line!.HeightAt(x) + m_truck.m_spawnHeight, isReplay: false);
        m_truck.RigidBodyNear.Motion = m_truck.RigidBodyFar.Motion = BodyMotion.Dynamic;
    }

    private Pedal PressAnything()
    {
        if (m_time < m_until) return m_pressed;
        m_until = m_time + m_moods.Between(0.1f, 2.5f);
        return m_pressed = (Pedal)m_moods.Between(0, 3);
    }

    private Pedal ChangePedals()
    {
        if (m_time < m_until) return m_pressed;
        m_until = m_time + m_moods.Between(0.7f, 2);
        return m_pressed = m_pressed == Pedal.Gas ? Pedal.Brake : Pedal.Gas;
    }

    private Pedal? StopAndWait()
    {
        if (m_until == 0 && m_truck.RigidBodyNear.Velocity.X > 1) return Pedal.Brake;
        if (m_until == 0) m_until = m_time + m_patience;
        return m_time < m_until ? Pedal.None : null;
    }

    private Pedal GoToAndFro()
    {
        float way = m_truck.PlayerPosition - m_place;
        if (m_time > m_until || MathF.Abs(way) > k_around)
        {
            m_pressed = way > k_around || way > -k_around && m_pressed == Pedal.Gas ? Pedal.Brake : Pedal.Gas;
            m_until = m_time + m_patience;
        }
        return m_pressed;
    }
}
