namespace BobbleRally;

/// <summary>The online service. There is none yet, so nobody is logged in and nothing is sent.</summary>
public sealed class BraskBackend : BraskSingleton<BraskBackend>
{
    public bool IsConnected => false;
    public bool IsLoggedIn => false;
}
