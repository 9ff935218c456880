/*
 * Turns XML property lists into texts by key, and elements back into the bytes of such a list.
 * Bundle reads Info.plist with Read, and hands Write the list of files with SealRules in it. The
 * bytes that Write returns are both stored and summed, so they have to be the same on every
 * system.
 */
using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace BobbleRally.Studio;

/// <summary>Apple's way to write down keys and values.</summary>
internal static class PropertyList
{
    /// <summary>Which files a seal covers. macOS accepts only its own rules: what the Finder adds may be there, and all else has to be listed.</summary>
    public static readonly XElement SealRules = XElement.Parse("""
        <dict>
            <key>.*\.dSYM($|/)</key><dict><key>weight</key><real>11</real></dict>
            <key>^(.*/)?\.DS_Store$</key><dict><key>omit</key><true/><key>weight</key><real>2000</real></dict>
            <key>^(Frameworks|SharedFrameworks|PlugIns|Plug-ins|XPCServices|Helpers|MacOS|Library/(Automator|Spotlight|LoginItems))/</key>
            <dict><key>nested</key><true/><key>weight</key><real>10</real></dict>
            <key>^.*</key><true/>
            <key>^Info\.plist$</key><dict><key>omit</key><true/><key>weight</key><real>20</real></dict>
            <key>^PkgInfo$</key><dict><key>omit</key><true/><key>weight</key><real>20</real></dict>
            <key>^Resources/</key><dict><key>weight</key><real>20</real></dict>
            <key>^Resources/.*\.lproj/</key><dict><key>optional</key><true/><key>weight</key><real>1000</real></dict>
            <key>^Resources/.*\.lproj/locversion.plist$</key><dict><key>omit</key><true/><key>weight</key><real>1100</real></dict>
            <key>^Resources/Base\.lproj/</key><dict><key>weight</key><real>1010</real></dict>
            <key>^[^/]+$</key><dict><key>nested</key><true/><key>weight</key><real>10</real></dict>
            <key>^embedded\.provisionprofile$</key><dict><key>weight</key><real>20</real></dict>
            <key>^version\.plist$</key><dict><key>weight</key><real>20</real></dict>
        </dict>
        """);

    /// <summary>The texts among its values.</summary>
    public static Dictionary<string, string> Read(byte[] file)
    {
        // These files open with a document type, at which a reader throws unless told otherwise.
        // Ignore passes over it and fetches nothing.
        using var reader = XmlReader.Create(new MemoryStream(file), new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore });
        // Key and value stand side by side, so the value is the next element after its key,
        // whatever white space is between. A key followed by an array or by true is left out. A
        // key with nothing after it throws, and so does one that has a text twice.
        return XDocument.Load(reader).Root!.Element("dict")!.Elements("key")
            .Where(key => key.ElementsAfterSelf().First().Name == "string")
            .ToDictionary(key => key.Value, key => key.ElementsAfterSelf().First().Value);
    }

    /// <summary>
    /// Without the last step the line ends would depend on the system and on how the source was
    /// checked out. The text ends with one line break, and no byte order mark comes before it.
    /// </summary>
    public static byte[] Write(XElement values) => Encoding.UTF8.GetBytes($"""
        <?xml version="1.0" encoding="UTF-8"?>
        <!DOCTYPE plist PUBLIC "-//Apple//DTD PLIST 1.0//EN" "http://www.apple.com/DTDs/PropertyList-1.0.dtd">
        <plist version="1.0">
        {values}
        </plist>

        """.ReplaceLineEndings("\n"));
}
