using System.Net;
using System.Net.Sockets;

namespace Engine.Tests;

/// <summary>
/// Finds ports for programs that tests start. It takes such a program a while to open its port, and meanwhile many other tests look for one, too, some of
/// them in other processes. So each port is given only once, until the process that asked for it ends.
/// </summary>
internal static class FreePort
{
    // From here on, systems take ports for outgoing connections.
    private const int k_first = 20_000, k_end = 32_768;

    // The programs use TCP. A UDP socket with the same number is in nobody's way, and tells other tests that the number is taken.
    private static readonly List<Socket> s_marks = [];

    public static int Find()
    {
        while (true)
        {
            int port = Random.Shared.Next(k_first, k_end);
            var mark = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { ExclusiveAddressUse = true };
            try
            {
                mark.Bind(new IPEndPoint(IPAddress.Loopback, port));
                using var listener = new TcpListener(IPAddress.Any, port);
                listener.Start();
                lock (s_marks) s_marks.Add(mark);
                return port;
            }
            catch (SocketException)
            {
                mark.Dispose();
            }
        }
    }
}
