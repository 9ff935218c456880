using Engine;

namespace BobbleRally;

/// <summary>Points at a pedal, with a word beside it.</summary>
internal sealed class PedalFinger(Component finger, Label text)
{
    public void Say(string key)
    {
        text.Text = BraskCore.Localise(key);
        finger.Appear();
    }

    public void Vanish() => finger.Vanish();
}
