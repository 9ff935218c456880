using System.Globalization;
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A stage on the map. It is locked until the one before it has been finished.</summary>
public sealed class UIMapLevelPanel : Component, ISelectionHandler
{
    private const float k_aboveRoad = 26, k_glide = 0.09f;

    internal StageStone m_stone = null!;

    private Animator m_animator = null!;
    private Pinned m_pin = null!;
    private Vector2 m_speed;
    private bool m_hasVehicle;

    /// <summary>Null until a stage has been assigned.</summary>
    public StageInfo? Info { get; private set; }
    public SetLibrary.Set? LibrarySet { get; private set; }

    /// <summary>The stage's place on the map's road.</summary>
    public float Mark { get; private set; }

    public string DisplayName => Info?.DisplayName ?? "";

    /// <summary>The price in gems.</summary>
    public int Cost => Info?.Data.Cost ?? -1;

    public bool IsLocked { get; private set; }

    /// <summary>The stage has been unlocked since the last visit to the map. It still looks locked, so that the player can watch it open.</summary>
    public bool JustUnlocked { get; private set; }

    /// <summary>The stage whose leaderboard is shown.</summary>
    public bool IsChosen { get; private set; }

    /// <summary>The stage has the focus of keys and gamepad.</summary>
    [ForPhones] public bool IsSelected => Selectable.IsSelected;

    public Selectable Selectable { get; private set; } = null!;
    public Canvas Canvas { get; private set; } = null!;

    public void SetInfo(SetLibrary.Set set, int stageIndex)
    {
        LibrarySet = set;
        Selectable.Region = set;
        Info = set.Stages[stageIndex];
        Mark = MapRoad.MarkOf(set.Index, stageIndex, set.Stages.Count);
        m_stone.Number.Text = Info.LevelIndex.ToString(CultureInfo.InvariantCulture);
        UpdatePanel();
    }

    public void UpdatePanel()
    {
        if (Info == null) return;
        IsLocked = !Info.IsOpen;
        JustUnlocked = !IsLocked && !Info.IsUnlocked;
        m_stone.Stars.Show(Info.NumStars);
        Show(atOnce: true);
    }

    /// <summary>Removes the padlock. From then on, the stage's stars count.</summary>
    public void UnlockStage()
    {
        if (Info is { IsUnlocked: false }) Info.IsUnlocked = true;
        IsLocked = JustUnlocked = false;
        Show(atOnce: false);
    }

    public StageInfo.StagePurchaseResult CanPurchase() => Info?.CanPurchase() ?? StageInfo.StagePurchaseResult.ReadyToProcess;

    /// <summary>The caller has already taken the price.</summary>
    public void Purchase() => Info?.Purchase();

    public void Choose(bool isChosen)
    {
        if (isChosen == IsChosen) return;
        IsChosen = isChosen;
        m_stone.Show(IsChosen, m_stone.IsClosed);
        m_animator.SetBool(StageStone.Selected, isChosen);
    }

    /// <summary>The vehicle stands on the stage's place, or has left it: the sign moves beside it or back.</summary>
    public void MakeRoom(bool forVehicle, bool atOnce)
    {
        m_hasVehicle = forVehicle;
        if (atOnce) m_pin.Shift = Place;
    }

    public void Focus() => GamepadController.SetSelectedElement(Selectable);

    public void OnSelect(InterfaceEvent happening) => EventRouter.Global.RouteEvent(UIEventCode.SelectMapPanel, this);

    protected override void OnCreated()
    {
        Selectable = Owner.Require<Selectable>();
        Canvas = Owner.Require<Canvas>();
        m_animator = Owner.Require<Animator>();
        m_stone = Owner.Require<StageStone>();
        m_pin = Owner.Require<Pinned>();
        m_pin.Shift = Place;
    }

    protected override void OnFrame()
    {
        if (m_pin.Shift == Place) return;
        var shift = Damping.Step(m_pin.Shift, Place, ref m_speed, k_glide, Time.RealDelta);
        m_pin.Shift = Vector2.Distance(shift, Place) < 0.1f ? Place : shift;
    }

    protected override void OnEnabled() => Show(atOnce: true);

    private Vector2 Place => new Vector2(0, k_aboveRoad) + (m_hasVehicle ? MapRoad.RoomAt(Mark) : default);

    private bool LooksClosed => IsLocked || JustUnlocked;

    private void Show(bool atOnce)
    {
        m_animator.SetBool(StageStone.Locked, LooksClosed);
        m_animator.SetBool(StageStone.Selected, IsChosen);
        if (!atOnce) return;
        m_stone.Show(IsChosen, LooksClosed);
        m_animator.Play(LooksClosed ? "Closed" : "Open", 0, 1);
    }
}
