using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// All vehicles with their parts at levels 1, 3, 5 and 7, on one sheet: plain, supercharged, and in each metal. At a glance, the four have to be in order,
/// and nothing may be in the way of another.
/// </summary>
internal sealed class GrowthChart : Component
{
    private const int k_inRow = 2;      // vehicles, each of them four times
    private const float k_apart = 7.1f, k_above = 5.7f, k_settling = 2, k_far = 400;

    private static readonly int[] s_levels = [1, 3, 5, 7];

    // As in the garage, from behind, and as in a race.
    private static readonly (string Name, float Turn)[] s_views = [("garage", 33), ("behind", 145), ("race", 0)];

    private string m_folder = "";

    public static void Take(string folder, int quality)
    {
        Directory.CreateDirectory(folder);
        using var world = new World(new WorldSetup { ContentFolder = "content", Quality = quality });
        using var visit = world.Enter();
        using var window = new Window(world, new WindowSetup { Title = "Levels", Width = 2520, Height = 1270, IsUncapped = true });
        world.Create("Camera", camera =>
        {
            camera.Add<GrowthChart>().m_folder = folder;
            camera.Add<Camera>().FieldOfView = 14.4f;
            camera.Add<Atmosphere>().Air = new Air { FogStart = k_far };
            camera.Pose = Pose.Looking(new Vector3(0, 38, -112), new Vector3(0, 2 * k_above + 2.2f, 0));
        });
        window.Run();
    }

    protected override void OnStarted() => Run(TakeAll());

    private IEnumerator TakeAll()
    {
        var vehicles = VehicleData.AllNames(World).SelectMany((name, number) => s_levels.Select((level, place) => Place(name, level, number, place))).ToList();
        var metals = World.Resources.Find<PrestigeData>("prestige")!.Lists[0];
        var looks = new Dictionary<string, Honours> { ["plain"] = default, ["supercharged"] = new(IsSupercharged: true, Metal: null) };
        for (int level = 1; metals.GetItemFromLevel(level) is { } metal; level++) looks[$"metal-{level}"] = new(IsSupercharged: false, metal.TruckColour);
        foreach (var (look, honours) in looks)
            foreach (var (name, turn) in s_views)
            {
                foreach (var vehicle in vehicles)
                {
                    vehicle.Owner.LocalRotation = Pose.Turn(0, turn);
                    vehicle.Honours = honours with { Growth = vehicle.Honours.Growth };
                }
                yield return Wait.Seconds(k_settling);
                yield return World.Screen.SaveScreenshot(Path.Combine(m_folder, $"{name}-{look}.png"));
            }
        World.WantsToQuit = true;
    }

    // One row hangs above the other.
    private DisplayVehicle Place(string name, int level, int number, int place)
    {
        int column = number % k_inRow * s_levels.Length + place;
        var pose = Pose.At((column - (k_inRow * s_levels.Length - 1) / 2f) * k_apart, (4 - number / k_inRow) * k_above);
        var vehicle = World.Create(name, owner => DisplayVehicle.AddTo(owner, VehicleData.Find(World, name)!), localPose: pose).Require<DisplayVehicle>();
        vehicle.Honours = new Honours { Growth = Growth.At(level, level, level, level) };
        return vehicle;
    }
}
