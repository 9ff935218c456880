using System.Text.Json;
using System.Text.Json.Serialization;

namespace BobbleRally;

/// <summary>
/// Notifications that the system shows while the game is closed. Each has a name, and a new one replaces the last one of that name. Their ids belong
/// to this machine and are saved in its own preferences, so they can still be cancelled after a crash.
/// </summary>
public sealed partial class BraskNotifications : BraskSingleton<BraskNotifications>
{
    private const string m_sAndroidNumLiveNotifsKey = "NumLiveNotifications", m_sAndroidLiveNotifIDBaseKey = "LiveNotificationID";
    private const int k_noId = -1;

    // Many more than the game ever plans. The number comes from a file, and the end of the game goes through them all.
    private const int k_mostLive = 1000;

    private readonly Dictionary<string, BraskNotification> m_notifications = [];

    /// <summary>The player has come back by clicking a notification of the game. Gives the notification's data.</summary>
    public event Action<IReadOnlyDictionary<string, string>>? NotificationReceived;

    /// <summary>False when this machine shows no notifications. The player then isn't asked whether they want any.</summary>
    public bool IsSupported => System is { IsAvailable: true };

    private ILocalNotifications? System => World.Own<Providers>().Find<ILocalNotifications>();

    private int NumLiveNotifications
    {
        get => Math.Clamp(World.Preferences.GetInt(m_sAndroidNumLiveNotifsKey), 0, k_mostLive);
        set => World.Preferences.SetInt(m_sAndroidNumLiveNotifsKey, value);
    }

    /// <summary>The texts are translated now, so a later change of the language doesn't affect them.</summary>
    public void AddLocalNotification(BraskNotificationDef def) =>
        AddLocalNotification(def.NotificationName, BraskCore.Localise(def.Title), BraskCore.Localise(def.Body), def.FireSecondsFromNow);

    public void AddLocalNotification(string sNotificationName, string sTitle, string sBody, long nFireSecondsFromNow)
    {
        if (System is not { IsAvailable: true } system) return;
        if (m_notifications.TryGetValue(sNotificationName, out var earlier)) system.Cancel(earlier.Id);
        int id = system.Schedule(nFireSecondsFromNow, sTitle, sBody);
        m_notifications[sNotificationName] = new(id);
        World.Preferences.SetInt(SlotKey(NumLiveNotifications), id);
        NumLiveNotifications++;
        BraskCore.Log($"BraskNotifications: Scheduled local notification: {sTitle} : {sBody} in {nFireSecondsFromNow} seconds.");
    }

    /// <summary>Finds only notifications of this run of the game.</summary>
    [ForPhones] public void RemoveLocalNotification(string sNotificationName)
    {
        if (!m_notifications.Remove(sNotificationName, out var notification)) return;
        for (int slot = 0; slot < NumLiveNotifications; slot++)
            if (IdIn(slot) == notification.Id) World.Preferences.Delete(SlotKey(slot));
        System?.Cancel(notification.Id);
    }

    /// <summary>Includes notifications of earlier runs.</summary>
    public void RemoveAllLocalNotifications()
    {
        for (int slot = 0; slot < NumLiveNotifications; slot++)
        {
            if (IdIn(slot) is var id and not k_noId) System?.Cancel(id);
            World.Preferences.Delete(SlotKey(slot));
        }
        if (NumLiveNotifications > 0) NumLiveNotifications = 0;
        m_notifications.Clear();
    }

    /// <param name="sExtraData">A JSON object of texts, as the system delivers it. Anything else is only logged.</param>
    [ForPhones] public void AndroidNotificationReceivedEvent(string sExtraData)
    {
        if (sExtraData == "") return;
        BraskCore.Log($"BraskNotifications: Local notification was received: {sExtraData}");
        try { Receive(JsonSerializer.Deserialize(sExtraData, ExtraDataLayout.Default.DictionaryStringString) ?? []); }
        catch (JsonException error) { BraskCore.LogError($"BraskNotifications: It can't be read: {error.Message}"); }
    }

    public void Receive(IReadOnlyDictionary<string, string> parameters) => NotificationReceived?.Invoke(parameters);

    private int IdIn(int slot) => World.Preferences.GetInt(SlotKey(slot), k_noId);

    private static string SlotKey(int slot) => $"{m_sAndroidLiveNotifIDBaseKey}{slot}";

    /// <param name="Title">The key of the text, and the same for the body.</param>
    public sealed record BraskNotificationDef(string NotificationName, string Title, string Body, long FireSecondsFromNow = 86400);

    private readonly record struct BraskNotification(int Id);

    [JsonSerializable(typeof(Dictionary<string, string>))]
    private sealed partial class ExtraDataLayout : JsonSerializerContext;
}
