using System.Collections;

namespace BobbleRally;

// The first two tries of a round are free. Each further one costs more than the one before, and is paid for when it begins.
public sealed partial class MultiplayerManager
{
    private const int k_freePlays = 2;

    /// <summary>Tries left in this round that are free or paid for.</summary>
    public int NumRetries => Current?.m_retries ?? 0;
    public bool HasRetries => NumRetries > 0;

    /// <summary>Tries that have begun in this round.</summary>
    public int Attempts => Current?.m_attempts ?? 0;

    /// <summary>In gems, for the next try and for the one that has begun last.</summary>
    public int NextPVPPlayCost => CostOf(Attempts + 1);
    public int CurrentPVPPlayCost => CostOf(Attempts);

    public override void RestartLevel()
    {
        if (HasRetries) Ask(UseRetry, OnRestartAttemptComplete);
        else OfferTry(NextPVPPlayCost, "POPUP_PVP_PURCHASE_RETRY_BODY", OnPurchaseRetry, OnCancelPurchaseRetries);
    }

    /// <summary>Sends the previous run first, as it counts, too.</summary>
    public IEnumerator UseRetry(Action<bool> OnComplete)
    {
        if (!Game.CanAskService)
        {
            OnComplete(false);
            yield break;
        }
        BraskCore.Log("[MultiplayerManager] - Using PVP retry");
        UILoadingPopup.Show();
        bool isPosted = false;
        yield return CheckBackupData(success => isPosted = success);
        if (isPosted) yield return OnStartRace(OnComplete);
        else OnComplete(false);
    }

    /// <summary>Only adds the try. The player pays when it begins.</summary>
    public IEnumerator PurchaseRetry(Action<bool> OnComplete)
    {
        if (Current is not { } duel || !Game.CanAskService)
        {
            OnComplete(false);
            yield break;
        }
        BraskCore.Log("[MultiplayerManager] - Purchasing PVP retry");
        UILoadingPopup.Show();
        var request = ChallengeRequest.Send(EventName.k_addRetries, (DuelField.k_competitionId, duel.m_challengeId), (DuelField.k_retryCount, 1));
        yield return request;
        Refusal = request.Code;
        if (request.Reply is { } reply) duel.m_retries = reply.GetInt(DuelField.k_newRetryCount, 0);
        OnComplete(request.HasWorked);
    }

    private int CostOf(int play) => play <= k_freePlays ? 0 : m_pvpRetryCosts[Math.Min(play - k_freePlays, m_pvpRetryCosts.Length) - 1];

    private void OnPurchaseRetry() => Ask(PurchaseRetry, success =>
    {
        if (success) Ask(UseRetry, OnRestartAttemptComplete);
        else OnRestartAttemptComplete(false);
    });

    private void OnRestartAttemptComplete(bool success)
    {
        if (success)
        {
            if (CurrentPVPPlayCost is > 0 and var cost)
                Game.Currency.RemoveFromBalance(new(Currency.k_premium, cost), "PVP", "Retry", useRainbow: true, logAnalytics: true);
            OnSetupChallenge(success: true, isRetry: true);
        }
        else ShowReason("FAIL_TO_RESTART_CHALLENGE");
        EndRestart(success);
    }

    private void OnCancelPurchaseRetries() => EndRestart(false);
}
