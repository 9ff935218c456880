using Engine;

namespace BobbleRally;

public sealed partial class UIMultiplayerScreen
{
    private const float k_copiedSeconds = 1.6f;

    internal Label m_playerFriendCode = null!;
    internal Button m_vsFriendsButton = null!, m_randomButton = null!, m_addCodeButton = null!, m_shareButton = null!;
    internal Button m_aloneButton = null!, m_deleteChallengesButton = null!;

    private bool m_isDeleting;

    /// <summary>The player has just found this friend, and has come to race.</summary>
    private string? m_newFriend;

    public void OnShowNewChallenges()
    {
        if (ScreenCollection.CanPressButton() && CheckInternetConnection()) ChooseFriend();
    }

    /// <summary>Leads on to a duel with a friend who has just been added.</summary>
    public void Meet(string friend)
    {
        m_newFriend = friend;
        RefreshRaces();
    }

    public void OnNewRandomChallenge()
    {
        if (!ScreenCollection.CanPressButton() || !CheckInternetConnection()) return;
        EnableAllButtons(false);
        Run(Manager.CreateNewChallenge(), OnChallengeRequested);
    }

    /// <summary>Called by the yellow button. Goes on with the selected duel.</summary>
    public void OnContinue()
    {
        if (m_chosen == null) OnNewRandomChallenge();
        else if (m_chosen.IsPlayable && ScreenCollection.CanPressButton()) Open(m_chosen);
    }

    public void OnAddFriendCode()
    {
        if (CheckInternetConnection()) Game.ScreenManager.OpenPopup(Game.k_addFriendPopupScreenName, new UIAddFriendPopup.AddFriendPopupData(RefreshRaces));
    }

    /// <summary>Copies an invitation to the clipboard, to be sent to a friend.</summary>
    public void OnShareFriendCode()
    {
        World.Screen.Copy(ServiceMove.OwnInvitation);
        m_playerFriendCode.Text = BraskCore.Localise("BUTTON_COPIED");
        Run(ShowCodeAgain());

        System.Collections.IEnumerator ShowCodeAgain()
        {
            yield return Wait.RealSeconds(k_copiedSeconds);
            OnFriendCodeUpdated();
        }
    }

    public void OnToggleDeleteChallenges()
    {
        m_isDeleting = !m_isDeleting;
        foreach (var row in m_racePanels) row.EnableDeleteButton(m_isDeleting);
    }

    public void EnableAllButtons(bool enable)
    {
        foreach (var button in (ReadOnlySpan<Button>)[m_vsFriendsButton, m_randomButton, m_addCodeButton, m_continueButton]) button.IsInteractable = enable;
        m_isDeleting = false;
    }

    /// <summary>The player may just have come to another service.</summary>
    private void OnFriendCodeUpdated()
    {
        m_playerFriendCode.Text = Game.FriendCode;
        m_shareButton.Owner.SetActive(Game.FriendCodesEnabled && ServiceMove.HasOthers);
        m_aloneButton.Owner.SetActive(Game.FriendCodesEnabled && !ServiceMove.HasOthers && m_noActiveChallengesTitle.Owner.IsSwitchedOn);
    }

    private void ChooseFriend()
    {
        EnableAllButtons(false);
        var data = new UINewMultiplayerChallengePopup.Data("MP_SELECT_FRIEND", "", OnChallengeRequested, RefreshRaces);
        var rivals = m_racePanels.Where(static row => row.Owner.IsActive).Select(static row => row.Info.m_name);
        data.SetActiveChallengers(rivals.Where(static name => name != "").Distinct());
        Game.ScreenManager.OpenPopup(UINewMultiplayerChallengePopup.k_name, data);
    }

    private void Open(UIRacePanel row)
    {
        var duel = row.Info;
        UIFriendAddedPopup.NameBeforeDuel(duel, () =>
        {
            Manager.SetMultiplayerInfo(duel);
            OnChallengeRequested();
        });
    }

    /// <summary>Goes on with the current duel, however it has been selected.</summary>
    private void OnChallengeRequested()
    {
        if (!CheckInternetConnection()) return;
        if (!Manager.IsInChallenge)
        {
            Manager.ApologiseForChallenge(() => EnableAllButtons(true));
            return;
        }
        Game.SelectedStage = Game.SetLibrary.FindStageByName(Manager.Track);
        if (!Manager.ProposalChallengeSelected && Manager.ChallengeID == Manager.ProposalChallengeID)
        {
            EventRouter.Global.RouteEvent(GameEventCode.Duel_ProposalSelected);
            Manager.ProposalChallengeSelected = true;
        }
        if (Manager.IsReplaying) Manager.UpdateChallengeReplays(Manager.Track, Manager.ChallengeID, null, () => m_isOutdated |= Manager.HasDuelMovedOn);
        else
        {
            UILoadingPopup.Close();
            Game.ScreenManager.SwitchTo(Game.k_multiplayerRoundScreenName);
        }
    }

    private void AskForDeletion(UIRacePanel row) => Game.Ask(
        new("POPUP_DELETE_CHALLENGE_TITLE", "~" + BraskCore.LocaliseFormat("POPUP_DELETE_CHALLENGE_BODY", row.AliasName),
            () => Delete(row.Info.m_challengeId)) { Topic = "swords" }, "BUTTON_OK", "BUTTON_CANCEL");

    private void Delete(string challengeId)
    {
        KnownDuels.Forget(challengeId);
        Ask(done => MultiplayerManager.DeleteChallenges(challengeId, done), OnChallengeDeleted);
    }

    private void OnChallengeDeleted(bool success)
    {
        UILoadingPopup.Close();
        if (success) RefreshRaces();
        else Game.ShowNoAnswerPopup();
    }

    private bool CheckInternetConnection()
    {
        if (BraskCore.IsInternetAvailable) return true;
        UILoadingPopup.Close();
        Game.ShowNews("POPUP_SORRY", "INTERNET_UNAVAILABLE", () => OnBackButton(), topic: "globe");
        return false;
    }
}
