using System.Runtime.CompilerServices;
using Engine;

namespace BobbleRally;

public partial class UIElement
{
    // Remembers the translated text of each label. Otherwise, a list's rows would be translated again together with their screen, and a
    // translation may happen to be the key of another text.
    private sealed class TranslatedTexts
    {
        public readonly ConditionalWeakTable<Label, string> Shown = [];
    }

    public void LocaliseTextComponents()
    {
        foreach (var label in Owner.FindAllBelow<Label>(withInactive: true)) LocaliseTextComponent(label);
    }

    /// <summary>Takes the label's text as a key and translates it. If it begins with "~", only that character is removed. Numbers stay as they are.</summary>
    public static void LocaliseTextComponent(Label text)
    {
        var translated = World.Current.Own<TranslatedTexts>().Shown;
        if (text.Text.Length == 0 || translated.TryGetValue(text, out string? shown) && shown == text.Text) return;
        text.Text = Translate(text.Text);
        translated.AddOrUpdate(text, text.Text);
        if (BraskCore.IsLanguageAsian && text.World.Find<ScreenManager>()?.DefaultAsianFont is { } font) text.Font = font;
    }

    public static void LocaliseStringToTextComponent(Label? text, string key)
    {
        if (!text.IsAlive()) return;
        World.Current.Own<TranslatedTexts>().Shown.Remove(text);
        text.Text = key;
        LocaliseTextComponent(text);
    }

    /// <summary>Screens override it if their font depends on their content.</summary>
    public virtual void ReassignFonts() { }

    private static string Translate(string key) =>
        key[0] == '~' ? key[1..]
        : !key.Any(char.IsLetter) ? key          // numbers
        : BraskCore.Localise(key);
}
