/*
 * Turns a button into a choice: a press moves Index on, and the caption follows it.
 */
using Engine;

namespace BobbleRally.Testing;

/// <summary>A choice like a drop-down list. Each press changes to the next option.</summary>
internal sealed class Options : Component
{
    private readonly List<string> m_options = [];

    /// <summary>
    /// Raised by a press, after Index and the caption have changed. Setting Index in code doesn't
    /// raise it.
    /// </summary>
    public event Action<int>? Changed;

    public int Index
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    public string Text => m_options.ElementAtOrDefault(Index) ?? "";

    public void Add(string option)
    {
        m_options.Add(option);
        Show();
    }

    protected override void OnCreated() => Owner.Require<Button>().Clicked += GoOn;

    private void GoOn()
    {
        if (m_options.Count == 0) return;
        // With three options, index 2 becomes (2 + 1) % 3 = 0.
        Index = (Index + 1) % m_options.Count;
        Changed?.Invoke(Index);
    }

    private void Show() => Owner.Require<ButtonLook>().Caption!.Text = Text;
}
