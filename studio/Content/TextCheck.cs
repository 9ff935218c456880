using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;

namespace BobbleRally.Studio;

public sealed partial class ContentCheck
{
    /// <summary>Every text key that the game's code names. Keys with a vehicle or a stage in them are checked with those.</summary>
    private void CheckTexts()
    {
        foreach (string key in TextsInCode().Where(text => TextKey.IsMatch(text)).Order()) DemandText(key);
        foreach (string font in (string[])["Body", "Title"])
            Demand(BraskCore.LocaliseFont(font) != null, $"Languages/Assets/EN/FontMap.json: {font} is no font.");
    }

    private static IEnumerable<string> TextsInCode()
    {
        using var program = new PEReader(File.OpenRead(typeof(Game).Assembly.Location));
        var reader = program.GetMetadataReader();
        for (var text = MetadataTokens.UserStringHandle(1); !text.IsNil; text = reader.GetNextHandle(text))
            yield return reader.GetUserString(text);
    }

    [GeneratedRegex("^[A-Z][A-Z0-9]*(_[A-Z0-9]+)+$")]
    private static partial Regex TextKey { get; }
}
