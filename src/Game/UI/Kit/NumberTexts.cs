namespace BobbleRally;

/// <summary>Texts by number, each written when it is first asked for. What counts up again and again leaves no garbage then.</summary>
public sealed class NumberTexts(Func<int, string> write)
{
    private string?[] m_texts = new string?[256];

    public string this[int number]
    {
        get
        {
            if (number >= m_texts.Length) Array.Resize(ref m_texts, number * 2);
            return m_texts[number] ??= write(number);
        }
    }
}
