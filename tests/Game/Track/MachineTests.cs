using BobbleRally.Studio;
using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

/// <summary>What every obstacle with moving parts must do.</summary>
public sealed class MachineTests
{
    private const float k_runUp = 60, k_start = 32, k_seconds = 7;

    private static readonly DrawbridgeData s_ramp = new() { Angle = 18, Trigger = -14, Opening = 1.2f, Open = 60, InstantRotate = true };

    private static readonly Dictionary<string, SectionData> s_machines = new()
    {
        ["drawbridge"] = new(LevelSectionType.Drawbridge) { Drawbridge = s_ramp },
    };

    public static TheoryData<string> Machines => [.. s_machines.Keys];

    [Theory]
    [MemberData(nameof(Machines))]
    public void The_first_and_the_fifth_behave_alike_in_every_run_and_leave_no_garbage(string name)
    {
        using var game = HeadlessGame.Open();
        SectionData[] piece = [Tracks.Hill(k_runUp), s_machines[name]];
        var level = game.AddLevel(new LevelData("")
        {
            Environment = EnvironmentType.Forest, PreBuild = false, Sections = [.. Enumerable.Repeat(piece, 5).SelectMany(part => part), Tracks.Hill(100)],
        });
        var truck = game.AddVehicle(level);
        float length = level.m_levelSections[2].m_startPos.X;
        var ends = new List<float>();
        for (int run = 0; run < 3; run++)
        {
            foreach (int machine in (int[])[0, 4])
            {
                truck.Drop(machine * length + k_start);
                game.World.Frame();
                level.Track.Reset();
                truck.RightInput = true;
                game.Run(k_seconds);
                ends.Add(truck.PlayerPosition - machine * length);
                Assert.True(!truck.IsDead && ends[^1] > length, $"It ended at {ends[^1]:F0}.");
                truck.RightInput = false;
            }
        }
        Assert.InRange(ends.Max() - ends.Min(), 0, 1.5f);
        game.Run(2);
        Assert.InRange(Garbage.OfFrames(game.World, 10), 0, 500);
    }
}
