namespace BobbleRally;

/// <summary>Texts for numbers, each created only once. So a number that changes again and again creates no garbage.</summary>
public sealed class NumberTexts(Func<int, string> write)
{
    private string?[] m_texts = new string?[256];

    /// <summary>Creates all texts up to this number, at a moment when there is time for it.</summary>
    public void Prepare(int most)
    {
        for (int number = 0; number <= most; number++) _ = this[number];
    }

    public string this[int number]
    {
        get
        {
            if (number >= m_texts.Length) Array.Resize(ref m_texts, number * 2);
            return m_texts[number] ??= write(number);
        }
    }
}
