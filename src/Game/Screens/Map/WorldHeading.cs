/*
 * Copies the name, number, style and picture of a set into four interface elements, which have to
 * be assigned before Show is called.
 */
using Engine;

namespace BobbleRally;

/// <summary>Says which world the map shows.</summary>
internal sealed class WorldHeading
{
    internal Label m_groupNameText = null!, m_groupIndexLabel = null!;
    internal Picture m_groupIcon = null!;
    internal Panel m_groupBackground = null!;

    public void Show(SetLibrary.Set set)
    {
        m_groupNameText.Text = set.LocalisedName.ToUpper(Localisation.Here.Culture);
        m_groupIndexLabel.Text = set.NumberText;
        m_groupBackground.Style = GarageLayout.SetStyle(set.Data);
        m_groupIcon.Sprite = MapLayout.PictureOf(set.Data);
    }
}
