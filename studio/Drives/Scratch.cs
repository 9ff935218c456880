using Engine;
namespace BobbleRally.Studio;
internal static class Scratch
{
    public static void Trace(string track, string vehicle, float from, int seed, Skill? skill)
    {
        var power = new Power(vehicle);
        float time = 0;
        TrackDrive.Trace(track, vehicle, (level, truck) =>
        {
            Action steer = skill == null ? () => truck.RightInput = --seed <= 0 : new Driver(level, truck, power, skill.Level, skill.NerveOn(seed), (ulong)seed).Drive;
            int n = 0;
            return () =>
            {
                steer();
                time += World.FrameSeconds;
                var arm = level.Track.FindAssets<SeeSawSmashSection>().FirstOrDefault(s => s.Owner.Layer == CollisionLayers.Only(CollisionLayers.k_player));
                if (truck.PlayerPosition > from && n++ % 6 == 0)
                    Console.WriteLine($"{time,6:F1} x {truck.PlayerPosition,6:F1} y {truck.PlayerHeight,6:F1} angle {truck.RigidBodyNear.Angle,6:F0} v {truck.RigidBodyNear.Velocity.X,5:F1} {truck.RigidBodyNear.Velocity.Y,5:F1} {(truck.RightInput ? "G" : truck.LeftInput ? "B" : "-")} {(truck.AreWheelsGrounded ? "ground" : "air")} {(arm == null ? "" : $"ladle {arm.Owner.LocalPose.Angle:F0} {(arm.m_button.IsPressed ? "pressed" : "")} pad {arm.m_button.Owner.LocalPosition.Y:F2} at {arm.m_button.Owner.Position.X:F1} {arm.m_button.Owner.Position.Y:F1} wheels {string.Join(" ", truck.m_axles.Select(axle => $"{axle.m_left.m_wheelCollider.Position.X:F1},{axle.m_left.m_wheelCollider.Position.Y:F1}"))}")}");
            };
        });
    }
}
