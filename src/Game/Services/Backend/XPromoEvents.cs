using Engine;

namespace BobbleRally;

/// <summary>The campaigns for other games that are running now. After each wake-up they are requested, until they have arrived.</summary>
public sealed class XPromoEvents : Component
{
    private List<string>? m_events;

    /// <summary>The list has arrived, even if it is empty.</summary>
    public bool XPromoEventsReceived => m_events != null;

    [ForPhones] public bool HasXPromoEvent(string name) => m_events?.Contains(name) == true;

    [ForPhones] public void AddXPromoEvent(string name)
    {
        m_events ??= [];
        if (!m_events.Contains(name)) m_events.Add(name);
    }

    [ForPhones] public void RemoveXPromoEvent(string name) => m_events?.Remove(name);

    /// <param name="startup">The game asks by itself, so the remote attributes must allow it.</param>
    public void GetXPromoEvents(bool startup)
    {
        BraskCore.Log("Getting xpromo events...");
        if (!BraskBackend.Get.IsLoggedIn || startup && !BraskAnalytics.Get.HasReceivedABTestData()) return;
        if (!Game.IsXPromoEnabled || startup && !IsWantedOnStartup)
        {
            BraskCore.Log("Aborting x-promo retrieval, disabled");
            return;
        }
        new XPromoEventsRequest().Send(events => m_events = [.. events], (_, error) => BraskCore.Log($"GetXPromoEvents failure: {error}"));
    }

    protected override void OnCreated() => Game.OnWakeup += OnWakeup;

    protected override void OnDestroyed() => Game.OnWakeup -= OnWakeup;

    private static bool IsWantedOnStartup => BraskAnalytics.GetABTestAttributeBool("XPromoOnStartup", false);

    private void OnWakeup(bool success)
    {
        if (Game.IsXPromoEnabled && IsWantedOnStartup && !XPromoEventsReceived) GetXPromoEvents(startup: true);
    }
}
