using Engine;

namespace BobbleRally.Tests;

public sealed class HonoursTests
{
    private static readonly Color s_metal = Color.Rgb(0xffc53a);

    /// <summary>Metal covers all of a vehicle, but leaves a supercharged one its colour: it can show both.</summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    [InlineData(true, 1)]
    public void A_vehicle_wears_all_that_it_has_earned_on_the_road_and_on_show(bool isSupercharged, int prestige)
    {
        using var game = HeadlessGame.Open();
        var truck = Game.Player.Truck!;
        game.World.Resources.Add("prestige", new PrestigeData([new(truck.Name, [new(1, s_metal, s_metal, s_metal)])]));
        truck.IsSupercharged = !isSupercharged;
        truck.Reload();
        truck.IsSupercharged = isSupercharged;
        Game.UpgradeLibrary.SetPrestigeLevel(truck.Name, prestige);
        truck.Reload();
        var driven = truck.TruckController!;
        AssertWorn(driven.Owner, truck.Data.Art, isSupercharged, prestige > 0);
        var shown = game.World.Create("Shown", owner => DisplayVehicle.AddTo(owner, truck.Data).Honours = truck.Honours);
        AssertWorn(shown, truck.Data.Art, isSupercharged, prestige > 0);
    }

    private static void AssertWorn(SceneObject vehicle, VehicleArt art, bool isSupercharged, bool hasMetal)
    {
        var body = vehicle.FindAllBelow<VehiclePaint>()[0].Owner.Require<ModelView>();
        Assert.Equal((isSupercharged ? art.SuperchargedPaint : hasMetal ? s_metal : art.Paint, hasMetal ? s_metal : Color.White),
            (body.GetColor("_Paint"), body.GetColor("chrome")));
        Assert.Equal((isSupercharged ? 1 : 0, hasMetal ? 1 : 0), (Count(vehicle, "Jets"), Count(vehicle, "Crown")));
    }

    private static int Count(SceneObject vehicle, string name) =>
        vehicle.FindAllBelow<ModelView>().Count(part => part.Owner.Name == name || part.Owner.Parent?.Name == name);
}
