/*
 * Fills in the texts, hides everything else and opens a vista when the popup data arrives.
 * Everything else is shown again as soon as the popup starts to leave, but the vista stays until
 * the popup is destroyed. Both the button and the back button answer with OnClose, so there is no
 * way to decline.
 */
using Engine;

namespace BobbleRally;

/// <summary>Presents a newly unlocked world: everything else is hidden, the player's vehicle drives in, and the name of the world appears.</summary>
public sealed class UIWorldOpening : PopupBase<UIWorldOpening.WorldOpeningData>
{
    public const string k_name = "WorldOpening";

    private readonly Curtain m_curtain = new();
    private WorldVista? m_vista;

    internal Label m_worldName = null!, m_stages = null!;
    internal Button m_enterButton = null!;

    public sealed class WorldOpeningData(SetLibrary.Set set, Action onClose) : PopupData("")
    {
        public SetLibrary.Set Set { get; } = set;
        public Action OnClose { get; } = onClose;
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        Game.FrontEndAudio.PrestigeSuccess.Play();
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        m_curtain.ShowAllElse();
    }

    public void OnEnterClicked() => Answer(Data?.OnClose);

    public override bool OnBackButton() => Handle(OnEnterClicked);

    protected override void OnPopupDataRecieved(WorldOpeningData popupData)
    {
        var set = popupData.Set;
        m_worldName.Text = set.LocalisedName.ToUpper(Localisation.Here.Culture);
        m_stages.Text = BraskCore.LocaliseFormat("UNLOCK_WORLD_STAGES", set.Stages.Count);
        m_curtain.HideAllElse();
        // A player without a vehicle sees the first one of the set.
        m_vista = WorldVista.Open(World, set.Name, Game.Player.Truck ?? set.Trucks[0]);
    }

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        // The vista is created directly in the world and not below this popup, so it has to be
        // destroyed separately.
        if (m_vista.IsAlive()) m_vista.Owner.Destroy();
    }
}
