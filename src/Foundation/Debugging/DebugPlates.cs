using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Surfaces with a text. They are asked for anew in every frame, and those that exist are used again.</summary>
internal sealed class DebugPlates(Component parent, Font? font)
{
    private const float k_margin = 10;

    private readonly List<(Panel Face, Label Text)> m_plates = [];

    /// <summary>How many are shown in this frame.</summary>
    public int Shown { get; private set; }

    public void Show(Vector2 place, Vector2 size, float letters, string text, DebugStyle style, Align align)
    {
        if (Shown == m_plates.Count) m_plates.Add(Make());
        var (face, label) = m_plates[Shown++];
        face.At(Corner.TopLeft, place.X, place.Y, size.X, size.Y).Owner.SetActive(true);
        face.Style = style.Face;
        label.Text = text;
        label.Size = letters;
        label.Style = style.Text;
        label.Align = align;
    }

    public void HideOthers()
    {
        for (int i = Shown; i < m_plates.Count; i++) m_plates[i].Face.Owner.SetActive(false);
        Shown = 0;
    }

    private (Panel, Label) Make()
    {
        var label = Interface.New<Label>("Text");
        label.Font = font;
        var face = Interface.New<Panel>("Plate").With(label).In(parent);
        return (face, label.Fill(k_margin / 2));
    }
}
