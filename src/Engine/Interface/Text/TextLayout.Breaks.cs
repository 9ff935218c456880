namespace Engine;

// Where a line may end, and where it should.
internal sealed partial class TextLayout
{
    // Only a dictionary knows where a word in hiragana ends. These are frequent ones, and the endings of verbs.
    private static readonly string[] s_kanaWords =
        ["ません", "ませんでした", "ました", "でした", "です", "ます", "ください", "できる", "なる", "いる", "ある", "する", "から", "まで", "かも", "いっぱい"];

    /// <summary>How much it disturbs a reader when a line ends here. An empty line would count as 1.</summary>
    private float HarmAt(int place)
    {
        const string Pauses = ".,!?:;…—–、。，！？：；", PhraseEnds = "を的了";
        const float BetweenWords = 0.05f, BetweenPhrases = 0.1f, PerhapsInWord = 0.3f, InWord = 0.8f;
        char before = Text[place - 1];
        if (Pauses.Contains(before)) return 0;
        if (IsBlank(Text[place]) || PhraseEnds.Contains(before)) return BetweenWords;
        if (IsBetweenPhrases(place)) return BetweenPhrases;
        return IsKatakana(before) && IsKatakana(Text[place]) || IsInKanaWord(place) ? InWord : PerhapsInWord;
    }

    // Between words; and between any two letters of Chinese and Japanese, which have no spaces. There no line may begin with what
    // belongs to the letter before it, nor end with an opening bracket.
    private bool IsBreak(int place)
    {
        const string Opening = "「『（《【“", Bound = "ぁぃぅぇぉっゃゅょァィゥェォッャュョー々";
        char before = Text[place - 1], after = Text[place];
        if (char.IsAsciiDigit(before) && IsUnit(place)) return false;
        if (IsBlank(after)) return !IsDash(place + 1) && !IsLoneLetter(place - 1);
        bool isForeign = char.IsAsciiLetterOrDigit(after) && IsUnspaced(before);
        return (IsUnspaced(after) || Opening.Contains(after) || isForeign) && !IsBlank(before) && !Opening.Contains(before) && !Bound.Contains(after);
    }

    // It stays with its number: "435 m", "20枚".
    private bool IsUnit(int place)
    {
        if (Text[place] != ' ') return IsUnspaced(Text[place]);
        var rest = Text.AsSpan(place + 1);
        return rest.Length > 0 && char.IsLetter(rest[0]) && (rest.Length == 1 || !char.IsLetter(rest[1]));
    }

    private bool IsDash(int place) => place < Text.Length && Text[place] is '–' or '—';

    // A short word such as "a", "w" or "и" stays with the next one. After a number it's a unit.
    private bool IsLoneLetter(int place) =>
        char.IsLetter(Text[place]) && (place == 0 || Text[place - 1] == ' ' && !(place > 1 && char.IsAsciiDigit(Text[place - 2])));

    // Most parts of a Japanese sentence begin with a Chinese letter or katakana after hiragana.
    private bool IsBetweenPhrases(int place)
    {
        const string Polite = "おご";         // belongs to the word after it
        char before = Text[place - 1];
        return IsHiragana(before) && !IsHiragana(Text[place]) && !Polite.Contains(before);
    }

    private bool IsInKanaWord(int place)
    {
        foreach (string word in s_kanaWords)
            for (int start = Math.Max(place - word.Length + 1, 0); start < place; start++)
                if (Text.AsSpan(start).StartsWith(word, StringComparison.Ordinal)) return true;
        return false;
    }

    private static bool IsBlank(char letter) => letter is ' ' or '　';

    private static bool IsHiragana(char letter) => letter is >= '\u3040' and < '\u30a0';

    private static bool IsKatakana(char letter) => letter is >= '\u30a0' and < '\u3100';

    private static bool IsUnspaced(char letter) => letter is >= '\u3040' and < '\ua000' or >= '\uf900' and < '\ufb00';
}
