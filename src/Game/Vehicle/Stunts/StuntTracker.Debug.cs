using System.Globalization;

namespace BobbleRally;

public sealed partial class StuntTracker
{
    private void RenderDebugPanel()
    {
        using (DebugGUI.Row())
        {
            DebugGUI.Label("Stunt chest number:", 200);
            for (int number = 0; number < 4; number++)
                if (DebugGUI.Button(number == 3 ? "4+" : $"{number + 1}")) ChestNumber = number;
        }
        if (UnlockTime == null)
        {
            if (DebugGUI.Button("Lock stunts")) Lock();
            return;
        }
        RenderFilling();
        using (DebugGUI.Row())
        {
            var remaining = TimeSpan.FromSeconds(SecondsUntilNextStuntChest);
            DebugGUI.Label($"Time until next unlock: {(remaining > TimeSpan.Zero ? remaining.ToString("c", CultureInfo.InvariantCulture) : "READY")}");
        }
        using (DebugGUI.Row())
        {
            if (DebugGUI.Button("Reset Timer")) ResetUnlockTime();
            if (DebugGUI.Button("Lock now")) XP = k_lockedXp;
        }
    }

    private void RenderFilling()
    {
        if (IsLocked)
        {
            if (DebugGUI.Button("Unlock Now")) m_xp = 0;
            return;
        }
        using (DebugGUI.Row())
        {
            DebugGUI.Label("Fill Amount:", 100);
            float filled = DebugGUI.Slider("", m_xp, 0, XPNeededForStuntChest);
            if (filled != m_xp) XP = filled;
        }
    }

    private void Lock()
    {
        XP = k_lockedXp;
        ResetUnlockTime();
    }
}
