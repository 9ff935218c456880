/*
 * Ends TLS in front of several instances of the service and passes the bytes on unencrypted. LetIn
 * accepts callers until Dispose closes the listener, and starts Lead for each without waiting for
 * it. Lead finds an instance that answers, sends it the first request with the headers that
 * ReadHead adds, and then copies both ways without looking at the content.
 */
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace BobbleRally.Tests;

/// <summary>A proxy with a certificate, as on the internet. It passes each connection to the next instance that answers.</summary>
internal sealed class SecureProxy : IDisposable
{
    private readonly TcpListener m_listener = new(IPAddress.Loopback, 0);
    private readonly X509Certificate2 m_certificate = MakeCertificate();
    private readonly Uri[] m_programs;
    private int m_callers;

    public SecureProxy(params Uri[] programs)
    {
        m_programs = programs;
        m_listener.Start();
        _ = LetIn();
    }

    public Uri Address => new($"wss://localhost:{((IPEndPoint)m_listener.LocalEndpoint).Port}/");

    public void Dispose()
    {
        m_listener.Dispose();
        m_certificate.Dispose();
    }

    private async Task LetIn()
    {
        try
        {
            while (true) _ = Lead(await m_listener.AcceptTcpClientAsync(), ++m_callers);
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException) { }
    }

    private async Task Lead(TcpClient caller, int number)
    {
        try
        {
            using var line = new SslStream(caller.GetStream());
            await line.AuthenticateAsServerAsync(m_certificate);
            using var program = await Find(number);
            var inside = program.GetStream();
            await inside.WriteAsync(await ReadHead(line, number));
            // As soon as one side ends, leaving this block closes both, so no half-open connection
            // remains.
            await Task.WhenAny(line.CopyToAsync(inside), inside.CopyToAsync(line));
        }
        catch (Exception error) when (error is IOException or SocketException) { }
        finally { caller.Dispose(); }
    }

    private async Task<TcpClient> Find(int number)
    {
        for (int tries = 0; ; tries++)
        {
            var program = new TcpClient();
            // With two programs, caller 1 tries index 1 first, then 0, then 1 again. A third
            // failure isn't caught here, and Lead closes the caller.
            var address = m_programs[(number + tries) % m_programs.Length];
            try
            {
                await program.ConnectAsync(address.Host, address.Port);
                return program;
            }
            catch (SocketException) when (tries < m_programs.Length) { program.Dispose(); }
        }
    }

    /// <summary>Adds headers to the first request. Only WebSockets keep their connection; other requests get a new one each time.</summary>
    private static async Task<byte[]> ReadHead(Stream line, int number)
    {
        var head = new StringBuilder();
        byte[] letter = new byte[1];
        while (!head.ToString().EndsWith("\r\n\r\n", StringComparison.Ordinal))
        {
            // Byte by byte, so that nothing after the empty line is taken from the stream;
            // CopyToAsync passes on the rest.
            await line.ReadExactlyAsync(letter);
            head.Append((char)letter[0]);
        }
        string lines = $"X-Forwarded-For: 203.0.113.{number % 250 + 1}\r\nX-Forwarded-Proto: https\r\n";
        // Without this, a second request on the same connection would be copied without the added
        // headers.
        if (!head.ToString().Contains("Upgrade:", StringComparison.OrdinalIgnoreCase)) lines += "Connection: close\r\n";
        // Two characters before the end is the gap between the last header and the empty line.
        return Encoding.Latin1.GetBytes(head.Insert(head.Length - 2, lines).ToString());
    }

    private static X509Certificate2 MakeCertificate()
    {
        using var key = RSA.Create(2048);
        var request = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        return request.CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(1));
    }
}
