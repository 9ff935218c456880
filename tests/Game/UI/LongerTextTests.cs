using BobbleRally.Studio;
using Engine;

namespace BobbleRally.Tests;

/// <summary>
/// Checks every screen and popup in every language. No text may be cut, even if the English and German ones were 40 % longer, and in a window of
/// 1280 x 720, the lowest letters of each text are 11 pixels high.
/// </summary>
public sealed class LongerTextTests
{
    private const int k_balance = 50_000;

    public static TheoryData<LanguageCode, float> Languages
    {
        get
        {
            var data = new TheoryData<LanguageCode, float> { { LanguageCode.EN, 0.4f }, { LanguageCode.DE, 0.4f } };
            foreach (var language in Enum.GetValues<LanguageCode>().Except([LanguageCode.N])) data.Add(language, 0);
            return data;
        }
    }

    [Theory]
    [MemberData(nameof(Languages))]
    public void Every_text_is_whole_and_can_be_read(LanguageCode language, float extraLength)
    {
        using var game = HeadlessGame.Open(prepare: world => world.Own<TextTrial>().ExtraLength = extraLength);
        Localisation.Here.Language = language;
        game.LetPlayerIn();
        game.Run(1);
        // Whoever can buy something reads more about it.
        foreach (var currency in Game.Currency.Currencies) Game.Currency.SetBalance(currency.Name, k_balance);
        var bad = new List<string>();
        foreach (string name in game.World.Templates.Names.ToArray())
        {
            if (AnyScreen.Show(name, AnyScreen.ContentOf(name)) is not { } shown) continue;
            game.Run(0.5);
            bad.AddRange(Legibility.FindBad(shown, extraLength > 0).Select(label => $"{name}, {label}"));
            (shown as PopupBase)?.ClosePopup();
            game.Run(0.5);
        }
        Assert.True(bad.Count == 0, string.Join('\n', bad));
    }

    [Theory]
    [MemberData(nameof(Languages))]
    public void So_can_the_results_of_a_race(LanguageCode language, float extraLength)
    {
        using var game = Races.Open(world =>
        {
            world.Own<TextTrial>().ExtraLength = extraLength;
            Localisation.Here.Language = language;
        });
        Races.SkipTutorials();
        game.DriveAndDie(metres: 45);
        var results = (UIEndOfRunScreen)Game.ScreenManager.TopScreen!;
        game.RunUntil(() => results.State == UIEndOfRunScreen.EndState.Results);
        var bad = Legibility.FindBad(results, extraLength > 0).ToList();
        Assert.True(bad.Count == 0, string.Join('\n', bad));
    }
}
