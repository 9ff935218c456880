/*
 * Shows a row with a name, a value and a button that sends the two as an update of the player's
 * profile, then repeats them on the test page.
 */
using Engine;

namespace BobbleRally.Testing;

/// <summary>Sends one property of the player to services that store a profile.</summary>
internal sealed class LogUserProperty : Component
{
    private TextField m_userPropertyName = null!, m_userPropertyValue = null!;

    protected override void OnCreated() => TestParts.Row(
        m_userPropertyName = TestParts.Field("User property name", "Property"), m_userPropertyValue = TestParts.Field("User property value", "Value"),
        TestParts.Press("LogUserProperty", OnLogUserPropertyPressed)).In(this).Fill();

    private void OnLogUserPropertyPressed()
    {
        // The name becomes the key: "level" and "7" are sent as one entry, level = 7.
        BraskAnalytics.LogUserUpdate(new Dictionary<string, string> { [m_userPropertyName.Text] = m_userPropertyValue.Text });
        TestPage.Say($"Told of the player: {m_userPropertyName.Text} = {m_userPropertyValue.Text}");
    }
}
