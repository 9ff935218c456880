/*
 * Sets up vehicles, flat ground and triggers in a headless game, for tests that need no track.
 * AddVehicle builds a truck from its template, gives it the handling of its vehicle data and lets
 * Drop place it.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

/// <summary>Opens the whole game with a vehicle on flat ground.</summary>
internal static class Proving
{
    public static TruckController AddVehicle(this HeadlessGame game, float x = 5, string name = TruckController.k_playerName, string vehicle = "Vossik")
    {
        // A second vehicle finds the ground already there and shares it.
        if (game.World.FindObject("Ground") == null)
            game.World.Create("Ground", ground => ground.Add<EdgeCollider>().SetPoints(new Vector2(-1000, 0), new(-7, 0), new(1000, 0)));
        // Only a new player replaces the present one, so an opponent can join him.
        if (name == TruckController.k_playerName) Game.Player.Truck?.DestroyController();
        var truck = game.World.Create(game.World.Templates.Find($"{vehicle}Truck")!).Require<TruckController>();
        truck.Owner.Name = name;
        truck.Apply(VehicleData.Find(game.World, vehicle)!.Handling);
        truck.Drop(x);
        return truck;
    }

    public static void Drop(this TruckController truck, float x, float ground = 0)
    {
        truck.ResetPosition(x, ground + truck.m_spawnHeight, isReplay: false);
        // Only dynamic bodies answer to gravity and forces.
        truck.RigidBodyNear.Motion = truck.RigidBodyFar.Motion = BodyMotion.Dynamic;
    }

    public static void AddTrigger(this HeadlessGame game, string tag, Vector2 place) => game.World.Create(tag, trigger =>
    {
        trigger.Tag = tag;
        trigger.Add<CircleCollider>().IsTrigger = true;
    }, localPose: Pose.At(place.X, place.Y));
}
