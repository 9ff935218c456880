using System.Collections;
using Engine;
using RaceInfo = BobbleRally.MultiplayerManager.RaceInfo;

namespace BobbleRally;

public sealed partial class UIMultiplayerScreen
{
    // If a duel still isn't settled after this many requests, the game can't settle it at all.
    private const int k_mostRounds = 4;

    private const int k_namesInTitle = 2;

    internal UIMultiplayerScrollRect m_raceScrollView = null!;
    internal Component m_rows = null!, m_yourTurnRaceTitle = null!, m_theirTurnRaceTitle = null!, m_noActiveChallengesTitle = null!;

    /// <summary>All rows created so far, in the order of the list. Those that aren't needed are hidden.</summary>
    internal readonly List<UIRacePanel> m_racePanels = [];

    private bool m_refreshing, m_isOutdated;

    /// <summary>Friends who have ended their duel, and of whom the player hasn't heard yet.</summary>
    private string[] m_gone = [];

    /// <summary>Requests the list, unless that is happening already.</summary>
    public void RefreshRaces()
    {
        if (m_refreshing) return;
        m_refreshing = true;
        m_isOutdated = false;
        EnableAllButtons(false);
        Ask(FetchRaceList, OnRaceListFetched);
    }

    public void ClearChallengeList()
    {
        m_invitations.Switch(false);
        foreach (var row in m_racePanels) row.Owner.SetActive(false);
        foreach (var title in (ReadOnlySpan<Component>)[m_yourTurnRaceTitle, m_theirTurnRaceTitle, m_noActiveChallengesTitle]) title.Owner.SetActive(false);
    }

    private IEnumerator FetchRaceList(Action<bool> done)
    {
        UILoadingPopup.Show()?.LeaveAction = () => OnBackButton();      // a service could have news, or something to settle, without end
        List<RaceInfo> duels = [];
        for (int round = 0; round < k_mostRounds; round++)
        {
            bool accepts = !Manager.HasRaced && Manager is { ProposalChallengeRecieved: true, ProposalChallengeAccepted: false };
            var request = ChallengeRequest.Send(EventName.k_getMPStatus, (DuelField.k_acceptChallenge, accepts ? 1 : 0));
            yield return request;
            Manager.Refusal = request.Code;
            if (request.Reply is not { } reply) yield break;
            duels = TakeList(reply);
            var owing = duels.FindAll(OwesSomething);
            if (owing.Count == 0) break;
            foreach (var duel in owing)
            {
                bool isSettled = false;
                yield return Settle(duel, success => isSettled = success);
                Manager.ClearMultiplayerInfo();
                if (!isSettled) yield break;
            }
        }
        BuildRaceList(duels);
        m_gone = KnownDuels.Compare(duels);
        done(true);
    }

    private void OnRaceListFetched(bool success)
    {
        var chosen = m_chosen;
        UILoadingPopup.Close();
        m_refreshing = false;
        if (!success)
        {
            SayThatListIsMissing();
            return;
        }
        EnableAllButtons(true);
        if (m_gone is not []) Game.ShowNews("~" + string.Join(", ", m_gone.Take(k_namesInTitle)), "MP_OVER", topic: "swords");
        Run(GoOnWhenFree(chosen));
    }

    // A popup that closes returns the focus to what had it before the list changed, and that may be another duel now. So this waits for that.
    private IEnumerator GoOnWhenFree(UIRacePanel? chosen)
    {
        while (!Game.ScreenManager.IsOnTop(this)) yield return null;
        yield return null;
        bool wantsDuel = m_newFriend != null && !m_racePanels.Exists(row => row.Owner.IsActive && row.Info.m_name == m_newFriend);
        m_newFriend = null;
        if (chosen.IsAlive()) Look(chosen);
        if (wantsDuel) ChooseFriend();
        else SelectFirst();
    }

    private List<RaceInfo> TakeList(ResponseHelper reply)
    {
        var duels = new List<RaceInfo>();
        foreach (var record in reply.GetParts(DuelField.k_challenges))
        {
            var duel = new RaceInfo();
            duel.Take(record);
            duels.Add(duel);
        }
        if (reply.ContainsKey(DuelField.k_takenChallengeId)) TakeProposal(reply.GetString(DuelField.k_takenChallengeId, ""));
        Manager.ProposalChallengeRecieved = false;
        Manager.TotalChallenges = duels.Count;
        Manager.PendingChallenges = duels.Count(static duel => !duel.IsWaiting && !duel.IsAwaitingOpponent);
        if (reply.GetString(PlayerField.k_friendCode, "") is { Length: > 0 } code) m_playerFriendCode.Text = code;
        return duels;
    }

    private static void TakeProposal(string id)
    {
        Manager.ProposalChallengeID = id;
        if (id == "" || Manager.ProposalChallengeAccepted) return;
        Manager.ProposalChallengeAccepted = true;
        EventRouter.Global.RouteEvent(GameEventCode.Duel_ProposalAccepted);
    }

    /// <summary>
    /// Whether the game has to do something before the list can be shown: send a saved run, close a round, or delete a duel without an opponent.
    /// </summary>
    private static bool OwesSomething(RaceInfo duel)
    {
        if (duel.IsWaiting || duel.IsAwaitingOpponent) return false;
        if (duel.IsReplaying) MultiplayerManager.ClearChallengeData(duel.m_challengeId);     // the round has been decided, so the saved run is no longer needed
        return duel.NeedsProgressing || MultiplayerManager.HasClosed(duel) || duel.NeedsRemoving || MultiplayerManager.HasChallengeData(duel.m_challengeId);
    }

