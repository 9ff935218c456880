/*
 * Asks the analytics service for an attribute by name and type, and shows the answer. A press runs
 * GetAndLogAttribute, which checks the name and leaves the rest to Read. Read turns the default
 * text into the chosen type and calls the matching getter.
 */
using System.Globalization;
using Engine;

namespace BobbleRally.Testing;

/// <summary>Shows the present value of a remote attribute.</summary>
internal sealed class RemoteConfig : Component
{
    private TextField m_parameterName = null!, m_defaultValue = null!;
    private Options m_parameterType = null!;
    private Label m_output = null!;

    protected override void OnCreated()
    {
        TestParts.Rows(
            TestParts.Row(
                m_parameterName = TestParts.Field("Parameter name", "Attribute"), m_defaultValue = TestParts.Field("Default value", "Default", 200),
                m_parameterType = TestParts.Choice("Parameter type", 170), TestParts.Press("GetAndLogAttribute", GetAndLogAttribute)),
            TestParts.Row(TestParts.Text("Is", "It is:"), m_output = TestParts.Text("Output", width: 600))).In(this).Fill();
        // The order counts: Read switches on the index, so 0 has to be the integer, 1 the float, 2
        // the string and 3 the bool.
        foreach (string type in (ReadOnlySpan<string>)["integer", "float", "string", "bool"]) m_parameterType.Add(type);
        // Another screen may have created the service already, so it is created only when there is
        // none.
        if (!BraskAnalytics.Exists) BraskAnalytics.Create();
    }

    private void GetAndLogAttribute()
    {
        // When Read returns null, the old output stays. With "integer" chosen and "1.5" as the
        // default, int.TryParse fails and nothing changes; "-12" is accepted.
        if (m_parameterName.Text == "") TestPage.Say("Invalid parameter name.", LogKind.Error);
        else if (Read(m_parameterName.Text, m_defaultValue.Text) is { } value) m_output.Text = value;
    }

    /// <returns>Null when the default isn't of the chosen type.</returns>
    private string? Read(string name, string text) => m_parameterType.Index switch
    {
        0 when int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number) =>
            $"{BraskAnalytics.GetABTestAttributeInt(name, number)}",
        1 when float.TryParse(text, CultureInfo.InvariantCulture, out float number) =>
            BraskAnalytics.GetABTestAttributeFloat(name, number).ToString(CultureInfo.InvariantCulture),
        2 => BraskAnalytics.GetABTestAttributeString(name, text),
        3 when bool.TryParse(text, out bool isOn) => $"{BraskAnalytics.GetABTestAttributeBool(name, isOn)}",
        _ => null,
    };
}
