using System.Collections;
using System.Globalization;

namespace BobbleRally;

// The caller runs these routines with "Ask" or "Run(steps, then)", so that it also goes on when one breaks off.
public sealed partial class MultiplayerManager
{
    // The round that the player has closed, until the service knows it.
    private const string k_closedKey = "MPClosed";

    /// <summary>
    /// Begins a duel against the opponent of the current one, or against any player if there is no current one. If it
    /// works, the new duel becomes the current one.
    /// </summary>
    public IEnumerator CreateNewChallenge(Action? OnComplete = null)
    {
        UILoadingPopup.Show();
        var request = ChallengeRequest.Send(EventName.k_createChallenge, (DuelField.k_opponentId, Current?.m_opponentId ?? ""));
        yield return request;
        Refusal = request.Code;
        if (request.Reply?.GetPart(DuelField.k_challengeStatus) is { } record) TakeNewChallenge(record);
        else ClearMultiplayerInfo();
        OnComplete?.Invoke();
    }

    /// <summary>Tells the player why no duel could begin.</summary>
    public void ApologiseForChallenge(Action? then)
    {
        UILoadingPopup.Close();
        var (title, body) = Explain("FAIL_TO_GENERATE_CHALLENGE");
        Game.ShowNews(title, body, then, topic: "swords");
    }

    /// <param name="challengeId">Empty deletes all duels, which is for developers.</param>
    public static IEnumerator DeleteChallenges(string challengeId, Action<bool> OnComplete)
    {
        UILoadingPopup.Show();
        BraskCore.Log("[MultiplayerManager] - Deleting challenges");
        var request = challengeId == ""
            ? ChallengeRequest.Send(EventName.k_deleteChallenge)
            : ChallengeRequest.Send(EventName.k_deleteChallenge, (DuelField.k_challengeId, challengeId));
        yield return request;
        OnComplete(request.HasWorked);
    }

    /// <summary>Whether the player has closed this round already, and the service hasn't heard of it.</summary>
    public static bool HasClosed(RaceInfo duel) => !duel.IsReplaying && ServiceNotes.GetString(k_closedKey, "") == NameOfRound(duel);

    /// <summary>Closes the player's part of the round. All runs are sent first, and then the service says how the duel goes on.</summary>
    public IEnumerator OnProgressChallenge(Action<bool> OnComplete)
    {
        UILoadingPopup.Show();
        if (Current is not { } duel)
        {
            OnComplete(false);
            yield break;
        }
        ServiceNotes.Set(k_closedKey, NameOfRound(duel));
        if (!Game.CanAskService)
        {
            OnComplete(false);
            yield break;
        }
        BraskCore.Log("[MultiplayerManager] - Progress Challenge");
        bool isPosted = false;
        yield return CheckBackupData(success => isPosted = success);
        if (!isPosted)
        {
            OnComplete(false);
            yield break;
        }
        var request = ChallengeRequest.Send(EventName.k_progressChallenge, (DuelField.k_challengeId, duel.m_challengeId));
        yield return request;
        Refusal = request.Code;
        if (request.HasWorked)
        {
            ForgetPrize(duel);
            ServiceNotes.Delete(k_closedKey);
        }
        if (request.Reply?.GetPart(DuelField.k_challenge) is { } record) duel.Take(record);
        else if (request.HasWorked) duel.m_state = ChallengeState.Waiting;      // the duel is over, and nothing is left to do
        OnComplete(request.HasWorked);
    }

    private static string NameOfRound(RaceInfo duel) => string.Create(CultureInfo.InvariantCulture, $"{duel.m_challengeId}/{duel.m_round}");

    private void TakeNewChallenge(ResponseHelper record)
    {
        var duel = Current ?? new RaceInfo();
        duel.Take(record);
        if (duel.IsCreatingChallenge) duel.m_state = ChallengeState.NewChallenge;
        SetMultiplayerInfo(duel);
    }
}
