using Engine;

namespace BobbleRally;

/// <summary>Points at a pedal, with a word beside it.</summary>
internal sealed class PedalFinger(Component finger, Label text)
{
    /// <param name="button">The one to press, if its name helps.</param>
    public void Say(string key, string button = "")
    {
        text.Text = button == "" ? BraskCore.Localise(key) : $"{button}  {BraskCore.Localise(key)}";
        finger.Appear();
    }

    public void Vanish() => finger.Vanish();
}