    private static IEnumerator Settle(RaceInfo duel, Action<bool> done)
    {
        Manager.SetMultiplayerInfo(duel);
        if (duel.NeedsProgressing || MultiplayerManager.HasClosed(duel))
        {
            var run = DuelReport.Of(Manager, CauseOfDeath.MPBackup);
            int wins = duel.m_wins;
            return Manager.OnProgressChallenge(success =>
            {
                // Only now, as each new attempt would report it again, and only the service knows who has won.
                if (success) EventRouter.Global.RouteEvent(GameEventCode.Duel_RunEnded, run with { HasBeatenOpponent = duel.m_wins > wins });
                done(success);
            });
        }
        return duel.NeedsRemoving ? MultiplayerManager.DeleteChallenges(duel.m_challengeId, done) : Manager.CheckBackupData(done);
    }

    private void BuildRaceList(List<RaceInfo> duels)
    {
        ClearChallengeList();
        ShowNobody();
        while (m_racePanels.Count < duels.Count) m_racePanels.Add(AddRow());
        for (int i = 0; i < duels.Count; i++)
        {
            m_racePanels[i].SetRaceInfo(duels[i]);
            m_racePanels[i].Owner.SetActive(true);
        }
        var rows = m_racePanels.GetRange(0, duels.Count);
        var ready = rows.Where(static row => row.IsPlayable).OrderBy(static row => !row.IsAmongFriends).ThenBy(static row => row.Urgency).ToList();
        if (ready.Count is 1 or 2) ready[0].Arrange(isFirst: true);       // of more, it would leave too few in sight
        var waiting = rows.FindAll(static row => !row.IsPlayable);
        // Duels with a known opponent come first.
        var known = waiting.OrderBy(static row => !row.Info.IsWaiting || !row.Info.HasOpponent);
        Component[] order = [m_noActiveChallengesTitle, m_yourTurnRaceTitle, .. ready, m_theirTurnRaceTitle, .. known];
        for (int i = 0; i < order.Length; i++) order[i].Owner.SetSiblingIndex(i);
        m_noActiveChallengesTitle.Owner.SetActive(rows.Count == 0);
        OnFriendCodeUpdated();
        m_yourTurnRaceTitle.Owner.SetActive(ready.Count > 0);
        m_theirTurnRaceTitle.Owner.SetActive(waiting.Count > 0);
        m_invitations.Switch(true);
        DuelsLayout.Fit(this);
        m_deleteChallengesButton.In(ready.Count > 0 ? m_yourTurnRaceTitle : m_theirTurnRaceTitle);
        m_deleteChallengesButton.Owner.SetActive(Game.DeviceSupportsChallengeDeletion);
        // It is small, and so far aside that keys would pass it by.
        var top = ready.Concat(known).FirstOrDefault();
        foreach (var row in rows) row.m_button.Navigation = new Navigation(NavigationMode.Automatic, Up: row == top ? m_deleteChallengesButton : null);
        if ((Choose(rows.Find(row => row.Info.m_challengeId == m_chosenDuel), ready) ?? waiting.FirstOrDefault()) is { } first) Look(first);
        else m_stage?.Rival.ShowStranger(Game.Player.Truck!);
    }

    /// <summary>The duel that the player has last looked at, unless a friend waits for the player, and that one doesn't.</summary>
    private static UIRacePanel? Choose(UIRacePanel? last, List<UIRacePanel> ready) =>
        last == null || last is not { IsPlayable: true, IsAmongFriends: true } && ready is [{ IsAmongFriends: true }, ..] ? ready.FirstOrDefault() : last;

    private UIRacePanel AddRow()
    {
        var row = DuelsLayout.Row().In(m_rows);
        row.OnRaceButtonAction += Open;
        row.RaceHighlighted += Look;
        row.DeletionAsked += AskForDeletion;
        return row;
    }

    /// <summary>While all duels wait for the opponents, the keys lead out of here: who begins duel after duel gets one too many.</summary>
    private void SelectFirst() => SuggestFocus(
        m_chosen is { IsPlayable: true } row ? row.m_button
        : m_continueButton.Owner.IsActive ? m_continueButton : UITopBar.Instance?.BackButton ?? m_randomButton);

    /// <summary>Tells the player that the list couldn't be loaded. Otherwise, it would look as if there were no duels.</summary>
    private void SayThatListIsMissing()
    {
        Manager.ClearMultiplayerInfo();
        ClearChallengeList();
        var (title, body) = Manager.Explain("RACE_LIST_SYNC_FAIL");
        Game.Ask(new(title, body, RefreshRaces, () => OnBackButton()) { Topic = "globe" },
            "BUTTON_RETRY", "BUTTON_LEAVE", Game.k_twoButtonConfirmationPopupName);
    }

    // A changed list is loaded only when the player isn't reading a popup and no other request is running.
    protected override void UpdateCallback()
    {
        base.UpdateCallback();
        if (m_isOutdated && !m_refreshing && HasTransitionedIn && Game.ScreenManager.IsOnTop(this)) RefreshRaces();
    }

    /// <summary>An opponent has done something, so the list is out of date.</summary>
    private void OnIncomingNotification(IReadOnlyDictionary<string, object?> message) =>
        m_isOutdated |= message.GetValueOrDefault(DuelField.k_refreshMpScreen) is true;
}
