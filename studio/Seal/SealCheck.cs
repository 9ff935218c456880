/*
 * Checks a sealed application and gathers all faults as sentences, rather than stopping at the
 * first. FindFaults compares the folder with its list, then the languages, and then takes each
 * file that begins as 64-bit Mach-O code: CheckCode finds its signature and the system it needs,
 * and CheckSums reckons the sums again. All of them add to m_faults, so one object is good for one
 * check. A missing Info.plist, or a missing key in it, throws instead of becoming a fault.
 */
using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace BobbleRally.Studio;

/// <summary>
/// Reads a sealed Mac application as macOS does before it lets anybody open it. It shares nothing with what seals, so that neither believes the other.
/// </summary>
internal sealed class SealCheck(string folder)
{
    private const string k_list = "_CodeSignature/CodeResources";

    private readonly string m_contents = Path.Combine(folder, "Contents");
    private readonly List<string> m_faults = [];

    public IReadOnlyList<string> FindFaults()
    {
        var description = Values(Read("Info.plist"));
        string program = "MacOS/" + description["CFBundleExecutable"].Value;
        CheckList(program);
        CheckLanguages([.. description["CFBundleLocalizations"].Elements().Select(language => language.Value)]);
        var oldest = Version.Parse(description["LSMinimumSystemVersion"].Value);
        // Naming only links to skip means that hidden files are looked at, which the default would
        // pass over.
        foreach (string file in Directory.EnumerateFiles(m_contents, "*",
            new EnumerationOptions { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.ReparsePoint }))
        {
            byte[] code = File.ReadAllBytes(file);
            if (code is not [0xcf, 0xfa, 0xed, 0xfe, ..]) continue;
            string name = Path.GetRelativePath(m_contents, file);
            // Only the main program answers for more than its own code: for Info.plist under
            // number 1 and for the list of files under number 3.
            CheckCode(name, code, oldest, name == program ? new() { [1] = Read("Info.plist"), [3] = Read(k_list) } : []);
        }
        return m_faults;
    }

    // Whatever is there has to be listed as it is, and whatever is listed has to be there.
    private void CheckList(string program)
    {
        var listed = Values(Values(Read(k_list))["files2"]);
        var present = EntriesOf(new DirectoryInfo(m_contents)).ToDictionary(entry => Path.GetRelativePath(m_contents, entry.FullName));
        foreach (string name in listed.Keys.Except(present.Keys)) m_faults.Add($"{name} is listed, and isn't there.");
        foreach (var (name, entry) in present)
        {
            // The signature of the main program answers for these three, so the list doesn't name
            // them.
            if (name == program || name is "Info.plist" or k_list) continue;
            if (!listed.TryGetValue(name, out var sums)) m_faults.Add($"{name} isn't listed.");
            else if (entry.LinkTarget is { } target)
            {
                // The target is taken from the folder of the link. In Contents/A, "../B" stays
                // inside, while "../../B" ends up beside Contents and is reported.
                if (Values(sums)["symlink"].Value != target
                    || !Path.GetFullPath(target, Path.GetDirectoryName(entry.FullName)!).StartsWith(Path.GetFullPath(m_contents), StringComparison.Ordinal))
                    m_faults.Add($"{name} leads elsewhere.");
            }
            else if (Values(sums)["hash2"].Value != Convert.ToBase64String(SHA256.HashData(File.ReadAllBytes(entry.FullName))))
                m_faults.Add($"{name} isn't as listed.");
        }
    }

    private static IEnumerable<FileSystemInfo> EntriesOf(DirectoryInfo folder)
    {
        // Folders are entered but not yielded, so an empty one goes unnoticed. A link to a folder
        // is yielded and not entered, which also keeps a circle of links from going on forever.
        foreach (var entry in folder.EnumerateFileSystemInfos())
        {
            if (entry is FileInfo || entry.LinkTarget != null) yield return entry;
            else foreach (var below in EntriesOf((DirectoryInfo)entry)) yield return below;
        }
    }

    // macOS tells the game only of languages that it claims to speak.
    private void CheckLanguages(string[] claimed)
    {
        // The names of the text files are the languages, but for two that macOS calls otherwise.
        // The file "languages" is no language.
        var spoken = Directory.EnumerateFiles(Path.Combine(m_contents, "Resources/game/content/texts"), "*.json").Select(Path.GetFileNameWithoutExtension)
            .Where(name => name != "languages").Select(name => name switch { "zh-cn" => "zh-Hans", "zh-tw" => "zh-Hant", _ => name! }).ToList();
        // What only one side has: texts in en and de against a claim of en and fr give de and fr.
        var differing = spoken.Except(claimed, StringComparer.OrdinalIgnoreCase).Concat(claimed.Except(spoken, StringComparer.OrdinalIgnoreCase));
        foreach (string language in differing) m_faults.Add($"Info.plist and the game's texts don't agree on {language}.");
    }

