using Engine;

namespace BobbleRally;

/// <summary>Tells the online service that the player has arrived, and learns whether it still understands this version of the game.</summary>
public sealed class ServiceWakeUp : Component
{
    private bool m_isDue = true, m_isWakingUp;

    public bool IsVersionValid { get; private set; } = true;
    public string ServerVersion { get; private set; } = "";
    public string FriendCode { get; private set; } = "";

    /// <summary>Called by GameRoot before any log-in can happen.</summary>
    public void ListenToBackend() => BraskBackend.Get.ServerLogInSuccess += _ => PerformWakeUp();

    /// <summary>Another player is about to log in, or at another service, so the next log-in is reported again.</summary>
    public void ExpectAnother()
    {
        m_isDue = IsVersionValid = true;
        TakeFriendCode("");
    }

    // The window is back from being minimised. If the connection has lasted, no log-in follows that would report the player's return.
    protected override void OnBackground()
    {
        if (World.IsInBackground) return;
        m_isDue = true;
        PerformWakeUp();
    }

    /// <summary>Once for each arrival of the player. If it fails, it is tried again at the next log-in or return.</summary>
    private void PerformWakeUp()
    {
        if (!m_isDue || m_isWakingUp || !BraskBackend.Get.IsLoggedIn) return;
        m_isWakingUp = true;
        BraskCore.Log("Sending wakeup...");
        new WakeUpRequest().Send(OnWokenUp, (_, _) => EndWakeUp(false));
    }

    private void OnWokenUp(WakeUpRequest.Reply reply)
    {
        m_isDue = false;
        if (!reply.IsVersionValid) IsVersionValid = false;
        TakeFriendCode(reply.FriendCode);
        ServerVersion = reply.ServerVersion;
        Game.ServerTrackedTimerManager.UpdateTimersFromServer(reply.Data);
        EndWakeUp(true);
    }

    private void TakeFriendCode(string friendCode)
    {
        if (friendCode == FriendCode) return;
        FriendCode = friendCode;
        Game.TellOfFriendCode();
    }

    private void EndWakeUp(bool success)
    {
        m_isWakingUp = false;
        Game.TellOfWakeup(success);
    }
}
