using System.Globalization;
using System.Numerics;
using System.Security.Cryptography;

namespace BobbleRally;

/// <summary>
/// The keys of <see cref="DeviceIdentity"/> where the system has none, as in Wine. All private keys take the same steps, but sums of large numbers don't
/// always take equally long. So the system's own keys, which betray nothing at all, are to be preferred.
/// </summary>
internal sealed class PortableKeys : ECDsa
{
    private const int k_length = 32;        // bytes of each number

    // The curve P-256: y² = x³ - 3x + b, for whole numbers below a prime. Adding the first point again and again leads to as many as the order says.
    private static readonly BigInteger s_prime = Read("FFFFFFFF00000001000000000000000000000000FFFFFFFFFFFFFFFFFFFFFFFF");
    private static readonly BigInteger s_order = Read("FFFFFFFF00000000FFFFFFFFFFFFFFFFBCE6FAADA7179E84F3B9CAC2FC632551");
    private static readonly BigInteger s_b = Read("5AC635D8AA3A93E7B3EBBD55769886BC651D06B0CC53B0F63BCE3C3E27D2604B");
    private static readonly Point s_start = new(
        Read("6B17D1F2E12C4247F8BCE6E563A440F277037D812DEB33A0F4A13945D898C296"), Read("4FE342E2FE1A7F9B8EE7EB4A7C0F9E162BCE33576B315ECECBB6406837BF51F5"), 1);

    private readonly byte[]? m_private;
    private readonly Point m_public;

    /// <summary>x and y, each multiplied by z. Without a z, the point is infinitely far away.</summary>
    private readonly record struct Point(BigInteger X, BigInteger Y, BigInteger Z);

    /// <exception cref="CryptographicException">There is no such key.</exception>
    public PortableKeys(ECParameters keys)
    {
        m_private = keys.D;
        m_public = keys.D != null ? Multiply(s_start, keys.D) : new(Read(keys.Q.X!), Read(keys.Q.Y!), 1);
        var (x, y, _) = m_public;
        if (keys.D == null && (x >= s_prime || y >= s_prime || Reduce(x * x * x - 3 * x + s_b - y * y) != 0)) throw new CryptographicException("No such key.");
    }

    public override ECParameters ExportParameters(bool includePrivateParameters)
    {
        if (includePrivateParameters) throw new CryptographicException("The private key stays here.");
        var inverse = Invert(m_public.Z, s_prime);
        return new() { Curve = ECCurve.NamedCurves.nistP256, Q = new() { X = Write(Reduce(m_public.X * inverse)), Y = Write(Reduce(m_public.Y * inverse)) } };
    }

    public override byte[] SignHash(byte[] hash)
    {
        // Whoever knew this number, or saw it used for two texts, could calculate the private key.
        byte[] once = Draw(m_private!, hash);
        var r = AcrossOf(Multiply(s_start, once)) % s_order;
        var s = Invert(Read(once), s_order) * (Read(hash) + r * Read(m_private!)) % s_order;
        return [.. Write(r), .. Write(s)];
    }

    public override bool VerifyHash(byte[] hash, byte[] signature)
    {
        if (signature.Length != 2 * k_length) return false;
        BigInteger r = Read(signature.AsSpan(0, k_length)), s = Read(signature.AsSpan(k_length));
        if (r.IsZero || s.IsZero || r >= s_order || s >= s_order) return false;
        var inverse = Invert(s, s_order);
        var end = Add(Multiply(s_start, Write(Read(hash) * inverse % s_order)), Multiply(m_public, Write(r * inverse % s_order)));
        return !end.Z.IsZero && AcrossOf(end) % s_order == r;
    }

    /// <summary>A private key, evenly among all that there are. It follows from the secret, and what it is for.</summary>
    public static byte[] Draw(byte[] secret, ReadOnlySpan<byte> purpose)
    {
        byte[] key;
        byte count = 0;
        // One number in four billion is none, and then the next one counts.
        do key = HMACSHA256.HashData(secret, (byte[])[.. purpose, count++]);
        while (Read(key) is var number && (number.IsZero || number >= s_order));
        return key;
    }

    private static BigInteger Read(string digits) => BigInteger.Parse("0" + digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture);

    private static BigInteger Read(ReadOnlySpan<byte> bytes) => new(bytes, isUnsigned: true, isBigEndian: true);

    private static byte[] Write(BigInteger number)
    {
        byte[] bytes = new byte[k_length];
        number.TryWriteBytes(bytes.AsSpan(k_length - number.GetByteCount(isUnsigned: true)), out _, isUnsigned: true, isBigEndian: true);
        return bytes;
    }

    private static BigInteger Reduce(BigInteger number) => number % s_prime is var rest && rest.Sign < 0 ? rest + s_prime : rest;

    private static BigInteger Invert(BigInteger number, BigInteger prime) => BigInteger.ModPow(number, prime - 2, prime);

    private static BigInteger AcrossOf(Point point) => Reduce(point.X * Invert(point.Z, s_prime));

    // Two sums for each bit, whether it is set or not.
    private static Point Multiply(Point point, byte[] times)
    {
        var (sum, next) = (new Point(0, 1, 0), point);
        foreach (byte part in times)
            for (int bit = 7; bit >= 0; bit--)
            {
                var both = Add(sum, next);
                (sum, next) = (part >> bit & 1) == 0 ? (Add(sum, sum), both) : (both, Add(next, next));
            }
        return sum;
    }

    // The same steps for all points, also for a point and itself: by Renes, Costello and Batina, "Complete addition formulas for prime order elliptic curves".
    private static Point Add(Point p, Point q)
    {
        BigInteger xx = p.X * q.X, yy = p.Y * q.Y, zz = p.Z * q.Z;
        BigInteger xy = Reduce(p.X * q.Y + p.Y * q.X), yz = Reduce(p.Y * q.Z + p.Z * q.Y), xz = Reduce(p.X * q.Z + p.Z * q.X);
        BigInteger u = Reduce(3 * (xz - s_b * zz)), v = Reduce(3 * (s_b * xz - 3 * zz - xx)), w = Reduce(3 * (xx - zz));
        BigInteger more = Reduce(yy + u), less = Reduce(yy - u);
        return new(Reduce(xy * more - yz * v), Reduce(more * less + w * v), Reduce(yz * less + xy * w));
    }
}
