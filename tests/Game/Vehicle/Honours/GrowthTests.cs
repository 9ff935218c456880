using Engine;
using Part = BobbleRally.UpgradeLibrary.UpgradePart;

namespace BobbleRally.Tests;

public sealed class GrowthTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void On_every_vehicle_each_part_shows_its_third_fifth_and_seventh_level(int quality)
    {
        using var game = HeadlessGame.Open();
        var world = game.World;
        world.Quality = quality;
        foreach (var data in VehicleData.AllNames(world).Select(name => VehicleData.Find(world, name)!))
        {
            var vehicle = world.Create(data.Name, owner => DisplayVehicle.AddTo(owner, data)).Require<DisplayVehicle>();
            foreach (var part in Enum.GetValues<Part>())
            {
                float[] sizes = [.. Enumerable.Range(1, 8).Select(level => SizeWith(vehicle, default(Growth).With(part, level)))];
                bool showsEach = sizes[1] < sizes[2] && sizes[3] < sizes[4] && sizes[5] < sizes[6];
                bool showsOthers = sizes[0] != sizes[1] || sizes[2] != sizes[3] || sizes[4] != sizes[5] || sizes[6] != sizes[7];
                Assert.True(showsEach && !showsOthers, $"{data.Name}, {part}: {string.Join(", ", sizes)}");
            }
        }
    }

    [Fact]
    public void What_has_been_bought_is_on_the_players_vehicle_in_the_next_race_and_on_no_ghost()
    {
        using var game = HeadlessGame.Open();
        var truck = Game.Player.Truck!;
        truck.TiltUpgrade.SetLevel(7, doEvent: false);
        truck.ApplyUpgrades();
        Assert.Equal(new Growth(0, 0, 0, 3), GrowthOf(truck.TruckController!.Owner));

        var ghost = truck.Copy();
        ghost.LoadController(truck.Name, isPlayer: false);
        Assert.Equal(default, GrowthOf(ghost.TruckController!.Owner));
    }

    private static Growth GrowthOf(SceneObject vehicle) => vehicle.FindAllBelow<Fittings>(withInactive: true)[0].Growth;

    /// <summary>Adds up the width of the tyres and the size of the additional parts.</summary>
    private static float SizeWith(DisplayVehicle vehicle, Growth growth)
    {
        vehicle.Honours = new Honours { Growth = growth };
        var pieces = vehicle.Model.Fittings.Owner;
        return vehicle.Model.Axles[0].Right.LocalScale.Z + (pieces.IsActive ? pieces.Require<ModelView>().FindMesh()!.IndexCount : 0);
    }
}
