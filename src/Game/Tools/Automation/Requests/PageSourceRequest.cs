/*
 * Walks the tree of active objects and writes an XML element for each one that holds a canvas, a
 * group or a control. Process opens the page and starts at the roots, Write goes down depth first,
 * and WriteStart adds the attributes. Objects that aren't listed leave no trace, but their
 * children are still visited.
 */
using System.Globalization;
using System.Text;
using System.Text.Json.Nodes;
using System.Xml;
using Engine;

namespace BobbleRally.Drov.Requests;

/// <summary>Returns everything that can be pressed, and the objects around it, as XML.</summary>
internal sealed class PageSourceRequest(JsonObject data) : JobRequest(data)
{
    /// <summary>
    /// These types get an object listed, but don't make it clickable.
    /// </summary>
    private static readonly Type[] s_interestingTypes = [typeof(Canvas), typeof(Group)];
    private static readonly Type[] s_clickableTypes = [typeof(Button), typeof(TextField), typeof(Toggle)];
    private static readonly Type[] s_checkableTypes = [typeof(Toggle)];

    public override JobResponse Process()
    {
        var text = new StringBuilder();
        // Disposing the writer closes the open "hierarchy" element and flushes the rest, so the
        // text may be read only after this block.
        using (var page = XmlWriter.Create(text))
        {
            page.WriteStartElement("hierarchy");
            int index = 0;
            // The index counts active roots only. Below the roots it is the place among all
            // children, so a button after an inactive sibling has index 1.
            foreach (var root in World.Roots.Where(root => root.IsActive)) Write(page, root, index++);
        }
        return new StringResponse(text.ToString());
    }

    private static void Write(XmlWriter page, SceneObject thing, int index)
    {
        // Leaves out everything below an inactive object too.
        if (!thing.IsActive) return;
        bool isListed = HasAny(thing, s_interestingTypes) || HasAny(thing, s_clickableTypes);
        if (isListed) WriteStart(page, thing, index);
        // Runs for unlisted objects as well. In Canvas > plain object > Button, the button is
        // written straight into the canvas.
        for (int i = 0; i < thing.Children.Count; i++) Write(page, thing.Children[i], i);
        if (isListed) page.WriteEndElement();
    }

    private static void WriteStart(XmlWriter page, SceneObject thing, int index)
    {
        var (position, size) = Element.ConstructScreenRect(thing);
        // Names may contain characters that XML doesn't allow.
        string name = string.Concat(thing.Name.Select(letter => letter is '(' or ')' || char.IsWhiteSpace(letter) ? '.' : letter));
        // Encodes what the dots haven't replaced: "Play (1)" becomes "Play..1.", and "2 Players"
        // becomes "_x0032_.Players". The attribute "name" keeps the true name.
        page.WriteStartElement(XmlConvert.EncodeLocalName(name)!);
        page.WriteAttributeString("class", typeof(SceneObject).FullName);
        page.WriteAttributeString("package", typeof(SceneObject).FullName);
        page.WriteAttributeString("isDrov", "true");
        page.WriteAttributeString("name", thing.Name);
        page.WriteAttributeString("xpath", Element.ConstructXPath(thing));
        page.WriteAttributeString("index", index.ToString(CultureInfo.InvariantCulture));
        page.WriteAttributeString("resource-id", thing.Get<Sticky>()?.StickyId ?? "");
        page.WriteAttributeString("enabled", XmlConvert.ToString(thing.IsSwitchedOn));
        page.WriteAttributeString("displayed", XmlConvert.ToString(thing.IsActive));
        // The second pair is width and height, not the opposite corner. Fractions are cut off:
        // position (10.7, 20) and size (100, 50) give [10,20][100,50].
        page.WriteAttributeString("bounds", $"[{(int)position.X},{(int)position.Y}][{(int)size.X},{(int)size.Y}]");
        page.WriteAttributeString("clickable", XmlConvert.ToString(HasAny(thing, s_clickableTypes)));
        page.WriteAttributeString("checkable", XmlConvert.ToString(HasAny(thing, s_checkableTypes)));
    }

    /// <summary>
    /// Compares exact types, so a class derived from Button doesn't count as a Button.
    /// </summary>
    private static bool HasAny(SceneObject thing, Type[] types) => thing.Components.Any(component => types.Contains(component.GetType()));
}
