using Engine;

namespace BobbleRally;

/// <summary>A finger that points at a pedal to be pressed, or is lifted from one to be released, with a short text.</summary>
internal sealed class PedalFinger(PedalHint hint)
{
    public const string k_wait = "RACE_WAIT";

    private const float k_pop = 0.2f, k_small = 0.7f;

    private string m_said = "";

    public bool IsShown => hint.IsThere();

    public bool IsSaying(string key) => IsShown && key == m_said;

    public void Say(string key) => Show(key, isAway: false);

    public void SayLetGo() => Show("RACE_LET_GO", isAway: true);

    public void SayWait() => Show(k_wait, isAway: true);

    /// <summary>At once, as it comes: nobody can read two hints that fade into each other.</summary>
    public void Vanish() => hint.Switch(false);

    // Players who can't read yet can follow the finger alone.
    private void Show(string key, bool isAway)
    {
        if (IsShown && key == m_said) return;       // lessons may say it in each frame
        m_said = key;
        hint.Say(BraskCore.Localise(key), isAway);
        if (IsShown) return;
        hint.Switch(true);
        hint.ScaleTo(1, k_pop, Ease.BackOut, from: k_small);
    }
}
