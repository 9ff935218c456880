using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>Lists the player's friends, except those with whom there is a duel already. A click on a friend begins a duel at once.</summary>
public sealed class UINewMultiplayerChallengePopup : PopupBase<UINewMultiplayerChallengePopup.Data>
{
    public const string k_name = "NewMultiplayerChallengePopup";

    internal Button m_cancelButton = null!, m_inviteFriendButton = null!;
    internal ScrollView m_scrollView = null!;
    internal Component m_rows = null!;

    /// <summary>Says why the list is empty.</summary>
    internal Label m_nobody = null!;

    internal readonly List<UIRacePanel> m_racePanels = [];

    /// <param name="challengeAcceptedAction">Called when a new duel has begun. It is then the current one.</param>
    /// <param name="cancelAction">Called when no duel has begun.</param>
    public new sealed class Data(string title, string body, Action? challengeAcceptedAction, Action? cancelAction)
        : PopupData(title, body, null, cancelAction)
    {
        private readonly HashSet<string> m_activeChallengers = [];

        public Action? ChallengeAcceptedAction => challengeAcceptedAction;

        public void SetActiveChallengers(IEnumerable<string> names) => m_activeChallengers.UnionWith(names);

        public bool IsActiveChallenger(string name) => m_activeChallengers.Contains(name);
    }

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        m_nobody.Owner.SetActive(false);
        m_inviteFriendButton.Owner.SetActive(Game.HasFriendsPopup || Game.DeviceSupportsFacebook && !Game.Player.IsChild);
        FetchFriends();
    }

    public override bool OnBackButton()
    {
        if (m_cancelButton.IsInteractable) OnCancelButtonClicked();
        return true;
    }

    public void OnInviteFriendClicked() =>
        Game.ScreenManager.OpenPopup(Game.k_addFriendPopupScreenName, new UIAddFriendPopup.AddFriendPopupData(FetchFriends));

    private void FetchFriends()
    {
        m_cancelButton.IsInteractable = false;
        Run(FetchPotentialChallenges(), () => m_cancelButton.IsInteractable = true);
    }

    private IEnumerator FetchPotentialChallenges()
    {
        var request = ChallengeRequest.Send(EventName.k_getChallengers);
        yield return request;
        Fill(request.Reply?.GetParts(DuelField.k_challengers) ?? []);
        m_nobody.Text = BraskCore.Localise(request.HasWorked ? "MP_NO_FRIENDS" : Game.ExplainFailure("CONNECTION_TO_SERVER_FAILED").Body);
        m_nobody.Owner.SetActive(m_racePanels.Count == 0);
        m_cancelButton.IsInteractable = true;       // a button that can't be pressed can't get the focus
        SuggestFocus(m_racePanels.Count > 0 ? m_racePanels[0].m_button : m_inviteFriendButton.Owner.IsActive ? m_inviteFriendButton : m_cancelButton);
    }

    private void Fill(List<ResponseHelper> friends)
    {
        foreach (var row in m_racePanels) row.Owner.Destroy();
        m_racePanels.Clear();
        foreach (var friend in friends)
        {
            var info = new MultiplayerManager.RaceInfo();
            info.Take(friend);
            info.m_state = MultiplayerManager.ChallengeState.NewChallenge;
            info.m_isFriend = true;
            if (base.Data?.IsActiveChallenger(info.m_name) == true) continue;
            var row = DuelsLayout.Row().In(m_rows);
            row.SetRaceInfo(info);
            row.OnRaceButtonAction += Challenge;
            row.m_button.StateChanged += state => row.IsChosen = state is SelectableState.Highlighted or SelectableState.Pressed;
            m_racePanels.Add(row);
        }
    }

    private void Challenge(UIRacePanel row)
    {
        if (!ScreenCollection.CanPressButton() || !m_cancelButton.IsInteractable) return;
        UIFriendAddedPopup.NameBeforeDuel(row.Info, () => Challenge(row.Info));
    }

    private void Challenge(MultiplayerManager.RaceInfo friend)
    {
        m_cancelButton.IsInteractable = false;
        var manager = Game.MultiplayerManager;
        manager.SetMultiplayerInfo(friend);
        Run(manager.CreateNewChallenge(), OnChallengeCreateCompleted);
    }

    private void OnChallengeCreateCompleted()
    {
        UILoadingPopup.Close();
        Answer(Game.MultiplayerManager.IsInChallenge ? base.Data?.ChallengeAcceptedAction : Apologise);
    }

    private void Apologise()
    {
        var then = base.Data?.CancelAction;
        if (BraskCore.IsInternetAvailable) Game.MultiplayerManager.ApologiseForChallenge(then);
        else then?.Invoke();
    }
}
