// A track with one example of everything that a vehicle must master, for driving without the rest of the game. A second vehicle repeats
// the player's input a moment later.
using Engine;

namespace BobbleRally;

public static class ProvingGround
{
    public const string Scene = "ProvingGround";

    /// <summary>
    /// The order matters: the templates come first because AddVehicle looks one up by name, the
    /// level precedes the sounds and trucks that read its environment, and the display comes last
    /// because it needs the truck's axles.
    /// </summary>
    public static void Build(World world)
    {
        VehicleTemplate.AddTo(world);
        TrackTemplates.AddTo(world);
        PickupTemplates.AddTo(world);
        world.Create("Controls", controls => Controls.AddTo(controls));
        world.Create("Camera", MainCamera.Build);
        var level = Level.Create(world, Scene)!;
        world.Create("Sounds", sounds => AddSounds(sounds, EnvironmentData.Find(world, level.Environment.Name)!));
        // A developer can choose the vehicle; otherwise the default truck is used. Player and
        // ghost get the same one, so that equal input can be compared.
        string vehicle = world.Own<DeveloperStart>().Vehicle ?? Truck.k_defaultTruckType;
        var player = level.m_truckController = AddVehicle(level, vehicle, TruckController.k_playerName, -Course.k_lane);
        var ghost = level.m_opponentTruckController = AddVehicle(level, vehicle, TruckController.k_opponentName, Course.k_lane);
        ghost.SetCollisionLayers(Truck.PlayerType.Opponent);
        GhostLook.Apply(ghost.Owner);
        level.m_truckController = player;
        level.m_opponentTruckController = ghost;
        var stunts = world.Create("Stunts").Add<StuntTracker>();
        stunts.SetTruckController(player);
        world.Create("Driver").Add<ProvingDriver>().SetUp(level, player, ghost);
        ProvingDisplay.Build(player, stunts);
    }

    private static void AddSounds(SceneObject sounds, EnvironmentData country)
    {
        sounds.World.Audio.TransitionTo(Game.InGameAudioSnapshot, seconds: 0);
        sounds.Add<InGameAudio>();
        sounds.Add<EmergencyAudioListener>();
        GameSounds.AddLoops(sounds);
        // Plays the first piece of the environment's list, which therefore must not be empty.
        var music = sounds.AddSound($"music-{country.Music[0]}", AudioGroup.Music);
        music.Loops = true;
        music.Play();
    }

    private static TruckController AddVehicle(Level level, string vehicle, string name, float lane)
    {
        var world = level.World;
        // The template's name is the vehicle's name followed by "Truck", and a name without a
        // template fails here. Only the lane matters in this pose, since ProvingDriver sets the
        // distance and height when it restarts.
        var truck = world.Create(name, world.Templates.Find($"{vehicle}Truck")!.Build, localPose: Pose.At(0, 0, lane)).Require<TruckController>();
        truck.Apply(VehicleData.Find(world, vehicle)!.Handling);
        truck.EnvironmentType = level.Environment.Name;
        return truck;
    }
}
