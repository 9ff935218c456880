namespace BobbleRally;

/// <summary>Social networks, by the two letters that stand for them in <see cref="AccountField.k_systemId"/>.</summary>
public static class SystemId
{
    public const string k_facebook = "FB";
    public const string k_gameCenter = "GC";
    public const string k_googlePlus = "GP";
    public const string k_googlePlay = "GY";
    public const string k_amazon = "AM";
}
