using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>Vehicles as pictures that can stand on any ground: each is taken on black and on white, and what differs was see-through.</summary>
internal sealed class Portrait : Component
{
    private const int k_taken = 1024, k_size = 512;
    private const float k_settling = 2;

    private Camera m_camera = null!;
    private string? m_outlines;

    /// <summary>For the interface.</summary>
    public static void TakeAll() => Open(new Vector3(10, 4.6f, -15), outlines: null);

    /// <summary>From the side, as in a race, to see whether any two are mistaken for one another when they are small.</summary>
    public static void TakeOutlines(string folder)
    {
        Directory.CreateDirectory(folder);
        Open(new Vector3(0.1f, 2.2f, -20), folder);
    }

    private static void Open(Vector3 eye, string? outlines)
    {
        using var world = new World(new WorldSetup { ContentFolder = "content", Quality = 2 });
        using var visit = world.Enter();
        using var window = new Window(world, new WindowSetup { Title = "Portraits", Width = k_taken, Height = k_taken });
        world.Create("Camera", camera =>
        {
            var portrait = camera.Add<Portrait>();
            (portrait.m_camera, portrait.m_outlines) = (camera.Add<Camera>(), outlines);
            portrait.m_camera.FieldOfView = 20;
            camera.Pose = Pose.Looking(eye, new Vector3(0.1f, 1.3f, 0));
        });
        window.Run();
    }

    protected override void OnStarted() => Run(m_outlines == null ? TakeEach() : TakeEachOutline());

    private IEnumerator TakeEachOutline()
    {
        foreach (string name in VehicleData.AllNames(World)) yield return Take(name, hasMascot: false, Path.Combine(m_outlines!, $"{name}.png"));
        World.WantsToQuit = true;
    }

    private IEnumerator TakeEach()
    {
        foreach (string name in VehicleData.AllNames(World))
        {
            string body = VehicleData.Find(World, name)!.Art.Body;
            yield return Take(name, hasMascot: false, $"content/pictures/{name}Profile.png");
            File.Copy($"content/pictures/{name}Profile.png", $"content/icons/toy-{body}.png", overwrite: true);
        }
        yield return Take(Truck.k_defaultTruckType, hasMascot: true, "content/icons/toy-driver.png");
        World.WantsToQuit = true;
    }

    private IEnumerator Take(string name, bool hasMascot, string file)
    {
        var vehicle = World.Create(name, owner => DisplayVehicle.AddTo(owner, VehicleData.Find(World, name)!));
        if (!hasMascot)
            foreach (var part in vehicle.Children[0].Children)
                if (part.Name.StartsWith("Pole", StringComparison.Ordinal) || part.Name == "Mascot") part.SetActive(false);
        yield return Wait.Seconds(k_settling);
        vehicle.Children[0].Require<SwayingMascot>().IsEnabled = false;         // or it would move between the two pictures
        string folder = Path.GetTempPath(), onBlack = Path.Combine(folder, "portrait-black.png"), onWhite = Path.Combine(folder, "portrait-white.png");
        yield return TakeOn(Color.Black, onBlack);
        yield return TakeOn(Color.White, onWhite);
        PngFile.CutOut(onBlack, onWhite, file, k_size);
        vehicle.Destroy();
    }

    private IEnumerator TakeOn(Color backdrop, string file)
    {
        m_camera.Backdrop = backdrop;
        yield return null;
        yield return World.Screen.SaveScreenshot(file);
    }
}
