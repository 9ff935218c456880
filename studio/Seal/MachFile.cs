/*
 * Finds its way through a 64-bit Mach-O file and makes a signed copy of it. The constructor walks
 * over the commands once and remembers where those for the text, the link segment and the
 * signature stand. Sign copies the file, corrects the commands in the copy and only then asks
 * Signature for the sums, because the pages that hold the commands are summed as well. The bytes
 * handed in stay unchanged.
 */
using System.Buffers.Binary;
using System.Text;

namespace BobbleRally.Studio;

/// <summary>A program or library for macOS, for one kind of processor. A list of commands at its beginning says what stands where.</summary>
internal sealed class MachFile
{
    private const int k_magic = unchecked((int)0xfeedfacf), k_program = 2, k_segment = 0x19, k_signature = 0x1d;
    private const int k_header = 32, k_signatureCommand = 16, k_memoryPage = 0x4000;

    private readonly byte[] m_file;
    /// <summary>
    /// Zero means that there is none: the header stands there, so no command can.
    /// </summary>
    private readonly int m_text, m_link, m_command;     // where the commands for these stand

    public MachFile(byte[] file)
    {
        m_file = file;
        if (Number(0) != k_magic) throw new InvalidDataException("This is no program for one kind of Mac.");
        for (int at = k_header, left = Number(16); left > 0; left--, at += Number(at + 4))
        {
            if (Number(at) == k_signature) m_command = at;
            if (Number(at) != k_segment) continue;
            string name = Encoding.ASCII.GetString(m_file, at + 8, 16).TrimEnd('\0');
            if (name == "__TEXT") m_text = at;
            if (name == "__LINKEDIT") m_link = at;
        }
    }

    public bool IsSigned => m_command != 0;

    /// <summary>The file with this signature in place of its own. It stands at the end, and answers for all before it.</summary>
    public byte[] Sign(Signature signature)
    {
        // Where the signature begins: in place of the old one, or at the end rounded up to 16, so
        // 1001 bytes become 1008. The bytes between stay zero.
        int end = IsSigned ? Number(m_command + 8) : (m_file.Length + 15) / 16 * 16;
        var code = new byte[end];
        m_file.AsSpan(0, Math.Min(end, m_file.Length)).CopyTo(code);
        // This shares its array with code, so all that is written through it below lands in code.
        var signed = new MachFile(code);
        int command = IsSigned ? m_command : signed.AddCommand();
        long start = signed.Long(m_text + 40), length = signed.Long(m_text + 48);
        // The size has to be known before anything is summed, since it is written into a command.
        int size = signature.SizeFor(end);
        signed.Write(command + 8, end);
        signed.Write(command + 12, size);

        // The link segment has to reach to the end of the signature. Its size in memory is rounded
        // up to whole pages: 20000 bytes take 32768.
        long linkSize = end + size - signed.Long(m_link + 40);
        signed.Write(m_link + 48, linkSize);
        signed.Write(m_link + 32, (linkSize + k_memoryPage - 1) / k_memoryPage * k_memoryPage);
        return [.. code, .. signature.Of(code, start, length, isProgram: Number(12) == k_program)];
    }

    private int AddCommand()
    {
        // The new command goes right behind the last one. Those 16 bytes must be zero, or it would
        // overwrite something that is in use.
        int commands = Number(16), size = Number(20), at = k_header + size;
        if (m_file.AsSpan(at, k_signatureCommand).ContainsAnyExcept((byte)0)) throw new InvalidDataException("There is no room for a signature.");
        Write(at, k_signature);
        Write(at + 4, k_signatureCommand);
        Write(16, commands + 1);
        Write(20, size + k_signatureCommand);
        return at;
    }

    private int Number(int at) => BinaryPrimitives.ReadInt32LittleEndian(m_file.AsSpan(at));

    private long Long(int at) => BinaryPrimitives.ReadInt64LittleEndian(m_file.AsSpan(at));

    private void Write(int at, int value) => BinaryPrimitives.WriteInt32LittleEndian(m_file.AsSpan(at), value);

    private void Write(int at, long value) => BinaryPrimitives.WriteInt64LittleEndian(m_file.AsSpan(at), value);
}
