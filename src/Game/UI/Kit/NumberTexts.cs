namespace BobbleRally;

/// <summary>Texts by number, each written when it is first asked for. What counts up again and again leaves no garbage then.</summary>
public sealed class NumberTexts(Func<int, string> write)
{
    private string?[] m_texts = new string?[256];

    /// <summary>Writes all up to this one, where there is time for it.</summary>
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
