using Engine;

namespace BobbleRally;

/// <summary>Points at a pedal that is to be pressed, and up and away from one that is to be let go, with a word beside it.</summary>
internal sealed class PedalFinger(Component finger, Label text)
{
    private readonly SceneObject m_hand = finger.Owner.Children[0];

    /// <param name="button">The one to press, if its name helps.</param>
    public void Say(string key, string button = "") => Show(key, button, angle: 0);

    public void SayLetGo() => Show("RACE_LET_GO", button: "", angle: 180);

    public void Vanish() => finger.Vanish();

    // Who can't read yet goes by the hand alone.
    private void Show(string key, string button, float angle)
    {
        text.Text = button == "" ? BraskCore.Localise(key) : $"{button}  {BraskCore.Localise(key)}";
        m_hand.LocalRotation = Pose.Turn(angle);
        finger.Appear();
    }
}