    /// <param name="others">What the signature answers for besides the code, by number.</param>
    private void CheckCode(string name, byte[] code, Version oldest, Dictionary<int, byte[]> others)
    {
        int signature = 0, end = 0, linkEnd = 0;
        // The commands follow the header of 32 bytes. Their count is at 16, and each has its own
        // size 4 bytes after its beginning.
        for (int i = 0, at = 32; i < Little(code, 16); i++, at += Little(code, at + 4))
        {
            switch (Little(code, at))
            {
                case 0x1d:
                    signature = Little(code, at + 8);
                    end = signature + Little(code, at + 12);
                    break;
                // Place and size are 64 bits wide. The lower half is enough, because the whole
                // file fits into one array.
                case 0x19 when Encoding.ASCII.GetString(code, at + 8, 10) == "__LINKEDIT": linkEnd = Little(code, at + 40) + Little(code, at + 48); break;
                // The version is packed into one number, 16 bits for the first part and 8 for the
                // second: 0x000b0300 is 11.3. The last 8 bits are left out of the comparison.
                case 0x32 when new Version(Little(code, at + 12) >> 16, Little(code, at + 12) >> 8 & 255) is var needed && needed > oldest:
                    m_faults.Add($"{name} needs macOS {needed}, and Info.plist lets {oldest} try.");
                    break;
            }
        }
        // Signature, link segment and file all have to end at the same byte, so that nothing can
        // follow what is signed.
        if (signature == 0) m_faults.Add($"{name} isn't signed.");
        else if (end != code.Length || linkEnd != end) m_faults.Add($"{name} doesn't end with its signature.");
        else CheckSums(name, code, signature, others);
    }

    private void CheckSums(string name, byte[] code, int signature, Dictionary<int, byte[]> others)
    {
        int directories = 0;
        for (int i = 0; i < Big(code, signature + 8); i++)
        {
            // Unlike the commands, a signature has its numbers with the highest byte first. Each
            // entry of its index takes 8 bytes, a kind and then a place counted from the beginning
            // of the signature.
            int at = signature + Big(code, signature + 16 + i * 8);
            if ((uint)Big(code, at) != 0xfade0c02 || code[at + 37] != 2) continue;        // the sums of older systems
            directories++;
            int sums = at + Big(code, at + 16), special = Big(code, at + 24), pages = Big(code, at + 28), covered = Big(code, at + 32),
                size = 1 << code[at + 39];
            // The pages have to reach right up to the signature. With 10000 bytes and pages of
            // 4096 that makes 3, the last one with 1808 bytes.
            if (covered != signature || pages != (covered + size - 1) / size) m_faults.Add($"{name}: the signature doesn't cover all of it.");
            for (int page = 0; page < pages; page++)
                if (!IsSumOf(code.AsSpan(page * size, Math.Min(size, covered - page * size)), sums + page * 32))
                    m_faults.Add($"{name}: page {page} has changed.");
            // These sums stand before that of page 0 and count backwards: number 1 is 32 bytes
            // before it, number 3 is 96. A number beyond those present is a fault at once, since
            // other data would be read in its place.
            foreach (var (number, content) in others)
                if (number > special || !IsSumOf(content, sums - number * 32)) m_faults.Add($"{name}: what it answers for ({number}) has changed.");
        }
        if (directories == 0) m_faults.Add($"{name} has no signature that today's systems read.");

        bool IsSumOf(ReadOnlySpan<byte> content, int at) => SHA256.HashData(content).AsSpan().SequenceEqual(code.AsSpan(at, 32));
    }

    private byte[] Read(string name) => File.ReadAllBytes(Path.Combine(m_contents, name));

    private static Dictionary<string, XElement> Values(byte[] list)
    {
        // White space has to go, because the next node after a key is taken for its value.
        using var reader = XmlReader.Create(new MemoryStream(list), new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore, IgnoreWhitespace = true });
        return Values(XElement.Load(reader).Elements().Single());
    }

    /// <summary>
    /// Both a key that stands twice and a value that is no element throw here.
    /// </summary>
    private static Dictionary<string, XElement> Values(XElement list) =>
        list.Elements("key").ToDictionary(key => key.Value, key => (XElement)key.NextNode!);

    private static int Little(byte[] code, int at) => BinaryPrimitives.ReadInt32LittleEndian(code.AsSpan(at));

    private static int Big(byte[] code, int at) => BinaryPrimitives.ReadInt32BigEndian(code.AsSpan(at));
}
