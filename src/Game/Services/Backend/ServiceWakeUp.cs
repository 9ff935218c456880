using Engine;

namespace BobbleRally;

/// <summary>The online service learns that the player is here, and says whether it still understands this version of the game.</summary>
public sealed class ServiceWakeUp : Component
{
    private bool m_isDue = true, m_isWakingUp;

    public bool IsVersionValid { get; private set; } = true;
    public string ServerVersion { get; private set; } = "";
    public string FriendCode { get; private set; } = "";

    /// <summary>Called by the root, before anybody can log in.</summary>
    public void ListenToBackend() => BraskBackend.Get.ServerLogInSuccess += _ => PerformWakeUp();

    /// <summary>Another player is here than the one who has been announced.</summary>
    public void ExpectAnother() => m_isDue = true;

    // The window was minimised and is back. On a machine that stays connected no log-in follows that would send it.
    protected override void OnBackground()
    {
        if (World.IsInBackground) return;
        m_isDue = true;
        PerformWakeUp();
    }

    /// <summary>Once for each time that the player arrives, and again as long as it fails.</summary>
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
