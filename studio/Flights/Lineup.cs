using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// All vehicles side by side with what they have earned: all parts, plain and in each metal, and the same supercharged. Nothing may be in the way of
/// another.
/// </summary>
internal sealed class Lineup : Component
{
    private const int k_inRow = 5;
    private const float k_apart = 6, k_behind = 8.5f, k_settling = 2.5f;

    private Color?[] m_metals = [];

    private string m_folder = "";

    public static void Take(string folder, int quality)
    {
        Directory.CreateDirectory(folder);
        using var world = new World(new WorldSetup { ContentFolder = "content", Quality = quality });
        using var visit = world.Enter();
        using var window = new Window(world, new WindowSetup { Title = "Honours", Width = 2400, Height = 1000, IsUncapped = true });
        world.Create("Camera", camera =>
        {
            camera.Add<Lineup>().m_folder = folder;
            camera.Add<Camera>().FieldOfView = 14;
            camera.Pose = Pose.Looking(new Vector3(0, 19, -44), new Vector3(-0.4f, 1.6f, 4.2f));
        });
        window.Run();
    }

    protected override void OnStarted() => Run(TakeAll());

    private Color? MetalOf(int level) => World.Resources.Find<PrestigeData>("prestige")?.Lists[0].GetItemFromLevel(level)?.TruckColour;

    private IEnumerator TakeAll()
    {
        m_metals = [null, MetalOf(1), MetalOf(2), MetalOf(3)];
        var vehicles = VehicleData.AllNames(World).Select(Place).ToList();
        yield return Wait.Seconds(k_settling);
        foreach (bool isSupercharged in (bool[])[false, true])
            for (int metal = 0; metal < m_metals.Length; metal++)
            {
                foreach (var vehicle in vehicles) vehicle.Honours = new Honours(isSupercharged, m_metals[metal]) { Growth = Growth.At(7, 7, 7, 7) };
                yield return Wait.Seconds(0.5f);
                yield return World.Screen.SaveScreenshot(Path.Combine(m_folder, $"{(isSupercharged ? "supercharged" : "plain")}-{metal}.png"));
            }
        World.WantsToQuit = true;
    }

    private DisplayVehicle Place(string name, int number)
    {
        var place = new Vector3((number % k_inRow - (k_inRow - 1) / 2f) * k_apart, 0, number / k_inRow * k_behind);
        var pose = Pose.At(place) with { Rotation = Pose.Turn(0, 25) };
        return World.Create(name, owner => DisplayVehicle.AddTo(owner, VehicleData.Find(World, name)!), localPose: pose).Require<DisplayVehicle>();
    }
}
