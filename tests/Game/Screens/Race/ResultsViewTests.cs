using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class ResultsViewTests
{
    [Fact]
    public void The_winner_stops_before_the_audience_and_stands_beside_the_card()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        var truck = Game.Player.Truck!.TruckController!;
        var race = Game.GameCamera!.Owner.LocalRotation;
        game.Hold(Key.Right);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { State: UIEndOfRunScreen.EndState.Results });
        game.Release(Key.Right);
        Assert.InRange(truck.PlayerPosition, 65, 69);
        Assert.Equal(0, truck.RigidBodyNear.Velocity.X, 0.1f);
        AssertIsFree(game, truck.m_artShell!.Position, width: 2.2f);
        game.Tap(Key.Q);
        game.Run(0.5);
        Assert.Equal(1, MathF.Abs(Quaternion.Dot(race, Game.GameCamera!.Owner.LocalRotation)), 0.0001f);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(30)]
    public void Wreck_and_mascot_stay_beside_the_card(float metres)
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        game.DriveAndDie(metres);
        game.Run(4);
        var truck = Game.Player.Truck!.TruckController!;
        AssertIsFree(game, truck.m_trackOnDeath[0].Owner.Position, width: 1);
        AssertIsFree(game, truck.Owner.FindAllBelow<AntennaSection>()[^1].Owner.Position, width: 0.4f);
    }

    private static void AssertIsFree(HeadlessGame game, Vector3 place, float width)
    {
        var card = game.Find<UIEndOfRunScreen>().m_card.Box.AreaInWindow;
        foreach (float side in (ReadOnlySpan<float>)[-width, width])
        {
            var seen = Camera.Main!.ToScreen(place + new Vector3(side, 0, 0));
            Assert.InRange(seen.X, 0, card.Min.X);
            Assert.InRange(seen.Y, 0, game.World.Screen.Size.Y);
        }
    }
}
