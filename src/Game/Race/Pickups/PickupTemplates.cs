/*
 * Registers how a coin and a can of fuel are built, under the names that TrackPickups passes to
 * PickupPool. This must happen before a track's pools are made, since a pool that finds no
 * template stays empty. Both kinds get body, trigger and pickup component from Build, and their
 * models as child objects from AddModel.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

internal static class PickupTemplates
{
    // A little more than one sees: a coin that was all but touched is a coin.
    private const float k_reach = 0.8f;

    public static void AddTo(World world)
    {
        world.Templates.Add("Coin", BuildCoin);
        world.Templates.Add("Fuel", BuildFuel);
    }

    private static void BuildCoin(SceneObject coin)
    {
        var pickup = Build<CoinObject>(coin);
        pickup.Models = Array.ConvertAll(CoinObject.s_sizes, size => AddModel(coin, "coin", size));
        // The models keep the order of s_sizes, and the first is the one shown, so that list needs
        // at least one entry.
        pickup.Visible = pickup.Models[0];
        coin.Add<AudioSource>();
    }

    private static void BuildFuel(SceneObject can) => Build<FuelObject>(can).Visible = AddModel(can, "fuel", FuelObject.k_size);

    private static T Build<T>(SceneObject owner) where T : PickupObject, new()
    {
        owner.Layer = CollisionLayers.Only(CollisionLayers.k_player);
        owner.Add<Body>().Motion = BodyMotion.Kinematic;
        var reach = owner.Add<CircleCollider>();
        reach.Radius = k_reach;
        reach.IsTrigger = true;
        // Comes last, so that the body and the collider are already on the owner when the pickup
        // is added.
        return owner.Add<T>();
    }

    private static SceneObject AddModel(SceneObject owner, string name, float size) => owner.World.Create(name, model =>
    {
        model.LocalScale = new Vector3(size);
        var view = model.Add<ModelView>();
        view.Model = $"models/{name}";
        view.Look = Look.Bright;
        view.NameColor("_Color", "yellow");
        view.NameColor("_RingColor", "gold");
        view.NameColor("_FlameColor", "amber");
    }, owner);
}
