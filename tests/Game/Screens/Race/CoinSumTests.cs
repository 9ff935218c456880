/*
 * Drives over two rows of coins and records each text that the coin sum in the HUD shows on the
 * way. The list must count up within a row, go blank after it and start from one coin again in the
 * second row.
 */
using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

public sealed class CoinSumTests
{
    [Fact]
    public void Coins_in_a_row_add_up_into_one_figure_and_the_next_row_begins_anew()
    {
        using var game = Races.Open(world => world.Resources.Add("tracks/Forest1", new LevelData("")
        {
            Environment = EnvironmentType.Forest,
            Sections =
            [
                new(LevelSectionType.Hill) { Curve = [new(0, 0), new(90, 0)], Coins = [new(10, 20, 5, Above: 1), new(60, 62, 2, Above: 1)] },
                new(LevelSectionType.Checkpoint),
            ],
        }));
        var race = game.Find<UIHudScreen>();
        var shown = new List<string>();
        game.Hold(Key.Right);
        game.RunUntil(() =>
        {
            string text = race.m_sumFigure.IsThere() ? race.m_sumText.Text : "";
            // Only changes are kept, so five coins give five entries however many frames each
            // figure stays.
            if (shown is [] || shown[^1] != text) shown.Add(text);
            return Game.Player.Truck!.TruckController!.PlayerPosition > 85;
        });
        int coin = Game.CoinValues[0];
        Assert.Equal(["", .. Enumerable.Range(1, 5).Select(count => $"+{count * coin}"), "", $"+{coin}", $"+{2 * coin}", ""], shown);
    }
}
