using System.Runtime.CompilerServices;
using Engine;

namespace BobbleRally;

public partial class UIElement
{
    // What a label shows since it was translated. Rows are translated again with the screen around them, and a translation
    // may happen to be another text's key.
    private sealed class TranslatedTexts
    {
        public readonly ConditionalWeakTable<Label, string> Shown = [];
    }

    public void LocaliseTextComponents()
    {
        foreach (var label in Owner.FindAllBelow<Label>(withInactive: true)) LocaliseTextComponent(label);
    }

    /// <summary>Takes the text as a key. One that begins with "~" is shown without it, and numbers stay as they are.</summary>
    public static void LocaliseTextComponent(Label text)
    {
        var translated = World.Current.Own<TranslatedTexts>().Shown;
        if (text.Text.Length == 0 || translated.TryGetValue(text, out string? shown) && shown == text.Text) return;
        text.Text = Translate(text.Text);
        translated.AddOrUpdate(text, text.Text);
        if (BraskCore.IsLanguageAsian && Game.ScreenManager?.DefaultAsianFont is { } font) text.Font = font;
    }

    public static void LocaliseStringToTextComponent(Label? text, string key)
    {
        if (!text.IsAlive()) return;
        World.Current.Own<TranslatedTexts>().Shown.Remove(text);
        text.Text = key;
        LocaliseTextComponent(text);
    }

    /// <summary>For screens whose font depends on what they show.</summary>
    public virtual void ReassignFonts() { }

    private static string Translate(string key) =>
        key[0] == '~' ? key[1..]
        : !key.Any(char.IsLetter) ? key          // numbers
        : BraskCore.Localise(key);
}
