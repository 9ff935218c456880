using System.Security.Cryptography;
using System.Text;

namespace BobbleRally;

/// <summary>
/// By this the service knows a machine again: a pair of keys. The private one never leaves the machine. It signs what the service asks it to, and
/// whoever listens, or has a copy of the service's database, sees only the public one, which proves nothing.
/// </summary>
public sealed class DeviceIdentity : IDisposable
{
    private const int k_length = 32;        // bytes of each half of a public key

    private readonly ECDsa m_keys;

    /// <param name="secret">Known to this machine only, and too long to be guessed. The same one always gives the same keys.</param>
    public DeviceIdentity(string secret) =>
        m_keys = Open(new() { Curve = ECCurve.NamedCurves.nistP256, D = PortableKeys.Draw(Encoding.UTF8.GetBytes(secret), []) });

    /// <summary>As a text that is written in one way only.</summary>
    public string PublicKey
    {
        get
        {
            var point = m_keys.ExportParameters(includePrivateParameters: false).Q;
            return Convert.ToHexStringLower([.. point.X!, .. point.Y!]);
        }
    }

    public string Sign(string text) => Convert.ToHexStringLower(m_keys.SignData(Encoding.UTF8.GetBytes(text), HashAlgorithmName.SHA256));

    /// <summary>False also for what is no key or no signature at all: both may come from anybody.</summary>
    public static bool HasSigned(string publicKey, string text, string signature)
    {
        try
        {
            byte[] point = Convert.FromHexString(publicKey);
            if (point.Length != 2 * k_length || Convert.ToHexStringLower(point) != publicKey) return false;
            var key = new ECPoint { X = point[..k_length], Y = point[k_length..] };
            using var keys = Open(new() { Curve = ECCurve.NamedCurves.nistP256, Q = key });
            return keys.VerifyData(Encoding.UTF8.GetBytes(text), Convert.FromHexString(signature), HashAlgorithmName.SHA256);
        }
        catch (Exception error) when (error is FormatException or CryptographicException) { return false; }
    }

    public void Dispose() => m_keys.Dispose();

    // Wine has no such keys. Should those of a real Windows fail, the player gets in all the same.
    private static ECDsa Open(ECParameters keys)
    {
        try { return ECDsa.Create(keys); }
        catch (CryptographicException) { return new PortableKeys(keys); }
    }
}
