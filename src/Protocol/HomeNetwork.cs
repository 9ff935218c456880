using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace BobbleRally;

/// <summary>The network to which this machine and its neighbours are connected.</summary>
public static class HomeNetwork
{
    /// <summary>The address by which neighbours find this machine. Null: it is in no network.</summary>
    public static IPAddress? FindOwnAddress() => NetworkInterface.GetAllNetworkInterfaces()
        .Where(static card => card.OperationalStatus == OperationalStatus.Up && card.NetworkInterfaceType != NetworkInterfaceType.Loopback)
        .Select(static card => card.GetIPProperties())
        // Networks inside of the machine, for programs in containers, lead nowhere else.
        .OrderByDescending(static card => card.GatewayAddresses.Any(static gateway => !gateway.Address.Equals(IPAddress.Any)))
        .SelectMany(static card => card.UnicastAddresses)
        .Select(static entry => entry.Address)
        .FirstOrDefault(static address =>
            address.AddressFamily == AddressFamily.InterNetwork && !address.ToString().StartsWith("169.254.", StringComparison.Ordinal));
}
