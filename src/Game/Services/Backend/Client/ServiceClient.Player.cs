using System.Security.Cryptography;
using System.Text;

namespace BobbleRally;

// As whom the service knows the player of this game.
public sealed partial class ServiceClient
{
    public const string k_deviceLogIn = ".DeviceAuthenticationRequest";

    private const string k_keyPreference = "ServiceKey";
    private const int k_unknownPlayer = 401;

    // The service gives a new one with each log-in. It is never saved.
    private string m_secret = "";

    /// <summary>Another player is logged in than before.</summary>
    public event Action<string>? UserChanged;

    public string UserId { get; private set; } = "";

    public bool IsAuthenticated => m_secret != "";

    /// <summary>
    /// By it the service knows this installation again. Each service gets another one, so that none can pass for the player elsewhere.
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

    /// <summary>Forgets who has logged in, and begins as if the game had just been started.</summary>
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
        UserId = reader.GetString("userId", "");
        m_secret = reader.GetString("secret", "");
        if (UserId != before) UserChanged?.Invoke(UserId);
        SendLeftOvers();
    }

    private void SendLeftOvers()
    {
        foreach (var request in m_outbox.Requests)
            if ((request.Player == "" || request.Player == UserId) && !m_requests.Contains(request)) m_requests.Add(request);
    }

    // So many other devices have logged in since that the service has forgotten this one.
    private void EnterAgain()
    {
        if (IsAuthenticated && !m_requests.Exists(static request => request.IsLogIn)) Reset();
    }
}
