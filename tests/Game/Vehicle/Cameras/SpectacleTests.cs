/*
 * Drives different vehicles through a loop, a switchback or a pulley and checks in every frame of
 * that section that body and mascot stay in the free part of the screen. The track gives each a
 * run-up and a booster first, so that they arrive with speed.
 */
using System.Numerics;
using BobbleRally.Studio;
using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

public sealed class SpectacleTests
{
    [Theory]
    [InlineData("SandHopper", LevelSectionType.Loop, LoopType.Standard)]
    [InlineData("Tank", LevelSectionType.Loop, LoopType.Double)]
    [InlineData("BigRig", LevelSectionType.Switchback, LoopType.Standard)]
    [InlineData("Micro", LevelSectionType.PowerPulley, LoopType.Standard)]
    public void Vehicle_and_mascot_stay_clear_of_edges_and_pedals_and_a_loop_does_not_swing_the_land(string vehicle, LevelSectionType type, LoopType loop)
    {
        const float RunUp = 120, Back = -2;
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(new LevelData("")
        {
            Environment = EnvironmentType.Forest,
            Sections = [Tracks.Hill(RunUp), new(LevelSectionType.Booster) { Force = 60 }, new(type) { Loop = loop }, Tracks.Hill(100)],
        });
        var section = level.m_levelSections.Find(section => section.m_type == type)!;
        var truck = game.AddVehicle(level, vehicle: vehicle);
        truck.Drop(20);
        var driver = new Driver(level, truck, new Power(vehicle));
        var camera = Camera.Main!;
        for (float time = 0; time < 30 && truck.PlayerPosition < section.m_endPos.X; time += World.FrameSeconds)
        {
            float before = camera.Owner.Position.X;
            driver.Drive();
            game.World.Frame();
            // The run-up is driven but not judged; the checks begin where the section does.
            if (truck.PlayerPosition < section.m_startPos.X) continue;
            foreach (var part in (Vector3[])[truck.SeenBody.Position, truck.PlaceOfMascot!.Value])
            {
                var seen = camera.ToScreen(part);
                Assert.InRange(seen.X / game.World.Screen.Size.X, 0.12f, 0.85f);
                Assert.InRange(seen.Y / game.World.Screen.Size.Y, 0.18f, 0.9f);
            }
            // In a loop the vehicle itself travels backwards for a while. The camera may follow
            // that at no more than 2 m/s, which is about 0.07 m in a frame.
            if (type == LevelSectionType.Loop) Assert.InRange((camera.Owner.Position.X - before) / World.FrameSeconds, Back, float.MaxValue);
        }
        Assert.False(truck.IsDead);
        // The time limit of 30 s also ends the drive, so this makes sure that the section was
        // really passed.
        Assert.True(truck.PlayerPosition >= section.m_endPos.X);
    }
}
