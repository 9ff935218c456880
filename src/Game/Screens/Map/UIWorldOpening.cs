using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>
/// Presents a newly unlocked world: everything else is hidden, the camera glides over from the previous world, the player's vehicle drives in, and
/// the name of the world appears.
/// </summary>
public sealed class UIWorldOpening : PopupBase<UIWorldOpening.WorldOpeningData>
{
    public const string k_name = "WorldOpening";

    private const float k_flight = 0.9f;        // seconds until the camera is there
    private const float k_paper = 0.08f;

    private readonly Curtain m_curtain = new();
    private MapLand? m_land, m_ownLand;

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
        if (m_land.IsAlive()) m_land.Camera.ShowsNews = false;
    }

    public void OnEnterClicked() => Answer(Data?.OnClose);

    public override bool OnBackButton() => Handle(OnEnterClicked);

    protected override void OnPopupDataRecieved(WorldOpeningData popupData)
    {
        var set = popupData.Set;
        m_worldName.Text = set.LocalisedName.ToUpper(Localisation.Here.Culture);
        m_stages.Text = BraskCore.LocaliseFormat("UNLOCK_WORLD_STAGES", set.Stages.Count);
        m_curtain.HideAllElse();
        m_land = World.Find<MapLand>() is { IsRunning: true } map ? map : m_ownLand = MapLand.Lay(World);
        m_ownLand?.Open();
        FlyTo(set.Index, m_land);
        Run(Cheer(m_land.Camera.Owner));
    }

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        if (m_ownLand.IsAlive()) m_ownLand.Owner.Destroy();
    }

    private IEnumerator Cheer(SceneObject eye)
    {
        yield return Wait.RealSeconds(k_flight);
        if (!eye.IsAlive()) yield break;
        foreach (int side in (ReadOnlySpan<int>)[-1, 1]) Confetti.Shoot(World, Pose.Looking(new(side * 6.8f, -3.5f, 13), new(side * 4, 6, 14)), eye, k_paper);
    }

    private static void FlyTo(int world, MapLand land)
    {
        int start = world * MapRoad.MarksPerWorld, before = Math.Max(0, world - 1);
        land.Camera.LookAt(before, land.XOf(start - MapRoad.MarksPerWorld + MapRoad.Gate), atOnce: true);
        land.Refresh();
        land.ShowProgress(start, atOnce: true);
        if (Game.Player.Truck is { } truck)
        {
            land.DriveTo(start - MapRoad.MarksPerWorld + MapRoad.Gate, truck, atOnce: true);
            land.DriveTo(start, truck, atOnce: false);
        }
        land.Camera.LookAt(world, land.XOf(start), atOnce: false);
        land.Camera.ShowsNews = true;
    }
}
