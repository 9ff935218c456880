/*
 * Reads and writes go straight to m_profile in memory, and nothing is sent until SaveProfile runs.
 * A load or a conflicting save puts another object there.
 */
namespace BobbleRally;

public sealed partial class CloudProfileManager
{
    private const int k_maxKeyLength = 64;

    /// <summary>
    /// 64 characters still pass, 65 don't; a machine key is refused at any length.
    /// </summary>
    public bool IsValidKey(string key) => key.Length <= k_maxKeyLength && !MachineKey.Is(key);

    public bool HasKey(string key) => m_profile.Has(key);

    public void SetInt(string key, int value) => m_profile.Set(key, value);
    public void SetBool(string key, bool value) => m_profile.Set(key, value);
    public void SetFloat(string key, float value) => m_profile.Set(key, value);
    public void SetString(string key, string value) => m_profile.Set(key, value);

    public int GetInt(string key, int defaultValue) => m_profile.Get(key, defaultValue);
    public bool GetBool(string key, bool defaultValue) => m_profile.Get(key, defaultValue);
    public float GetFloat(string key, float defaultValue) => m_profile.Get(key, defaultValue);
    public string GetString(string key, string defaultValue) => m_profile.Get(key, defaultValue);

    public void Delete(string key) => m_profile.Delete(key);

    /// <summary>
    /// m_version stays, so the emptied copy goes out as the next version.
    /// </summary>
    public void DeleteAll() => m_profile.Clear();
}
