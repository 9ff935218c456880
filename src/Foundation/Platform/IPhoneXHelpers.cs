namespace BobbleRally;

/// <summary>Screens with a notch need room at their sides. No machine that the game runs on has one.</summary>
public static class IPhoneXHelpers
{
    public static bool IsIPhoneX() => false;
}
