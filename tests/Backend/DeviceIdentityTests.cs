/*
 * Checks that a name leads to a fixed public key and that PortableKeys agrees with the ECDsa of
 * the system. Both get the same private number, must reach the same point on the curve and must
 * accept each other's signatures.
 */
using System.Security.Cryptography;

namespace BobbleRally.Tests;

public sealed class DeviceIdentityTests
{
    /// <summary>
    /// Both texts have the same length, so only their content can make a signature fail.
    /// </summary>
    private static readonly byte[] s_text = "riddle"u8.ToArray(), s_other = "middle"u8.ToArray();

    /// <summary>The first, second and last of all keys, and some in between.</summary>
    public static TheoryData<string> Keys =>
    [
        new string('0', 63) + "1", new string('0', 63) + "2", "FFFFFFFF00000000FFFFFFFFFFFFFFFFBCE6FAADA7179E84F3B9CAC2FC632550",
        .. Enumerable.Range(0, 20).Select(static number => Convert.ToHexString(PortableKeys.Draw([(byte)number], []))),
    ];

    /// <summary>Services know players by it, so no version of the game may have another one.</summary>
    [Fact]
    public void A_machine_has_the_same_key_for_ever()
    {
        using var anna = new DeviceIdentity("Anna");
        Assert.Equal(
            "47e4e5daa6bf68ab63aeee7b807fa5131de8182b57dff8a7a06047064772d8889e50e41dba8844b8cf0e1e9960baee038fec6ae2537f95d3a54121e168e61e3f", anna.PublicKey);
    }

    [Theory]
    [MemberData(nameof(Keys))]
    public void Keys_without_the_systems_help_are_the_same_and_each_accepts_what_the_other_has_signed(string key)
    {
        // Only the private number is given, so each side has to work out the public point itself.
        var keys = new ECParameters { Curve = ECCurve.NamedCurves.nistP256, D = Convert.FromHexString(key) };
        using var system = ECDsa.Create(keys);
        using var own = new PortableKeys(keys);
        ECPoint point = system.ExportParameters(includePrivateParameters: false).Q, ownPoint = own.ExportParameters(includePrivateParameters: false).Q;
        Assert.Equal([.. point.X!, .. point.Y!], (byte[])[.. ownPoint.X!, .. ownPoint.Y!]);
        // The stranger knows nothing but the public point, as somebody who receives a signature
        // does.
        using var stranger = new PortableKeys(new() { Curve = keys.Curve, Q = point });
        // Signatures aren't compared with each other, since ECDSA allows many valid ones for the
        // same text. Each is checked by both readers instead.
        foreach (byte[] signature in (byte[][])[Sign(system), Sign(own)])
            foreach (var reader in (ECDsa[])[system, stranger])
            {
                Assert.True(reader.VerifyData(s_text, signature, HashAlgorithmName.SHA256));
                Assert.False(reader.VerifyData(s_other, signature, HashAlgorithmName.SHA256));
                Assert.False(reader.VerifyData(s_text, signature[..^1], HashAlgorithmName.SHA256));
                // A signature consists of two numbers of 32 bytes, and exchanging them must make
                // it invalid.
                Assert.False(reader.VerifyData(s_text, (byte[])[.. signature[32..], .. signature[..32]], HashAlgorithmName.SHA256));
            }
        // Both numbers must be at least 1, so zeros are refused.
        Assert.False(stranger.VerifyData(s_text, new byte[64], HashAlgorithmName.SHA256));
    }

    [Fact]
    public void What_is_no_public_key_is_refused()
    {
        var curve = ECCurve.NamedCurves.nistP256;
        // The point with two zeros isn't on the curve, and 32 bytes of 255 exceed the prime of its
        // field.
        foreach (byte[] half in (byte[][])[new byte[32], [.. Enumerable.Repeat((byte)255, 32)]])
            Assert.Throws<CryptographicException>(() => new PortableKeys(new() { Curve = curve, Q = new() { X = half, Y = half } }));
    }

    private static byte[] Sign(ECDsa keys) => keys.SignData(s_text, HashAlgorithmName.SHA256);
}
