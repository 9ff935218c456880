using System.Security.Cryptography;
using System.Text;

namespace BobbleRally;

// The player's identity at the service.
public sealed partial class ServiceClient
{
    private const string k_keyPreference = "ServiceKey";

    // What the service wants to have signed before it lets this machine in. It is of use once, on this line.
    private string m_riddle = "";

    /// <summary>A different player than before has logged in.</summary>
    public event Action<string>? UserChanged;

    public string UserId { get; private set; } = "";

    /// <summary>The player has logged in on the present line. Nothing else counts: so nobody who listens learns anything with which to log in.</summary>
    public bool IsAuthenticated { get; private set; }

    /// <summary>
    /// Identifies this installation to the service, which only gets to know the public key that follows from it. It is different for each service,
    /// so none can pretend to another that it is the player.
    /// </summary>
    private string DeviceSecret => Convert.ToHexStringLower(HMACSHA256.HashData(
        Encoding.UTF8.GetBytes(World.Preferences.GetString(k_keyPreference)), Encoding.UTF8.GetBytes(m_connection!.Address)));

    /// <summary>Logs the player out and connects anew, as after the game's start.</summary>
    public void Reset()
    {
        UserId = "";
        IsAuthenticated = false;
        m_connection?.Close();
        m_connection?.Open();
    }

    private void Enter(ClientReply reply)
    {
        var reader = new ResponseHelper(reply.Data);
        string before = UserId;
        UserId = reader.GetString(PlayerField.k_userId, "");
        IsAuthenticated = true;
        if (UserId != before) UserChanged?.Invoke(UserId);
        SendLeftOvers();
    }

    private void MakeKeyOnce()
    {
        if (!World.Preferences.Has(k_keyPreference))
            World.Preferences.SetString(k_keyPreference, Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32)));
    }

    private void Sign(Dictionary<string, object?> fields)
    {
        string riddle = m_riddle;
        m_riddle = "";
        MakeKeyOnce();
        using var identity = new DeviceIdentity(DeviceSecret);
        fields[LogInField.k_publicKey] = identity.PublicKey;
        if (riddle == "") return;
        string place = m_connection!.Place;
        fields[LogInField.k_place] = place;
        fields[LogInField.k_signedPlace] = identity.Sign(LogInProof.Of(riddle, place));
    }

    // The same log-in goes out again, signed this time.
    private bool TakeRiddle(ClientRequest logIn, ClientReply reply)
    {
        string riddle = new ResponseHelper(reply.Errors).GetString(LogInField.k_riddle, "");
        if (!LogInProof.IsRiddle(riddle)) return false;
        m_riddle = riddle;
        logIn.IsSent = false;
        return true;
    }

    private void SendLeftOvers()
    {
        string service = World.Own<ServiceAccess>().Address;
        foreach (var request in m_outbox.Requests)
            if (request.Service == service && (request.Player == "" || request.Player == UserId) && !m_requests.Contains(request)) m_requests.Add(request);
    }

    // The service has forgotten the player, such as after a year. Log in again.
    private void EnterAgain()
    {
        if (IsAuthenticated && !m_requests.Exists(static request => request.IsLogIn)) Reset();
    }
}
