using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace BobbleRally.Studio;

/// <summary>
/// The sums of a program's pages, and for a whole application those of its description and of the list of its files. No certificate stands behind
/// it: macOS calls that "ad hoc".
/// </summary>
internal sealed class Signature(string identifier, byte[]? information = null, byte[]? files = null)
{
    private const int k_header = 88, k_sum = 32, k_page = 4096, k_pageBits = 12;

    // What the code may ask of others: nothing. And the place of a certificate, which stays empty.
    private static readonly byte[] s_requirements = Blob(0xfade0c01, [0, 0, 0, 0]), s_certificate = Blob(0xfade0b01, []);

    private readonly byte[] m_name = [.. Encoding.UTF8.GetBytes(identifier), 0];

    // They stand before the pages, the last one first.
    private readonly byte[][] m_others = files == null ? [Sum(s_requirements), new byte[k_sum]] : [Sum(files), Sum(s_requirements), Sum(information)];

    public int SizeFor(int code) => Wrap(new byte[DirectorySize(code)]).Length;

    /// <param name="code">All that comes before the signature.</param>
    /// <param name="start">Where in it the instructions begin.</param>
    /// <param name="length">How long they are.</param>
    public byte[] Of(byte[] code, long start, long length, bool isProgram)
    {
        var directory = new byte[DirectorySize(code.Length)];
        int sums = k_header + m_name.Length + m_others.Length * k_sum;
        const int Version = 0x20400, AdHoc = 2, Sha256 = 2;
        ReadOnlySpan<uint> head =
        [
            0xfade0c02, (uint)directory.Length, Version, AdHoc, (uint)sums, k_header, (uint)m_others.Length, (uint)PagesOf(code.Length), (uint)code.Length,
            k_sum << 24 | Sha256 << 16 | k_pageBits,
        ];
        for (int i = 0; i < head.Length; i++) BinaryPrimitives.WriteUInt32BigEndian(directory.AsSpan(i * 4), head[i]);
        BinaryPrimitives.WriteInt64BigEndian(directory.AsSpan(64), start);
        BinaryPrimitives.WriteInt64BigEndian(directory.AsSpan(72), length);
        BinaryPrimitives.WriteInt64BigEndian(directory.AsSpan(80), isProgram ? 1 : 0);
        m_name.CopyTo(directory, k_header);
        for (int i = 0; i < m_others.Length; i++) m_others[i].CopyTo(directory, k_header + m_name.Length + i * k_sum);
        for (int page = 0; page < PagesOf(code.Length); page++)
            SHA256.HashData(code.AsSpan(page * k_page, Math.Min(k_page, code.Length - page * k_page)), directory.AsSpan(sums + page * k_sum));
        return Wrap(directory);
    }

    private int DirectorySize(int code) => k_header + m_name.Length + (m_others.Length + PagesOf(code)) * k_sum;

    private static int PagesOf(int code) => (code + k_page - 1) / k_page;

    private static byte[] Sum(byte[]? data) => SHA256.HashData(data ?? []);

    // Its parts, each with its kind and place before them. The end is rounded up to where a file may end.
    private static byte[] Wrap(byte[] directory)
    {
        (uint Kind, byte[] Part)[] parts = [(0, directory), (2, s_requirements), (0x10000, s_certificate)];
        var index = new byte[4 + parts.Length * 8];
        BinaryPrimitives.WriteInt32BigEndian(index, parts.Length);
        int place = 8 + index.Length;
        for (int i = 0; i < parts.Length; i++)
        {
            BinaryPrimitives.WriteUInt32BigEndian(index.AsSpan(4 + i * 8), parts[i].Kind);
            BinaryPrimitives.WriteInt32BigEndian(index.AsSpan(8 + i * 8), place);
            place += parts[i].Part.Length;
        }
        byte[] whole = Blob(0xfade0cc0, [.. index, .. parts.SelectMany(part => part.Part)]);
        Array.Resize(ref whole, (whole.Length + 15) / 16 * 16);
        return whole;
    }

    private static byte[] Blob(uint kind, byte[] content)
    {
        var blob = new byte[8 + content.Length];
        BinaryPrimitives.WriteUInt32BigEndian(blob, kind);
        BinaryPrimitives.WriteInt32BigEndian(blob.AsSpan(4), blob.Length);
        content.CopyTo(blob, 8);
        return blob;
    }
}
