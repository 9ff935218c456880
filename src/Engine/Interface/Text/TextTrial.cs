namespace Engine;

/// <summary>Pseudo-localisation: shows every text longer than it is, as another language would. A screen that stands it needs no change for any.</summary>
public sealed class TextTrial
{
    /// <summary>0.4: every text is 40 % longer.</summary>
    public float ExtraLength { get; set; }

    internal string Apply(string text)
    {
        int extra = (int)MathF.Ceiling(text.Length * ExtraLength);
        if (extra == 0) return text;
        return text + text[..Math.Min(extra, text.Length)].Replace('\n', ' ');
    }
}
