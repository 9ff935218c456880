using Engine;

namespace BobbleRally;

/// <summary>Who the player is, on every board: one of five toys. One is chosen from the beginning, so nobody has to.</summary>
public sealed class UIChooseAvatarScreen : ScreenBase
{
    internal Button m_confirmButton = null!;

    /// <summary>By the number of the face, each over its toy.</summary>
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

    /// <summary>Whoever stands forward is taken. From the button below, the way up leads back to him, and the sides to his neighbours.</summary>
    public void StepForward(int index)
    {
        Game.Player.AvatarId = index;
        m_stage?.Choose(index);
        m_confirmButton.Navigation = m_faces[index].Navigation with { Up = m_faces[index], Down = null };
    }

    /// <summary>A click chooses; a key has chosen already, and goes on.</summary>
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

    /// <summary>The age has been told for good.</summary>
    public override bool OnBackButton() => true;

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        m_stage?.Close();
    }
}
