using Engine;

namespace BobbleRally;

/// <summary>The designed text of a label is the key of what it shows.</summary>
public sealed class LocaliseTextOnCreate : Component
{
    public Label? TextToLocalise { get; set; }

    protected override void OnCreated()
    {
        if (TextToLocalise.IsAlive()) TextToLocalise.Text = BraskCore.Localise(TextToLocalise.Text);
    }
}
