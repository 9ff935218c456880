using Engine;

namespace BobbleRally;

/// <summary>
/// Ghosts and pictures that the online service keeps. It says where, but only the way on the service itself counts: whoever runs it could otherwise
/// send the game to any machine in the player's own network.
/// </summary>
public static class ServiceFiles
{
    public static WebTransfer Fetch(string address, int mostBytes = WebClient.k_mostBytes) => WebClient.Get(Locate(address), mostBytes: mostBytes);

    public static WebTransfer Leave(string address, byte[] file) => WebClient.PostFile(Locate(address), "file", file);

    /// <returns>Where the game really looks. Empty when the service has named no web address, or there is no service.</returns>
    public static string Locate(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var named) && named.Scheme is "http" or "https"
            && Uri.TryCreate(World.Current.Own<ServiceAccess>().WebAddress, UriKind.Absolute, out var service)
            ? service.GetLeftPart(UriPartial.Authority) + named.PathAndQuery
            : "";
}
