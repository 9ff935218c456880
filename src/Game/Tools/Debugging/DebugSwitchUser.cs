/*
 * Registers a section that lists the members of the test network as buttons. Pressing one stores
 * its name and token in the player preferences through Choose, then logs in with that token. Clear
 * only empties the two stored values.
 */
using Engine;

namespace BobbleRally;

/// <summary>Logs in to the online service as a member of the test network, now and after each start.</summary>
internal sealed class DebugSwitchUser : Component
{
    private const string k_name = "FbTestUserName", k_code = "FbTestUserCode";

    protected override void OnStarted() => DebugPanel.RegisterSection("FB Test User", 90, Render);

    private static void Render()
    {
        DebugGUI.Label($"Current User: {BraskPlayerPrefs.GetString(k_name, "")}");
        if (DebugGUI.Button("Clear", 150)) Choose("", "");
        DebugGUI.Label("Switch user to:");
        foreach (var member in TestNetwork.Members)
        {
            // The row is disposed at the end of each pass, also when the pass ends with continue,
            // so each member gets a line of its own.
            using var row = DebugGUI.Row();
            DebugGUI.Space(20);
            if (!DebugGUI.Button(member.Name, 150)) continue;
            Choose(member.Name, TestNetwork.TokenOf(member));
            BraskBackend.Get.LogInWithFacebook(TestNetwork.TokenOf(member), allowSwitch: true, allowConnect: true, syncDisplayName: true);
        }
    }

    private static void Choose(string name, string code)
    {
        BraskPlayerPrefs.SetString(k_name, name);
        BraskPlayerPrefs.SetString(k_code, code);
    }
}
