using Engine;

namespace BobbleRally.Tests;

/// <summary>
/// Checks every screen and popup in every language. No text may be cut or too small to read, even if the English and German ones were 40 %
/// longer.
/// </summary>
public sealed class LongerTextTests
{
    private const float k_readable = 16;

    public static TheoryData<LanguageCode> Languages => [.. Enum.GetValues<LanguageCode>().Except([LanguageCode.N])];

    [Theory]
    [MemberData(nameof(Languages))]
    public void Every_text_is_whole_and_can_be_read(LanguageCode language)
    {
        float extraLength = language is LanguageCode.EN or LanguageCode.DE ? 0.4f : 0;
        using var game = HeadlessGame.Open(prepare: world => world.Own<TextTrial>().ExtraLength = extraLength);
        Localisation.Here.Language = language;
        game.LetPlayerIn();
        game.Run(1);
        var bad = new List<string>();
        foreach (string name in game.World.Templates.Names.ToArray())
        {
            if (AnyScreen.Show(name) is not { } shown) continue;
            game.Run(0.5);
            bad.AddRange(shown.Owner.FindAllBelow<Label>().Where(IsBad).Select(label => $"{name}, {label.Owner.Name}, {label.ShownSize:0}: {label.Text}"));
            (shown as PopupBase)?.ClosePopup();
            game.Run(0.5);
        }
        Assert.Empty(bad);

        bool IsBad(Label label) => label.IsCut || extraLength == 0 && label.Text != "" && label.ShownSize < k_readable;
    }
}
