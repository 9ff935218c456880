using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>Vehicles and toys as pictures that can stand on any ground: each is taken on black and on white, and what differs was see-through.</summary>
internal sealed class Portrait : Component
{
    private const int k_taken = 2048, k_size = 512, k_largeSize = 720, k_iconSize = 256, k_trimSize = 256;
    private const float k_settling = 2;

    /// <summary>With less of the sky's pale light than outside: on the ground of a button, colours have to be strong.</summary>
    private static readonly Air s_light = new() { SunPower = 2.9f, SkyPower = 0.42f, GroundPower = 0.4f };

    private Camera m_camera = null!;
    private Func<Portrait, IEnumerator> m_sitting = null!;

    /// <summary>All pictures of toys that the interface shows.</summary>
    public static void TakeAll() => Open(new Vector3(10, 4.6f, -15), portrait => portrait.TakeEach());

    /// <summary>Medals, faces, what popups are about, and the hand that points: the interface needs no more than their pictures.</summary>
    public static void TakeModels(string[] models) => Open(default, portrait => portrait.TakeEachModel(models));

    /// <summary>
    /// All vehicles with their parts at levels 1, 3, 5 and 7: plain, supercharged, and in each metal. The four have to be in order, and nothing may be in
    /// the way of another.
    /// </summary>
    public static void TakeLevels(string folder)
    {
        Directory.CreateDirectory(folder);
        Open(default, portrait => portrait.TakeEachLevel(folder));
    }

    /// <summary>For the time of these pictures, the models belong to the content.</summary>
    public static void Invite(string models, Action<string[]> take)
    {
        var guests = Directory.GetFiles(models, "*.glb")
            .ToDictionary(static model => model, static model => Path.Combine("content/models", Path.GetFileName(model)));
        foreach (var (model, place) in guests) File.Copy(model, place, overwrite: true);
        try
        {
            take([.. guests.Keys.Select(Path.GetFileNameWithoutExtension)!]);
        }
        finally
        {
            foreach (string place in guests.Values) File.Delete(place);
        }
    }

    /// <summary>The mascot as large as it gets, for studio/icon.</summary>
    public static void TakeMascot(string file) => Open(default, portrait => portrait.TakeMascotAlone(file));

    private static void Open(Vector3 eye, Func<Portrait, IEnumerator> sitting)
    {
        using var world = new World(new WorldSetup { ContentFolder = "content", Quality = 2 });
        using var visit = world.Enter();
        using var window = new Window(world, new WindowSetup { Title = "Portraits", Width = k_taken, Height = k_taken, IsUncapped = true });
        world.Create("Camera", camera =>
        {
            var portrait = camera.Add<Portrait>();
            portrait.m_camera = camera.Add<Camera>();
            portrait.m_sitting = sitting;
            camera.Add<Atmosphere>().Air = s_light;
            portrait.m_camera.FieldOfView = 20;
            portrait.m_camera.IsRetouched = false;
            camera.Pose = Pose.Looking(eye, new Vector3(0.1f, 1.3f, 0));
        });
        window.Run();
    }

    protected override void OnStarted() => Run(m_sitting(this));

    private IEnumerator TakeMascotAlone(string file)
    {
        const float Height = 1.12f, Distance = 6;
        var middle = new Vector3(0, Height, 0);
        m_camera.FieldOfView = 15.5f;
        m_camera.Owner.Pose = Pose.Looking(new Vector3(0.22f, 0.08f, -1) * Distance + middle, middle);
        yield return Take([("mascot", Pose.Identity with { Rotation = Pose.Turn(0, 90) })], file, k_taken);
        World.WantsToQuit = true;
    }

    private IEnumerator TakeEachModel(string[] models)
    {
        foreach (string model in models)
        {
            bool isToy = model.Split('_') is ["topic" or "figure" or "clap", _];
            var middle = isToy ? 1.25f * Vector3.UnitY : Vector3.Zero;
            m_camera.Owner.Pose = Pose.Looking(middle + new Vector3(-0.9f, 0.7f, isToy ? -10.6f : -9), middle);
            yield return model.Split('_') switch
            {
                ["topic", var topic] => TakeToys(model, topic, $"content/pictures/topics/{topic}.png"),
                ["figure", var name] => TakeToys(model, name, $"content/pictures/face-{name}.png"),
                ["clap", var name] => TakeToys(model, name, $"content/pictures/claps/face-{name}.png"),
                _ => Take([(model, Pose.Identity)], $"content/icons/{model.Replace('_', '-')}.png", k_iconSize),
            };
        }
        World.WantsToQuit = true;
    }

    /// <summary>In the light of the place where popups show it.</summary>
    private IEnumerator TakeToys(string model, string topic, string file)
    {
        Topic shown = topic;
        Backdrop.Light(Owner, shown.Place);
        (string, Pose)[] cup = topic == "trophy" ? [("trophy", new Pose(new(0, 0.2f, -0.46f), Quaternion.Identity, new Vector3(0.2f)))] : [];
        yield return Take([(model, Pose.Identity), .. cup], file, k_largeSize, stands: shown.Foot != null);
        if (topic == "friends") File.Copy(file, "content/icons/toy-friends.png", overwrite: true);        // buttons show it, too
    }

