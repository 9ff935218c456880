using System.Security.Cryptography;
using System.Text;

namespace BobbleRally;

/// <summary>
/// By this the service knows a machine again: a pair of keys. The private one never leaves the machine. It signs what the service asks it to, and
/// whoever listens, or has a copy of the service's database, sees only the public one, which proves nothing.
/// </summary>
public sealed class DeviceIdentity : IDisposable
{
    private const int k_length = 32;        // bytes of a private key, and of each half of a public one

    // There are as many private keys as this, less one.
    private static readonly byte[] s_order = Convert.FromHexString("FFFFFFFF00000000FFFFFFFFFFFFFFFFBCE6FAADA7179E84F3B9CAC2FC632551");

    private readonly ECDsa m_keys;

    /// <param name="secret">Known to this machine only, and too long to be guessed. The same one always gives the same keys.</param>
    public DeviceIdentity(string secret) => m_keys = ECDsa.Create(new ECParameters { Curve = ECCurve.NamedCurves.nistP256, D = PrivateKeyOf(secret) });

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
            using var keys = ECDsa.Create(new ECParameters { Curve = ECCurve.NamedCurves.nistP256, Q = key });
            return keys.VerifyData(Encoding.UTF8.GetBytes(text), Convert.FromHexString(signature), HashAlgorithmName.SHA256);
        }
        catch (Exception error) when (error is FormatException or CryptographicException) { return false; }
    }

    public void Dispose() => m_keys.Dispose();

    // Evenly among all private keys. One number in four billion is none, and then the next one counts.
    private static byte[] PrivateKeyOf(string secret)
    {
        byte[] key;
        byte count = 0;
        do key = HMACSHA256.HashData(Encoding.UTF8.GetBytes(secret), new[] { count++ });
        while (key.AsSpan().SequenceCompareTo(s_order) >= 0 || !key.AsSpan().ContainsAnyExcept((byte)0));
        return key;
    }
}
