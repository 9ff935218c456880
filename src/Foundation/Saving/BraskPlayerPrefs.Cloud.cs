namespace BobbleRally;

public sealed partial class BraskPlayerPrefs
{
    /// <summary>The player's profile as an online service keeps it.</summary>
    public interface ICloudPrefsProvider
    {
        /// <summary>A profile is here and can be used.</summary>
        bool IsAvailable { get; }
        bool IsSignedIn { get; }
        bool IsValidKey(string key);
        bool HasKey(string key);

        void SetInt(string key, int value);
        void SetBool(string key, bool value);
        void SetFloat(string key, float value);
        void SetString(string key, string value);

        int GetInt(string key, int defaultValue);
        bool GetBool(string key, bool defaultValue);
        float GetFloat(string key, float defaultValue);
        string GetString(string key, string defaultValue);

        void Delete(string key);
        void DeleteAll();

        /// <summary>Sends the profile, or fetches it when there is none yet.</summary>
        void Sync();
        void ResolveConflictTakeCloudPrefs();
        void ResolveConflictTakeLocalPrefs();
    }
}
