/*
 * Checks that keys become texts and that numbers, dates and word forms follow the chosen language.
 * The constructor writes the settings, the list of languages and the English texts into a
 * temporary folder and builds a World on it. Tests that need another language write its file
 * before they choose that language, and they enter the world before they call BraskCore. Dispose
 * closes the world before its folder is deleted.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class LocalisationTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so no case sees a language file that another
    /// one wrote.
    /// </summary>
    private readonly string m_content = Directory.CreateTempSubdirectory("texts-").FullName;
    private readonly List<string> m_log = [];
    private readonly World m_world;

    public LocalisationTests()
    {
        Write("core", """
            { "logChannels": [], "deviceQualityCategories": [], "gpuQualityCategories": [], "disabledLanguages": [],
              "languageGroupings": [["PT_AO", "PT_BR"]] }
            """);
        Write("texts/languages", """
            { "sheetTitles": ["Game", "Credits"], "availableLanguages": ["EN", "PT-BR", "ZH-TW", "ZH-CN"], "useSystemLanguagePerDefault": false }
            """);
        Write("texts/en", """
            { "Game": { "HELLO": "Hello {0}, {1:N0} coins", "SUM": "{0:0.0}", "COINS": "{0} {0:coin|coins}" }, "Credits": { "HELLO": "Thank you" } }
            """);
        m_world = new World(new WorldSetup { ContentFolder = m_content, Log = (_, text) => m_log.Add(text) });
    }

    public void Dispose()
    {
        m_world.Dispose();
        Directory.Delete(m_content, recursive: true);
    }

    [Fact]
    public void Texts_come_from_the_first_sheet_or_the_named_one_and_a_missing_key_shows_itself()
    {
        using var visit = m_world.Enter();
        Assert.Equal("Hello Ann, 12,000 coins", BraskCore.LocaliseFormat("HELLO", "Ann", 12000));
        Assert.Equal("Thank you", BraskCore.Localise("HELLO", "Credits"));
        Assert.Equal("HELLO", BraskCore.Localise("HELLO", "No such sheet"));
        Assert.Equal("~HELLO", BraskCore.Localise("~HELLO"));
        Assert.False(BraskCore.LocaliseKeyExists("SUM", "Credits"));
    }

    [Fact]
    public void A_text_that_is_not_translated_yet_is_shown_in_English()
    {
        // Only SUM is translated. HELLO comes from the English file but is still formatted the
        // Portuguese way, so 12000 becomes 12.000. HELP is in neither file and comes back as its
        // key.
        Write("texts/pt-br", """{ "Game": { "SUM": "{0:0.00}" } }""");
        using var visit = m_world.Enter();
        Localisation.Here.Language = LanguageCode.PT_BR;
        Assert.Equal("1,50", BraskCore.LocaliseFormat("SUM", 1.5));
        Assert.Equal("Hello Ann, 12.000 coins", BraskCore.LocaliseFormat("HELLO", "Ann", 12000));
        Assert.Equal("HELP", BraskCore.Localise("HELP"));
    }

    [Theory]
    [InlineData(0, "0 coins")]
    [InlineData(1, "1 coin")]
    [InlineData("1", "1 coin")]         // written before
    [InlineData("1,001", "1,001 coins")]
    public void A_word_follows_its_number(object count, string text)
    {
        using var visit = m_world.Enter();
        Assert.Equal(text, BraskCore.LocaliseFormat("COINS", count));
    }

    /// <summary>
    /// The Russian form depends on the last two digits: 11 and 13 take the third form although they
    /// end in 1 and 3, while 1021, here grouped by a no-break space, takes the first. Polish gives
    /// 21 the third form, unlike Russian, and French counts 0 as singular. Korean picks the
    /// particle by whether the last syllable ends in a consonant, and looks at the one before the
    /// brackets.
    /// </summary>
    [Theory]
    [InlineData(LanguageCode.RU, 1, "монета")]
    [InlineData(LanguageCode.RU, 3, "монеты")]
    [InlineData(LanguageCode.RU, 11, "монет")]
    [InlineData(LanguageCode.RU, 13, "монет")]
    [InlineData(LanguageCode.RU, "1\u00a0021", "монета")]
    [InlineData(LanguageCode.PL, 21, "monet")]
    [InlineData(LanguageCode.PL, 22, "monety")]
    [InlineData(LanguageCode.FR, 0, "pièce")]
    [InlineData(LanguageCode.KO, "탱크", "를")]
    [InlineData(LanguageCode.KO, "보씩", "을")]
    [InlineData(LanguageCode.KO, "브레이크(X)", "를")]
    [InlineData(LanguageCode.KO, "액셀(A)", "을")]
    public void Each_language_has_its_own_forms(LanguageCode language, object count, string form)
    {
        string words = language switch
        {
            LanguageCode.RU => "монета|монеты|монет",
            LanguageCode.PL => "moneta|monety|monet",
            LanguageCode.FR => "pièce|pièces",
            _ => "을|를",
        };
        // With two dollar signs only {{words}} is filled in and single braces stay, so French gets
        // "{0:pièce|pièces}". The file name is in lower case, as in texts/fr.
        Write($"texts/{language}".ToLowerInvariant(), $$"""{ "Game": { "COINS": "{0:{{words}}}" } }""");
        using var visit = m_world.Enter();
        Localisation.Here.Language = language;
        Assert.Equal(form, BraskCore.LocaliseFormat("COINS", count));
    }

    /// <summary>
    /// The text in the middle holds a number, a fraction and the short date and time of 7 March
    /// 2026, 16:05. Turkish turns i into a dotted capital İ.
    /// </summary>
    [Theory]
    [InlineData("EN", "12,480 0.5 3/7/2026 4:05\u202fPM", "VOSSIK")]
    [InlineData("en-GB", "12,480 0.5 07/03/2026 16:05", "VOSSIK")]
    [InlineData("FR", "12\u202f480 0,5 07/03/2026 16:05", "VOSSIK")]
    [InlineData("KO", "12,480 0.5 2026. 3. 7. 오후 4:05", "VOSSIK")]
    [InlineData("TR", "12.480 0,5 7.03.2026 16:05", "VOSSİK")]
    [InlineData("ZH-TW", "12,480 0.5 2026/3/7 下午4:05", "VOSSIK")]
    public void Numbers_times_and_capitals_look_as_the_language_has_them(string culture, string text, string capitals)
    {
        var conventions = new LanguageConventions(culture);
        Assert.Equal(text, string.Create(conventions, $"{12480:N0} {0.5:0.0} {new DateTime(2026, 3, 7, 16, 5, 9):g}"));
        Assert.Equal(capitals, "Vossik".ToUpper(conventions));
    }

    [Fact]
    public void A_text_that_asks_for_more_than_it_gets_is_shown_as_it_is()
    {
        // One argument is given where the text needs two. The FormatException is logged rather
        // than thrown, and the text comes back with its gaps.
        using var visit = m_world.Enter();
        Assert.Equal("Hello {0}, {1:N0} coins", BraskCore.LocaliseFormat("HELLO", "Ann"));
        Assert.Contains(m_log, text => text.Contains(nameof(FormatException)));
    }

    /// <summary>
    /// PT_AO isn't shipped, but the core settings group it with PT_BR. For Chinese the script
    /// decides, even against the country: SG with Hant gives ZH_TW. An unknown language gives
    /// English, an empty one gives N.
    /// </summary>
    [Theory]
    [InlineData("en", "US", "", LanguageCode.EN)]
    [InlineData("pt", "BR", "", LanguageCode.PT_BR)]
    [InlineData("pt", "AO", "", LanguageCode.PT_BR)]        // of the same group
    [InlineData("pt", "", "", LanguageCode.PT_BR)]          // any country will do
    [InlineData("zh", "", "Hans", LanguageCode.ZH_CN)]
    [InlineData("zh", "SG", "Hant", LanguageCode.ZH_TW)]
    [InlineData("xx", "", "", LanguageCode.EN)]             // nobody speaks it here
    [InlineData("", "DE", "", LanguageCode.N)]
    public void The_player_gets_the_nearest_language_that_is_shipped(string language, string country, string script, LanguageCode expected)
    {
        using var visit = m_world.Enter();
        Assert.Equal(expected, BraskCore.GetBestAvailableLanguageCode(language, country, script));
    }

    private void Write(string path, string json)
    {
        string file = Path.Combine(m_content, path + ".json");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, json);
    }
}
