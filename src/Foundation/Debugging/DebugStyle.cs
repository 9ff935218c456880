using Engine;

namespace BobbleRally;

/// <summary>How a control of the debug panel looks.</summary>
public sealed record DebugStyle(PanelStyle Face, TextStyle Text)
{
    public DebugStyle(uint face, uint text, float cover = 1) : this(PanelStyle.Flat(face, 6, cover), new TextStyle(text, text)) { }
}
