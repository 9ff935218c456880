using System.Text.Json;
using System.Text.Json.Serialization;

namespace BobbleRally;

/// <summary>
/// Notices that the system shows while the game is away. Each has a name, and a new one takes the place of the last one of that name. Their
/// numbers belong to this machine, so they are kept among its own preferences: the game finds them again after a crash.
/// </summary>
public sealed partial class BraskNotifications : BraskSingleton<BraskNotifications>
{
    private const string m_sAndroidNumLiveNotifsKey = "NumLiveNotifications", m_sAndroidLiveNotifIDBaseKey = "LiveNotificationID";
    private const int k_noId = -1;

    private readonly Dictionary<string, BraskNotification> m_notifications = [];

    /// <summary>The player came back through one of our own notices; what it carries.</summary>
    public event Action<IReadOnlyDictionary<string, string>>? NotificationReceived;

    /// <summary>Off: nobody is asked whether they want any.</summary>
    public bool IsSupported => System is { IsAvailable: true };

    private ILocalNotifications? System => World.Own<Providers>().Find<ILocalNotifications>();

    private int NumLiveNotifications
    {
        get => World.Preferences.GetInt(m_sAndroidNumLiveNotifsKey);
        set => World.Preferences.SetInt(m_sAndroidNumLiveNotifsKey, value);
    }

    /// <summary>What the player reads is translated now, so it is in the language of today.</summary>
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

    /// <summary>Only of this run of the game.</summary>
    public void RemoveLocalNotification(string sNotificationName)
    {
        if (!m_notifications.Remove(sNotificationName, out var notification)) return;
        for (int slot = 0; slot < NumLiveNotifications; slot++)
            if (IdIn(slot) == notification.Id) World.Preferences.Delete(SlotKey(slot));
        System?.Cancel(notification.Id);
    }

    /// <summary>Those of earlier runs too.</summary>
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

    /// <param name="sExtraData">A JSON object of texts, as the system hands it over. What it can't be is only reported.</param>
    public void AndroidNotificationReceivedEvent(string sExtraData)
    {
        if (sExtraData == "") return;
        BraskCore.Log($"BraskNotifications: Local notification was received: {sExtraData}");
        try { Receive(JsonSerializer.Deserialize(sExtraData, ExtraDataLayout.Default.DictionaryStringString) ?? []); }
        catch (JsonException error) { BraskCore.LogError($"BraskNotifications: It can't be read: {error.Message}"); }
    }

    public void Receive(IReadOnlyDictionary<string, string> parameters) => NotificationReceived?.Invoke(parameters);

    private int IdIn(int slot) => World.Preferences.GetInt(SlotKey(slot), k_noId);

    private static string SlotKey(int slot) => $"{m_sAndroidLiveNotifIDBaseKey}{slot}";

    /// <param name="Title">As the texts name it; so is the body.</param>
    public sealed record BraskNotificationDef(string NotificationName, string Title, string Body, long FireSecondsFromNow = 86400);

    private readonly record struct BraskNotification(int Id);

    [JsonSerializable(typeof(Dictionary<string, string>))]
    private sealed partial class ExtraDataLayout : JsonSerializerContext;
}
