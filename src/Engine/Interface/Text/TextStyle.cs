namespace Engine;

/// <summary>Colours as 0xRRGGBB: letters run from the top to the bottom one.</summary>
/// <param name="Outline">Its width as a share of the text's size.</param>
/// <param name="Drop">How far the outline goes on below, in the same shares: the thick lower edge of display type.</param>
public sealed record TextStyle(uint Top, uint Bottom, uint Ink = 0, float Outline = 0, float Drop = 0)
{
    public static readonly TextStyle White = new(0xffffff, 0xffffff);

    /// <summary>
    /// Outlines don't lie on top of one another, which would show when the text fades. Each pair of letters is painted for itself then:
    /// for a few large words, not for numbers that run.
    /// </summary>
    public bool FadesAsOne { get; init; }
}
