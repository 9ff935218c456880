using Engine;

namespace BobbleRally;

/// <summary>Lets the player choose one of five toys as a face for leaderboards. One is preselected, so the player can simply go on.</summary>
public sealed class UIChooseAvatarScreen : ScreenBase
{
    internal Button m_confirmButton = null!;

    /// <summary>One button above each toy, by the number of the face.</summary>
    internal Button[] m_faces = [];

    private FaceStage? m_stage;

    public override void OnWillBecomeActive()
    {
        base.OnWillBecomeActive();
        m_stage = FaceStage.Open(World);
        Game.GameCamera?.DisableCamera();
        for (int i = 0; i < m_faces.Length; i++)
        {
            var pin = m_faces[i].Owner.Require<Pinned>();
            pin.Eye = m_stage.Camera;
            pin.Place = m_stage.PlaceOf(i);
        }
        int first = Math.Clamp(Game.Player.AvatarId, 0, m_faces.Length - 1);
        FirstSelectedUIObject = m_faces[first];
        StepForward(first);
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.FTUE);
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        Game.GameCamera?.EnableCamera();
        m_stage?.Close();
        m_stage = null;
    }

    /// <summary>Chooses this face. From the button below, up leads back to this toy, and left and right to its neighbours.</summary>
    public void StepForward(int index)
    {
        Game.Player.AvatarId = index;
        m_stage?.Choose(index);
        m_confirmButton.Navigation = m_faces[index].Navigation with { Up = m_faces[index], Down = null };
    }

    /// <summary>A click only chooses a face. With keys, the face is chosen already, so pressing it goes on.</summary>
    public void OnAvatarSelect(int index)
    {
        StepForward(index);
        if (BraskInput.UI.WasAcceptPressed && !m_faces[index].WasJustSelected) OnConfirmButtonClicked();
    }

    public void OnConfirmButtonClicked()
    {
        EventRouter.Global.RouteEvent(GameEventCode.Onboarding_FaceChosen, Game.Player.AvatarId);
        BraskPlayerPrefs.CloudSync();
        Game.ScreenManager.SwitchTo(Game.k_homeScreenName);
    }

    /// <summary>Back to the home screen, but not to the question for the age.</summary>
    public override bool OnBackButton()
    {
        if (Game.ScreenManager.PreviousScreen is UIHomeScreen) OnConfirmButtonClicked();
        return true;
    }

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        m_stage?.Close();
    }
}
