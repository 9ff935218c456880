namespace BobbleRally;

/// <summary>Lies below all other screens for the whole run.</summary>
public sealed class UIParentScreen : ScreenBase
{
    public override bool IsParentScreen => true;
}
