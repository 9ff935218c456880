using Engine;

namespace BobbleRally.Studio;

/// <summary>Texts that nobody can read comfortably: in a window of 1280 x 720, the lowest letters of each text are to be 11 pixels high.</summary>
internal static class Legibility
{
    // A size includes everything from the highest to the lowest letter. Texts without small letters can be smaller.
    private const float k_leastText = 25.5f, k_leastTitle = 23.7f, k_leastCapitals = 18;

    /// <param name="isLonger">The texts have been made longer than any language needs. They may shrink, but not be cut.</param>
    public static IEnumerable<string> FindBad(ScreenBase screen, bool isLonger = false) => screen.Owner.FindAllBelow<Label>()
        .Where(label => label.IsCut || !isLonger && label.Text != "" && label.ShownSize < LeastSize(label))
        .Select(static label => $"{label.Owner.Name}, {label.ShownSize:0}: {label.Text}");

    private static float LeastSize(Label label) =>
        !label.Text.Any(static letter => char.IsLetter(letter) && !char.IsUpper(letter)) ? k_leastCapitals
        : label.Font == Kit.BodyFont ? k_leastText : k_leastTitle;
}
