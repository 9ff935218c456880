/*
 * Signs the code in a Mac application's folder and writes the list of sums that its main program
 * answers for. Seal goes from the inside out: first the libraries, then the list with their final
 * sums, and last the main program, whose signature holds the sums of Info.plist and of that list.
 * A file changed after its step no longer fits what was written about it.
 */
using System.Security.Cryptography;
using System.Xml.Linq;

namespace BobbleRally.Studio;

/// <summary>A Mac application: a folder whose every file its main program answers for.</summary>
internal sealed class Bundle(string folder)
{
    private readonly string m_contents = Path.Combine(folder, "Contents");

    public void Seal()
    {
        byte[] information = File.ReadAllBytes(Path.Combine(m_contents, "Info.plist"));
        var values = PropertyList.Read(information);
        string program = Path.Combine(m_contents, "MacOS", values["CFBundleExecutable"]);
        // Has to come before ListFiles, because signing changes the bytes of a library and so its
        // sum.
        SignLibraries(program);

        byte[] files = PropertyList.Write(ListFiles(program));
        string seal = Path.Combine(m_contents, "_CodeSignature");
        Directory.CreateDirectory(seal);
        File.WriteAllBytes(Path.Combine(seal, "CodeResources"), files);
        Sign(program, new Signature(values["CFBundleIdentifier"], information, files));
    }

    // Those that their makers have signed stay as they are.
    private void SignLibraries(string program)
    {
        // The name in a library's signature is that of its file: "libsound.dylib" becomes
        // "libsound". MachFile throws at a library in any other format, and that ends the sealing.
        foreach (string path in Directory.EnumerateFiles(m_contents, "*.dylib", SearchOption.AllDirectories))
            if (path != program && !new MachFile(File.ReadAllBytes(path)).IsSigned) Sign(path, new Signature(Path.GetFileNameWithoutExtension(path)));
    }

    private static void Sign(string path, Signature signature) =>
        File.WriteAllBytes(path, new MachFile(File.ReadAllBytes(path)).Sign(signature));

    private XElement ListFiles(string program)
    {
        var all = new XElement("dict");
        // A fixed order, so that the same files give the same list on every system.
        foreach (var file in Files(new DirectoryInfo(m_contents)).OrderBy(file => file.FullName, StringComparer.Ordinal))
        {
            string name = Path.GetRelativePath(m_contents, file.FullName).Replace('\\', '/');
            // The program's signature will hold the sum of this list, so the list can't hold the
            // sum of the program. Info.plist is answered for by that signature too, and the list
            // can't contain itself.
            if (file.FullName == Path.GetFullPath(program) || name == "Info.plist" || name.StartsWith("_CodeSignature/", StringComparison.Ordinal)) continue;
            if (file.LinkTarget is { } target)
            {
                // For a link the place it leads to is written down, not the sum of what is there.
                all.Add(new XElement("key", name), new XElement("dict", new XElement("key", "symlink"), new XElement("string", target)));
                continue;
            }
            var sum = new XElement("data", Convert.ToBase64String(SHA256.HashData(File.ReadAllBytes(file.FullName))));
            all.Add(new XElement("key", name), new XElement("dict", new XElement("key", "hash2"), sum));
        }
        return new XElement("dict", new XElement("key", "files2"), all, new XElement("key", "rules2"), PropertyList.SealRules);
    }

    // A link counts as itself, whatever it leads to.
    private static IEnumerable<FileSystemInfo> Files(DirectoryInfo folder) => folder.EnumerateFileSystemInfos()
        .SelectMany(entry => entry is DirectoryInfo { LinkTarget: null } below ? Files(below) : [entry]);
}