    /// <summary>
    /// What the game lays over one of the other pictures, in the colour of the vehicle's metal: its silver, cut out where red metal looks other than blue.
    /// </summary>
    private IEnumerator TakeMetal(string name, bool isSupercharged, string file)
    {
        string red = Path.Combine(Path.GetTempPath(), "portrait-red.png"), blue = Path.Combine(Path.GetTempPath(), "portrait-blue.png");
        yield return Take(name, red, new Honours(isSupercharged, new Color(1, 0, 0)));
        yield return Take(name, blue, new Honours(isSupercharged, new Color(0, 0, 1)));
        yield return Take(name, file, new Honours(isSupercharged, Color.White));
        PngFile.KeepDifference(file, red, blue, k_trimSize);
    }

    private IEnumerator TakeEach()
    {
        foreach (string name in VehicleData.AllNames(World))
        {
            string body = VehicleData.Find(World, name)!.Art.Body;
            yield return Take(name, $"content/pictures/{name}Profile.png");
            string icon = $"content/icons/toy-{body}.png";
            if (File.Exists(icon)) File.Copy($"content/pictures/{name}Profile.png", icon, overwrite: true);       // a few vehicles have one
            yield return Take(name, $"content/pictures/{name}SuperchargedProfile.png", new Honours(IsSupercharged: true, Metal: null));
            yield return TakeMetal(name, isSupercharged: false, $"content/pictures/{name}Metal.png");
            yield return TakeMetal(name, isSupercharged: true, $"content/pictures/{name}Trim.png");
        }
        yield return Take(Truck.k_defaultTruckType, "content/icons/toy-driver.png", hasMascot: true);
        m_camera.Owner.Pose = Pose.Looking(new Vector3(-5, 5, -15), new Vector3(0, 1.2f, 0));
        yield return Take([("chest", Pose.Identity), ("chestlid", Pose.At(0, 1.5f, 1.1f))], "content/icons/chest.png", k_iconSize);
        World.WantsToQuit = true;
    }

    private IEnumerator TakeEachLevel(string folder)
    {
        var metals = World.Resources.Find<PrestigeData>("prestige")!.Lists[0];
        var looks = new Dictionary<string, Honours> { ["plain"] = default, ["supercharged"] = new(IsSupercharged: true, Metal: null) };
        for (int level = 1; metals.GetItemFromLevel(level) is { } metal; level++) looks[$"metal-{level}"] = new(IsSupercharged: false, metal.TruckColour);
        foreach (var (view, eye) in ((string, Vector3)[])[("garage", new(10, 4.6f, -15)), ("behind", new(-15, 4.6f, -10)), ("race", new(0, 4.6f, -18))])
        {
            m_camera.Owner.Pose = Pose.Looking(eye, new Vector3(0.1f, 1.3f, 0));
            foreach (string name in VehicleData.AllNames(World))
                foreach (var (look, honours) in looks)
                    for (int level = 1; level <= 7; level += 2)
                        yield return Take(name, Path.Combine(folder, $"{view}-{name}-{look}-{level}.png"), honours with { Growth = Growth.At(level, level, level, level) });
        }
        World.WantsToQuit = true;
    }

    private IEnumerator Take(string name, string file, Honours honours = default, bool hasMascot = false)
    {
        var vehicle = World.Create(name, owner => DisplayVehicle.AddTo(owner, VehicleData.Find(World, name)!, hasMascot));
        vehicle.FindAllBelow<DisplayVehicle>()[0].Honours = honours;
        foreach (var part in vehicle.FindAllBelow<ModelView>()) part.Look = part.Look with { HasOwnLamps = true };      // as in races
        foreach (var jets in vehicle.FindAllBelow<Jets>()) jets.IsMounted = false;        // all pictures of a vehicle have the same outline
        World.Own<Pace>().Ask((int)(k_settling / World.FrameSeconds));         // nobody watches it settle
        yield return Wait.Seconds(k_settling);
        if (hasMascot) vehicle.Children[0].Require<SwayingMascot>().IsEnabled = false;         // or it would move between the two pictures
        yield return CutOut(file, k_size);
        vehicle.Destroy();
    }

    private IEnumerator CutOut(string file, int size, bool stands = false)
    {
        string folder = Path.GetTempPath(), onBlack = Path.Combine(folder, "portrait-black.png"), onWhite = Path.Combine(folder, "portrait-white.png");
        foreach (var (backdrop, taken) in ((Color, string)[])[(Color.Black, onBlack), (Color.White, onWhite)])
        {
            m_camera.Backdrop = backdrop;
            yield return null;
            yield return World.Screen.SaveScreenshot(taken);
        }
        PngFile.CutOut(onBlack, onWhite, file, size, stands);
    }

    private IEnumerator Take((string Model, Pose Place)[] parts, string file, int size, bool stands = false)
    {
        var toy = World.Create("Toy");
        foreach (var (model, place) in parts)
        {
            var part = World.Create(model, part =>
            {
                if (VehicleData.AllNames(World).Contains(model)) DisplayVehicle.AddTo(part, VehicleData.Find(World, model)!, hasMascot: false);
                else part.Add<ModelView>().Model = $"models/{model}";
            }, toy, place);
            foreach (var shadow in part.FindAllBelow<SoftShadow>()) shadow.IsEnabled = false;
            foreach (var view in part.FindAllBelow<ModelView>()) view.CastsShadow = false;       // so near, it would be a row of steps
        }
        yield return CutOut(file, size, stands);
        toy.Destroy();
    }
}
