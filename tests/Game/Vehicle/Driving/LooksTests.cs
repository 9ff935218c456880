using Engine;

namespace BobbleRally.Tests;

public sealed class LooksTests
{
    [Fact]
    public void Vehicle_and_mascot_have_a_line_around_them_whatever_face_the_player_chooses()
    {
        using var game = HeadlessGame.Open();
        Game.Player.Truck!.Reload();
        Game.Player.AvatarId = 3;
        game.Run(seconds: 0.1f);

        var vehicle = Game.Player.Truck.TruckController!.Owner;
        ModelView body = vehicle.FindAllBelow<VehiclePaint>()[0].Owner.Require<ModelView>(), mascot = vehicle.FindAllBelow<MascotToy>()[0].Owner.FindBelow<ModelView>()!;
        Assert.Equal(("models/mascot_frog", true, true), (mascot.Model, mascot.Look.Outline > body.Look.Outline, body.Look.Outline > 0));
    }
}
