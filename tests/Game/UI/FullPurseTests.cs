/*
 * Fills the currencies to their maximum, opens each template that can be shown and collects the
 * counters whose text is cut, so that one failure names them all.
 */
using BobbleRally.Studio;

namespace BobbleRally.Tests;

public sealed class FullPurseTests
{
    [Fact]
    public void The_largest_balance_is_whole_on_every_screen()
    {
        using var game = HeadlessGame.Open();
        game.LetPlayerIn();
        game.Run(1);
        Game.Currency.MaxAllCurrencies();
        var cut = new List<string>();
        // The copy keeps the loop valid if opening a screen changes the templates.
        foreach (string name in game.World.Templates.Names.ToArray())
        {
            if (AnyScreen.Show(name) is not { } shown) continue;
            game.Run(1);
            cut.AddRange(shown.Owner.FindAllBelow<Counter>().Where(counter => counter.Label.IsCut).Select(counter => $"{name}: {counter.Label.Text}"));
            (shown as PopupBase)?.ClosePopup();
            game.Run(0.5);
        }
        Assert.Empty(cut);
    }
}
