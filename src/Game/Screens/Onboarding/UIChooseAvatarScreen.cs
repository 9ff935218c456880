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
            (pin.Eye, pin.Place) = (m_stage.Camera, m_stage.PlaceOf(i));
        }
        FirstSelectedUIObject = m_faces[Math.Clamp(Game.Player.AvatarId, 0, m_faces.Length - 1)];
        m_stage.Choose(Game.Player.AvatarId);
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

    /// <summary>It steps forward; nothing is said yet.</summary>
    public void Preview(int index) => m_stage?.Choose(index);

    /// <summary>With keys and gamepad that is the last word.</summary>
    public void OnAvatarSelect(int index)
    {
        Game.Player.AvatarId = index;
        m_stage?.Choose(index);
        if (BraskInput.UI.HasNavigableType) OnConfirmButtonClicked();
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
