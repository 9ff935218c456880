using Engine;

namespace BobbleRally.Studio;

/// <summary>The same keys, pressed in the same frames: however many pictures are drawn meanwhile, the vehicle must end at the same place.</summary>
internal sealed class KeyDrive : Component
{
    // The way to the hills is the same for all, and isn't filmed.
    private const int k_unseen = 180, k_frames = 240;

    private readonly record struct Keys(bool Gas, bool Brake);

    private List<Keys> m_keys = [];
    private TruckController m_truck = null!;
    private Pilot? m_pilot;
    private int m_frame;

    private string End { get; set; } = "";
    private int Pictures { get; set; }

    /// <param name="picturesPerSecond">0: there is no window.</param>
    public static void Print(string vehicle, int picturesPerSecond)
    {
        var keys = new List<Keys>();
        Drive(vehicle, keys, isRecording: true, picturesPerSecond: 0);
        var drive = Drive(vehicle, keys, isRecording: false, picturesPerSecond);
        Console.WriteLine($"{drive.End}\n{drive.Pictures} pictures");
    }

    private static KeyDrive Drive(string vehicle, List<Keys> keys, bool isRecording, int picturesPerSecond)
    {
        using var world = new World(Studio.Drive.Setup with { Quality = 0 });
        using var visit = world.Enter();
        GameScenes.AddTo(world);
        world.Own<DeveloperStart>().Vehicle = vehicle;
        world.Scenes.Load(ProvingGround.Scene);
        world.Frame();
        var drive = world.Create("Keys").Add<KeyDrive>();
        drive.m_keys = keys;
        drive.m_truck = world.FindObject(TruckController.k_playerName)!.Require<TruckController>();
        if (isRecording) drive.m_pilot = new Pilot(drive.m_truck, Game.Level!.Line!.HeightAt);
        while (!world.WantsToQuit && (picturesPerSecond == 0 || drive.m_frame < k_unseen)) world.Frame();
        if (!world.WantsToQuit) Show(world, picturesPerSecond);
        return drive;
    }

    private static void Show(World world, int picturesPerSecond)
    {
        using var window = new Window(world, new WindowSetup { Width = 320, Height = 180, IsUncapped = true });
        world.Own<Pace>().PicturesPerSecond = picturesPerSecond;
        window.Run();
    }

    protected override void OnFrame()
    {
        if (m_pilot != null) Record(m_pilot);
        if (m_frame < k_frames) Press(m_keys[m_frame]);
        if (++m_frame == k_frames) Finish();
    }

    private void Record(Pilot pilot)
    {
        pilot.Steer();
        m_keys.Add(new Keys(m_truck.RightInput, m_truck.LeftInput));
    }

    private void Press(Keys keys)
    {
        World.Input.Feed(Key.Right, keys.Gas);
        World.Input.Feed(Key.Left, keys.Brake);
    }

    // The window may still owe a frame or two, which don't count.
    private void Finish()
    {
        var body = m_truck.RigidBodyNear;
        End = $"{body.Position.X:R} {body.Position.Y:R} {body.Angle:R}";
        Pictures = World.Screen.Statistics.Pictures;
        World.WantsToQuit = true;
    }
}
