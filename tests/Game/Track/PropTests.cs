using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

public sealed class PropTests
{
    [Fact]
    public void A_loose_thing_waits_for_its_vehicle_and_is_back_in_its_place_for_the_next_run()
    {
        using var game = HeadlessGame.Open();
        game.World.Templates.Add("PropBall", ball =>
        {
            ball.Layer = CollisionLayers.Only(CollisionLayers.k_player);
            ball.Add<PropObject>().m_master = ball.Add<Body>();
            ball.Add<CircleCollider>();
        });
        PropPlace waiting = new(Prop.PropType.Ball, 40, Above: 6) { WaitForTrigger = true }, far = new(Prop.PropType.Ball, 190);
        var level = game.AddLevel(new LevelData("")
        {
            Environment = EnvironmentType.Forest,
            Sections = [Tracks.Hill(200) with { Props = [waiting, far, new((Prop.PropType)99, 30)] }],
        });
        var truck = game.AddVehicle(level);
        game.Run(1);
        var props = game.World.FindAll<PropObject>().Cast<PropObject>().ToList();
        Assert.Equal([40, 40, 190, 190], props.Select(prop => (int)prop.PositionX));
        Assert.Equal([true, true, false, false], props.Select(prop => prop.Owner.IsActive));
        Assert.Contains(game.Log, line => line.EndsWith("No prop found with name Prop99.", StringComparison.Ordinal));

        truck.Drop(32);
        game.Run(0.7);
        Assert.True(props[0].Owner.Position.Y < 5 && props[1].Owner.Position.Y == 6, "The opponent's copy waits for the opponent.");
        level.Reset();
        Assert.Equal(6, props[0].Owner.Position.Y);
    }

    [Fact]
    public void Coins_by_a_loose_thing_stay_in_line_with_it_over_bumps()
    {
        using var game = HeadlessGame.Open();
        game.AddLevel(new LevelData("")
        {
            Environment = EnvironmentType.Forest, Noise = new() { Amplitude = 2 },
            Sections = [Tracks.Hill(100) with { Coins = [new(20, 80, 5, 3, Prop: 1), new(20, 80, 5, 3)], Props = [new(Prop.PropType.Ball, 50)] }],
        });
        var coins = game.World.FindAll<CoinObject>().Select(coin => coin.Owner.Position).OrderBy(place => place.X).ToList();
        Assert.Equal(5, coins.Count(place => place.Y == 3));
        Assert.Equal(5, coins.Count(place => place.Y is not 3 and > 1 and < 5));
    }
}
