/*
 * Holds the options in memory and passes each change on through its setter. Volumes go through
 * Set, which drives the mixer and stores the value, while switches go straight to Save. OnStarted
 * fills them from storage and then subscribes to the push manager, whose later answers can turn
 * the notification switch on or off. A refusal by the player is stored apart from that switch,
 * because a failed registration turns the switch off too.
 */
using Engine;

namespace BobbleRally;

/// <summary>The player's options. Each change takes effect and is saved at once.</summary>
public sealed class GameSettings : Component
{
    /// <summary>
    /// The volume keys serve twice, as names of mixer parameters and as keys of the saved values,
    /// so renaming one affects both.
    /// </summary>
    public const string k_musicVol = Audio.MusicVolume;
    public const string k_sfxVol = Audio.EffectsVolume;
    public const string k_showNotifications = "ShowNotifications";
    public const string k_invertedControls = "InvertControls";
    public const string k_disableAdOffers = "DisableAdOffers";

    private const string k_refusedNotifications = "RefusedNotifications";
    private const float k_firstVolume = 0.7f;

    private bool m_isSoundMuted;
    /// <summary>
    /// Not saved. After a start with both volumes at 0, the first toggle therefore brings back 0.7
    /// for each.
    /// </summary>
    private (float Music, float Sfx) m_beforeSilence = (k_firstVolume, k_firstVolume);

    /// <summary>From 0 (silent) to 1.</summary>
    public float MusicVolume
    {
        get;
        set => Set(k_musicVol, field = Math.Clamp(value, 0, 1));
    }

    /// <summary>The volume of everything but the music.</summary>
    public float SfxVolume
    {
        get;
        set => Set(k_sfxVol, field = Math.Clamp(value, 0, 1));
    }

    public bool IsSilent => MusicVolume == 0 && SfxVolume == 0;

    public bool EnableNotifications
    {
        get;
        set => Save(k_showNotifications, field = value);
    }

    public bool InvertedControls
    {
        get;
        set => Save(k_invertedControls, field = value);
    }

    public bool DisableAdOffers
    {
        get;
        set => Save(k_disableAdOffers, field = value);
    }

    /// <summary>Switches all sound off, or back to the volumes before.</summary>
    public void ToggleSilence()
    {
        bool wasSilent = IsSilent;
        // Remembered only while something is audible, or the zeros would overwrite the volumes to
        // return to. With music at 0.5 and effects at 0, one toggle gives 0 and 0, the next 0.5
        // and 0 again.
        if (!wasSilent) m_beforeSilence = (MusicVolume, SfxVolume);
        (MusicVolume, SfxVolume) = wasSilent ? m_beforeSilence : (0, 0);
    }

    public bool IsSoundMuted() => m_isSoundMuted;

    /// <summary>For an advertisement or a change of screens. The player's volumes stay as they are.</summary>
    public void MuteAllSounds(bool state)
    {
        // Has to be set before the two calls, since Apply reads it.
        m_isSoundMuted = state;
        Apply(k_musicVol, MusicVolume);
        Apply(k_sfxVol, SfxVolume);
    }

    public void ToggleNotifications()
    {
        if (!EnableNotifications)
        {
            ForceNotificationsOn();
            return;
        }
        EnableNotifications = false;
        Save(k_refusedNotifications, isOn: true);
        Game.PushNotificationManager.UnregisterDevice();
    }

    public void ForceNotificationsOn()
    {
        // Shown as on before the system has answered. A failed registration switches it off again.
        EnableNotifications = true;
        // Cleared before registering, because the success handler ignores the answer while a
        // refusal is stored.
        Save(k_refusedNotifications, isOn: false);
        Game.PushNotificationManager.RegisterDevice();
    }

    /// <summary>Asks the system to deliver notifications, unless the player has refused them.</summary>
    public void OfferNotifications()
    {
        if (!HasRefusedNotifications) Game.PushNotificationManager.RegisterDevice();
    }

    protected override void OnStarted()
    {
        // The setters write each value back, so one found only in the machine's preferences is
        // copied to the saved game here.
        MusicVolume = ReadVolume(k_musicVol);
        SfxVolume = ReadVolume(k_sfxVol);
        EnableNotifications = ReadSwitch(k_showNotifications);
        InvertedControls = ReadSwitch(k_invertedControls);
        DisableAdOffers = ReadSwitch(k_disableAdOffers);
        // Subscribed before registration is requested, so that no answer is missed.
        ListenToPush(Game.PushNotificationManager);
        OfferNotifications();
    }

    // If the saved game has no volume yet, there may be one in the machine's own preferences.
    private float ReadVolume(string key) => BraskPlayerPrefs.HasKey(key, bUseCloudIfAvailable: false)
        ? BraskPlayerPrefs.GetFloat(key, k_firstVolume)
        : World.Preferences.GetFloat(key, k_firstVolume);

    private bool ReadSwitch(string key) => 0 != (BraskPlayerPrefs.HasKey(key, bUseCloudIfAvailable: false)
        ? BraskPlayerPrefs.GetInt(key, 0)
        : World.Preferences.GetInt(key));

    private void ListenToPush(PushNotificationManager push)
    {
        push.DeviceRegistrationSucceeded += PushDeviceRegistrationSucceeded;
        push.DeviceRegistrationFailed += PushDeviceRegistrationFailed;
        push.BackendRegistrationSucceeded += PushBackendRegistrationSucceeded;
        push.BackendRegistrationFailed += PushBackendRegistrationFailed;
    }

    private static bool HasRefusedNotifications => BraskPlayerPrefs.GetInt(k_refusedNotifications, 0) == 1;

    // Notifications are on only when the system has agreed to deliver them. By then, the player may have changed their mind.
    private void PushDeviceRegistrationSucceeded(string token, byte[]? tokenBytes)
    {
        // The player may switch notifications off between the request and this answer.
        if (HasRefusedNotifications) return;
        EnableNotifications = true;
        World.Log(LogKind.Plain, "Push device registration succeeded");
        Game.PushNotificationManager.RegisterWithBackend();
        BraskSupport.Get.RegisterDeviceToken(token);
    }

    private void PushDeviceRegistrationFailed()
    {
        // No refusal is stored, so the next start asks the system again.
        EnableNotifications = false;
        World.Log(LogKind.Error, "Push device registration failed!");
    }

    private void PushBackendRegistrationSucceeded() => World.Log(LogKind.Plain, "Push backend registration succeeded");

    private void PushBackendRegistrationFailed() => World.Log(LogKind.Error, "Push backend registration failed!");

    private void Set(string volumeKey, float volume)
    {
        Apply(volumeKey, volume);
        BraskPlayerPrefs.SetFloat(volumeKey, volume);
    }

    /// <summary>
    /// Turns the linear volume into decibels: 1 gives 0, 0.5 about -6. Zero needs its own case
    /// because its logarithm is negative infinity.
    /// </summary>
    private void Apply(string volumeKey, float volume) =>
        World.Audio.SetParameter(volumeKey, m_isSoundMuted || volume == 0 ? Audio.Silence : 20 * MathF.Log10(volume));

    private static void Save(string key, bool isOn) => BraskPlayerPrefs.SetInt(key, isOn ? 1 : 0);
}
