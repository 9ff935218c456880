using Engine;

namespace BobbleRally;

/// <summary>A finger that points at a pedal to be pressed, or away from one to be released, with a short text.</summary>
internal sealed class PedalFinger(Component finger, Label text)
{
    private const float k_pop = 0.2f, k_small = 0.7f;

    private readonly SceneObject m_hand = finger.Owner.Children[0];
    private string m_said = "";

    public bool IsShown => finger.IsThere();

    /// <param name="button">The name of the key to press, if it helps the player.</param>
    public void Say(string key, string button = "") => Show(key, button, angle: 0);

    public void SayLetGo() => Show("RACE_LET_GO", button: "", angle: 180);

    /// <summary>At once, as it comes: nobody can read two hints that fade into each other.</summary>
    public void Vanish() => finger.Switch(false);

    // Players who can't read yet can follow the finger alone.
    private void Show(string key, string button, float angle)
    {
        if (IsShown && key == m_said) return;       // lessons may say it in each frame
        m_said = key;
        text.Text = button == "" ? BraskCore.Localise(key) : $"{button}  {BraskCore.Localise(key)}";
        m_hand.LocalRotation = Pose.Turn(angle);
        if (IsShown) return;
        finger.Switch(true);
        finger.ScaleTo(1, k_pop, Ease.BackOut, from: k_small);
    }
}
