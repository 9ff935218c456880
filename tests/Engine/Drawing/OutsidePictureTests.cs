using System.Buffers.Binary;
using System.IO.Compression;

namespace Engine.Tests.Drawing;

/// <summary>Whoever sends a picture decides what is in the file. Only its first part says how large it is, and it must be true.</summary>
public sealed class OutsidePictureTests
{
    private const int k_said = 16;

    [Theory]
    [InlineData("IHDR IDAT IEND", k_said, true)]
    [InlineData("IHDR PLTE tEXt IDAT IDAT IEND", k_said, true)]
    [InlineData("CgBI IHDR IDAT IEND", 64, false)]          // the size seems to be in the first part, but is in the second
    [InlineData("tEXt IHDR IDAT IEND", 64, false)]
    [InlineData("IHDR CgBI IDAT IEND", k_said, false)]
    [InlineData("IHDR IDAT IEND", 64, false)]               // far more pixels than there is room for
    [InlineData("IHDR IDAT", k_said, false)]
    [InlineData("IHDR IEND", k_said, false)]
    [InlineData("IDAT IEND", k_said, false)]
    public void A_picture_takes_no_more_room_than_it_says(string parts, int width, bool isTaken) =>
        Assert.Equal(isTaken ? k_said : null, Texture.FromOutside(Write(parts.Split(' '), width))?.Width);

    [Theory]
    [InlineData(0)]
    [InlineData(-1)]
    [InlineData(5000)]
    public void No_picture_is_larger_than_a_screen(int width)
    {
        byte[] file = Write(["IHDR", "IDAT", "IEND"], k_said);
        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(16), width);
        Assert.Null(Texture.FromOutside(file));
    }

    private static byte[] Write(string[] parts, int width)
    {
        using var file = new MemoryStream();
        file.Write([0x89, .. "PNG\r\n\x1a\n"u8]);
        int pixels = Array.FindLastIndex(parts, static part => part == "IDAT");
        for (int i = 0; i < parts.Length; i++)
        {
            byte[] content = parts[i] switch
            {
                "IHDR" => Head(parts[0] == "IHDR" ? k_said : width),
                "IDAT" => i == pixels ? Pack(width, isBare: parts.Contains("CgBI")) : [],
                "PLTE" => [1, 2, 3],
                "IEND" => [],
                _ => Head(k_said),
            };
            file.Write([.. Bytes(content.Length), .. System.Text.Encoding.ASCII.GetBytes(parts[i]), .. content, .. Bytes(0)]);
        }
        return file.ToArray();
    }

    private static byte[] Head(int side) => [.. Bytes(side), .. Bytes(side), 8, 6, 0, 0, 0];

    /// <summary>A square of black pixels. Behind a certain part, decoders expect them without a head of their own.</summary>
    private static byte[] Pack(int side, bool isBare)
    {
        using var packed = new MemoryStream();
        using (Stream pixels = isBare ? new DeflateStream(packed, CompressionLevel.SmallestSize) : new ZLibStream(packed, CompressionLevel.SmallestSize))
            pixels.Write(new byte[side * (4 * side + 1)]);
        return packed.ToArray();
    }

    private static byte[] Bytes(int number)
    {
        byte[] bytes = new byte[4];
        BinaryPrimitives.WriteInt32BigEndian(bytes, number);
        return bytes;
    }
}
