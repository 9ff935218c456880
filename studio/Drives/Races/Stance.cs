using System.Globalization;
using Engine;

namespace BobbleRally.Studio;

/// <summary>How a vehicle stands on its wheels while an ordinary driver races: what its springs bear, and which stunts that makes.</summary>
internal sealed class Stance(Race race, string vehicle)
{
    private const float k_touch = 0.01f, k_seen = 0.05f;
    private const float k_level = 8;        // degrees against the ground; less is no stunt

    private readonly float m_stop = VehicleData.Find(race.World, vehicle)!.SuspensionStop;
    private readonly List<string> m_stunts = [];
    private int m_frames, m_atStop, m_beyond, m_raised;
    private float m_deepest, m_highest;

    public static void Print(string stage, string vehicle)
    {
        int level = Drive.PartsOn(stage);
        int[] parts = [level, level, level, level];
        var power = new Power(vehicle, Race.HandlingOf(vehicle, parts));
        Stance stance = null!;
        var outcome = Race.Run(stage, vehicle, parts, race =>
        {
            stance = new Stance(race, vehicle);
            EventRouter.Global.Subscribe((_, stunt) => stance.Remember((string)stunt!), UIEventCode.StuntStart);
            var drive = Skill.Ordinary.Steer(race, power, day: 1);
            return () =>
            {
                drive();
                stance.Watch();
            };
        });
        Console.WriteLine($"{stage,-9}{vehicle,-12}{outcome.End,-9}{outcome.Distance,5} m   {stance}");
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"springs at their end in {(float)m_atStop / m_frames,5:P1} and beyond it in {(float)m_beyond / m_frames,5:P1}, pressed {m_deepest:F2} at most;"
        + $" {m_raised * World.FrameSeconds:F1} s on the rear wheels, up to {m_highest:F0}°; "
        + $"{(m_stunts.Count == 0 ? "no stunt" : string.Join(", ", m_stunts))}");

    private void Remember(string stunt) =>
        m_stunts.Add($"{stunt["Stunt".Length..]} {race.Truck.PlayerPosition:F0} m{(MathF.Abs(Lean()) < k_level ? " LEVEL" : "")}");

    private void Watch()
    {
        var truck = race.Truck;
        float pressed = truck.m_axles.SelectMany(axle => axle.m_sides).Max(side => side.m_wheelJoint!.Translation);
        m_frames++;
        m_deepest = MathF.Max(m_deepest, pressed);
        if (pressed > m_stop - k_touch) m_atStop++;
        if (pressed > m_stop + k_seen) m_beyond++;
        if (!truck.StandsBehind || truck.StandsInFront || Lean() < k_level) return;
        m_raised++;
        m_highest = MathF.Max(m_highest, Lean());
    }

    private float Lean()
    {
        const float reach = 1.5f;
        var body = race.Truck.RigidBodyNear;
        var line = race.Level.Line!;
        float slope = MathF.Atan2(line.HeightAt(body.Position.X + reach) - line.HeightAt(body.Position.X - reach), 2 * reach);
        return MathF.IEEERemainder(body.Angle - float.RadiansToDegrees(slope), 360);
    }
}
