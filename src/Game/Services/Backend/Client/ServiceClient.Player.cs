using System.Security.Cryptography;
using System.Text;

namespace BobbleRally;

// The player's identity at the service.
public sealed partial class ServiceClient
{
    private const string k_keyPreference = "ServiceKey";

    // Proves in each request that the player has logged in. The service gives a new one with each log-in, and it is never saved.
    private string m_secret = "";

    /// <summary>A different player than before has logged in.</summary>
    public event Action<string>? UserChanged;

    public string UserId { get; private set; } = "";

    public bool IsAuthenticated => m_secret != "";

    /// <summary>
    /// Identifies this installation to the service. The key is different for each service, so no service can
    /// pretend to another that it is the player.
    /// </summary>
    private string DeviceKey
    {
        get
        {
            if (!World.Preferences.Has(k_keyPreference))
                World.Preferences.SetString(k_keyPreference, Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32)));
            return Convert.ToHexStringLower(HMACSHA256.HashData(
                Encoding.UTF8.GetBytes(World.Preferences.GetString(k_keyPreference)), Encoding.UTF8.GetBytes(m_connection!.Address)));
        }
    }

    /// <summary>Logs the player out and connects anew, as after the game's start.</summary>
    public void Reset()
    {
        m_secret = UserId = "";
        m_connection?.Close();
        m_connection?.Open();
    }

    private void Enter(ClientReply reply)
    {
        var reader = new ResponseHelper(reply.Data);
        string before = UserId;
        UserId = reader.GetString(PlayerField.k_userId, "");
        m_secret = reader.GetString(MessageField.k_secret, "");
        if (UserId != before) UserChanged?.Invoke(UserId);
        SendLeftOvers();
    }

    private void SendLeftOvers()
    {
        foreach (var request in m_outbox.Requests)
            if ((request.Player == "" || request.Player == UserId) && !m_requests.Contains(request)) m_requests.Add(request);
    }

    // After log-ins from many other devices, the service has forgotten this one. Log in again.
    private void EnterAgain()
    {
        if (IsAuthenticated && !m_requests.Exists(static request => request.IsLogIn)) Reset();
    }
}
