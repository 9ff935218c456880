using Microsoft.Win32.SafeHandles;

namespace Engine;

/// <summary>A typeface's file. Only what is looked at comes into memory: some have thousands of letters, of which a game shows a few.</summary>
internal sealed class FontFile
{
    private const int k_block = 4096;

    private readonly SafeFileHandle m_file;
    private readonly byte[]?[] m_blocks;

    public FontFile(string path)
    {
        m_file = File.OpenHandle(path, share: FileShare.Read | FileShare.Delete);
        m_blocks = new byte[RandomAccess.GetLength(m_file) / k_block + 1][];
    }

    /// <summary>Once its tables are known, a disk that has gone costs only the letters that nobody has seen yet.</summary>
    public bool IsKnown { get; set; }

    public byte this[int at] => (m_blocks[at / k_block] ?? Read(at / k_block))[at % k_block];

    private byte[] Read(int block)
    {
        byte[] bytes = new byte[k_block];
        try { RandomAccess.Read(m_file, bytes, (long)block * k_block); }
        catch (IOException) when (IsKnown) { return bytes; }
        return m_blocks[block] = bytes;
    }
}
