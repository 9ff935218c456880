/*
 * Takes the player to the service that an invitation names, and back again. An invitation goes
 * through Accept, which asks first if a move is needed, then OnMoved and Greet, which ends in the
 * same friend request as a typed code. Leaving goes through OnLeaveClicked and OnReturned.
 * ShowPlace brings the popup in line with the current service after either move.
 */
using Engine;

namespace BobbleRally;

public sealed partial class UIAddFriendPopup
{
    internal const string k_invitationPopupName = "InvitationPopup";

    internal static readonly (string Icon, string Text)[] s_warnings = [("monitor", "INVITATION_OWNER"), ("shield", "INVITATION_CARE")];

    /// <summary>Names the service on another machine, and leads back from it.</summary>
    internal Panel m_place = null!;
    internal Label m_placeText = null!;
    internal Button m_leaveButton = null!;

    public void OnLeaveClicked()
    {
        // The address is kept before the move, because OnReturned needs it when Place may already
        // have changed.
        if (ServiceMove.Place is not { } place) return;
        Game.Ask(
            new(UIConfirmationPopup.k_popupConfirmationTitleKey, "~" + BraskCore.LocaliseFormat("PLACE_LEAVE_BODY", place.IdnHost),
                () => Game.ServiceMove.Go(null, _ => OnReturned(place))) { Topic = "globe" },
            "BUTTON_LEAVE", "BUTTON_NO", Game.k_twoButtonConfirmationPopupName);
    }

    /// <summary>Who has left by mistake needs no new invitation.</summary>
    private void OnReturned(Uri place)
    {
        // The move takes time, and the popup may be gone when it ends.
        if (!this.IsAlive()) return;
        m_friendCodeText.Text = new Invitation(place).ToString();
        ShowPlace();
    }

    /// <summary>Anybody can write an invitation. So the player is asked before the game as much as calls there.</summary>
    private void Accept(Invitation invitation)
    {
        // No move is needed here, so the player isn't asked.
        if (invitation.Service == ServiceMove.Place || invitation.Service == ServiceMove.OwnPlace)
        {
            Greet(invitation);
            return;
        }
        Game.Ask(
            new("INVITATION_TITLE", "~" + invitation.Service.IdnHost,
                () => Game.ServiceMove.Go(invitation.Service, hasArrived => OnMoved(invitation, hasArrived))) { IsRisky = true, Facts = s_warnings },
            "INVITATION_GO", "NETWORK_NOT_NOW", k_invitationPopupName);
    }

    /// <summary>
    /// Refreshes the popup even after a failed move, then tells three results apart: arrived, shut
    /// out by the service, or no answer from it.
    /// </summary>
    private void OnMoved(Invitation invitation, bool hasArrived)
    {
        if (!this.IsAlive()) return;
        ShowPlace();
        if (hasArrived) Greet(invitation);
        else if (Game.ServiceMove.WasShutOut) Game.ShowNews("LOG_IN_FAILED_TITLE", "LOG_IN_FAILED", topic: "globe");
        else Game.ShowNews("SERVER_UNAVAILABLE_TITLE", "~" + BraskCore.LocaliseFormat("INVITATION_SILENT", invitation.Service.IdnHost), topic: "globe");
    }

    /// <summary>
    /// An invitation with a code goes on to Add, which refuses the player's own code. One without a
    /// code only brings the player here, so the field is emptied and the arrival is announced.
    /// </summary>
    private void Greet(Invitation invitation)
    {
        if (invitation.FriendCode != "") Add(invitation.FriendCode);
        else
        {
            m_friendCodeText.Text = "";
            Game.ShowNews("FRIEND_ADDED_TITLE", "~" + BraskCore.LocaliseFormat("INVITATION_ARRIVED", invitation.Service.IdnHost), topic: "friends");
        }
    }

    /// <summary>
    /// Codes need both other players and the feature itself. With others but codes disabled, both
    /// m_ownCode and m_nobody are hidden.
    /// </summary>
    private void ShowPlace()
    {
        bool hasOthers = ServiceMove.HasOthers, hasCodes = hasOthers && Game.FriendCodesEnabled;
        m_explanation.Text = BraskCore.Localise(hasCodes ? "FRIEND_ADD_BODY" : "FRIEND_ADD_BODY_ALONE");
        m_ownCode.Switch(hasCodes);
        m_nobody.Switch(!hasOthers);
        // UpdateCallback compares this text with Game.FriendCode and calls ShowPlace while they
        // differ, so the code has to be shown unchanged.
        m_userCodeText.Text = Game.FriendCode;
        m_ownCodeTitle.Text = BraskCore.Localise(Game.FriendCode != "" ? "FRIEND_YOUR_CODE" : Game.ExplainFailure("", "LOCK_OFFLINE").Title);
        m_clipboardButton.IsInteractable = Game.FriendCode != "";       // without it, the invitation would make nobody friends
        m_place.Switch(ServiceMove.Place != null);
        m_placeText.Text = BraskCore.LocaliseFormat("PLACE_HERE", ServiceMove.Place?.IdnHost ?? "");
        // Comes after the switches, so that the popup is fitted to the parts now visible.
        FriendPopups.Fit(this);
    }
}
