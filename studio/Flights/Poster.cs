using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>Pictures of other games, for content/promotions: toys on the level ground before a track, and the game's name above them.</summary>
internal sealed class Poster : Component
{
    private const float k_place = -27, k_settling = 3;

    private string m_folder = "";

    /// <param name="Toys">Models, where they stand, how far they are turned and how large they are.</param>
    private sealed record Game(string Id, string Mood, string Title, TextStyle Letters, (string Model, Vector3 Place, float Turn, float Size)[] Toys);

    private static readonly Game[] s_games =
    [
        new("puddle-post", "ForestRainOnTheRoof", "PUDDLE POST", Styles.Shout,
        [
            ("puddle", new(-1.6f, 0.03f, -0.6f), 0, 3.9f), ("boat", new(-1.6f, -0.15f, 0), -14, 1.35f), ("fan_frog", new(-0.35f, 0.85f, -0.5f), 20, 1.35f),
            ("parcels", new(-2.75f, 0.75f, -0.3f), 25, 0.13f), ("parcels", new(4.1f, 0, 0.9f), -30, 0.2f),
            ("fan_chick", new(3, 0, -0.8f), 40, 1.45f), ("fan_pig", new(4.7f, 0, -1.2f), 30, 1.45f),
        ]),
        new("pyjama-choir", "ForestFullMoon", "PYJAMA CHOIR", Styles.Charged,
        [
            .. Singer("fan_bear", -3.9f, 0), .. Singer("fan_chick", -1.5f, 0.7f), .. Singer("fan_frog", 0.9f, 0.7f), .. Singer("fan_pig", 3.3f, 0),
            ("gramophone", new(5.9f, 0, 0.8f), -25, 0.22f), ("lamp", new(-6.2f, 0, 1), 0, 1),
        ]),
    ];

    public static void TakeAll(string folder)
    {
        using var world = new World(new WorldSetup { ContentFolder = "content", Quality = 2 });
        using var visit = world.Enter();
        CollisionLayers.SetUp(world);
        TrackTemplates.AddTo(world);
        using var window = new Window(world, new WindowSetup { Title = "Posters", Width = 1024, Height = 576, IsUncapped = true });
        world.Create("Camera", camera =>
        {
            camera.Add<Camera>().FieldOfView = 34;
            camera.Add<Poster>().m_folder = folder;
        });
        window.Run();
    }

    protected override void OnStarted() => Run(TakeEach());

    // On a stool, in a nightcap.
    private static (string, Vector3, float, float)[] Singer(string toy, float x, float z) =>
    [
        ("stand", new(x, 0.3f, z), 0, 0.45f), (toy, new(x, 0.3f, z), -x * 4, 1.7f), ("cone", new(x + 0.05f, 2.2f, z), 20, 1),
    ];

    private void Add(SceneObject stage, string model, Vector3 place, float turn, float size)
    {
        if (model == "puddle") AddPuddle(stage, place, size);
        else VehicleModel.AddPart(stage, model, model, place, size).LocalRotation = Pose.Turn(0, turn);
    }

    private void AddPuddle(SceneObject stage, Vector3 place, float radius)
    {
        const int Corners = 40;
        var water = new Mesh(Corners + 1, 3 * Corners);
        for (int i = 0; i <= Corners; i++)
        {
            var (sine, cosine) = MathF.SinCos(MathF.Tau * i / Corners);
            float reach = i == Corners ? 0 : radius * (1 + 0.07f * MathF.Sin(MathF.Tau * 3 * i / Corners));
            water.Positions[i] = new Vector3(cosine, 0, 0.38f * sine) * reach;
            water.Normals[i] = Vector3.UnitY;
            water.Uv[i] = new Vector2(Palette.Of(World).PlaceOf("cloud"), 0.5f);
            water.Colors[i] = new Rgba(0, 0, 255, 0);
            if (i == Corners) break;
            water.Indices[3 * i] = Corners;
            water.Indices[3 * i + 1] = (ushort)i;
            water.Indices[3 * i + 2] = (ushort)((i + 1) % Corners);
        }
        water.Changed();
        var puddle = World.Create("Puddle", stage);
        puddle.LocalPosition = place;
        var view = puddle.Add<ModelView>();
        view.Mesh = water;
        view.Tint = Color.Rgb(0x6fc4ec);
        view.CastsShadow = false;
    }

    private IEnumerator TakeEach()
    {
        var level = Level.Create(World, "Forest1")!;
        float ground = level.Line!.HeightAt(k_place);
        level.m_playerPosition = k_place;
        foreach (var game in s_games)
        {
            World.Find<Scenery>()!.Lay("Forest", level.Line, MoodData.Find(World, game.Mood));
            var stage = World.Create(game.Id);
            stage.LocalPosition = new Vector3(k_place, ground, -Course.k_lane);
            foreach (var (model, place, turn, size) in game.Toys) Add(stage, model, place, turn, size);
            Owner.Pose = Pose.Looking(stage.Position + new Vector3(0, 3, -14), stage.Position + new Vector3(0, 2, 0));
            Owner.Jump();
            var canvas = Kit.Canvas("Name");
            Kit.Title(game.Title, 120, game.Letters).In(canvas).At(Corner.Bottom, 0, 10, 1200, 150);
            yield return Wait.Seconds(k_settling);
            yield return World.Screen.SaveScreenshot(Path.Combine(m_folder, game.Id + ".png"));
            stage.Destroy();
            canvas.Owner.Destroy();
        }
        World.WantsToQuit = true;
    }
}
