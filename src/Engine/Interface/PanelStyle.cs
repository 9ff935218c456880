namespace Engine;

/// <summary>
/// A surface with rounded corners, border, lip, gloss and soft shadow. Colours as 0xRRGGBB, lengths in units of the canvas. A
/// style is a value, so each state of a button is a "with".
/// </summary>
/// <param name="Lip">The thick lower edge that makes a button something to press.</param>
/// <param name="Shade">The shadow's colour.</param>
/// <param name="Rim">A white line around the outside: the focus.</param>
public sealed record PanelStyle(
    uint Top, uint Bottom, uint Edge, float Radius, float Border = 3, float Lip = 0, float Gloss = 0, float Alpha = 1,
    float Drop = 6, float Blur = 12, float Shadow = 0.35f, float Rim = 0, uint Shade = 0x101830)
{
    /// <summary>Without border and shadow: fills of bars, marks.</summary>
    public static PanelStyle Flat(uint color, float radius, float alpha = 1) => new(color, color, color, radius, 0, 0, 0, alpha, 0, 0, 0);
}
