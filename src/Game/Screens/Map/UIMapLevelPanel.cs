using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>A stage on the map, closed until the one before it is finished.</summary>
public sealed class UIMapLevelPanel : Component, ISelectionHandler
{
    internal StageStone m_stone = null!;

    private Animator m_animator = null!;

    /// <summary>None before the first map.</summary>
    public StageInfo? Info { get; private set; }
    public SetLibrary.Set? LibrarySet { get; private set; }

    /// <summary>Its place on the map's road.</summary>
    public float Mark { get; private set; }

    public string DisplayName => Info?.DisplayName ?? "";

    /// <summary>In premium currency.</summary>
    public int Cost => Info?.Data.Cost ?? -1;

    public bool IsLocked { get; private set; }

    /// <summary>Open since the player was here last: it still looks closed, and opens before the player's eyes.</summary>
    public bool JustUnlocked { get; private set; }

    /// <summary>The one whose board is shown.</summary>
    public bool IsChosen { get; private set; }

    /// <summary>Keys or gamepad would press it.</summary>
    public bool IsSelected => Selectable.IsSelected;

    public Selectable Selectable { get; private set; } = null!;
    public Canvas Canvas { get; private set; } = null!;

    public void SetInfo(SetLibrary.Set set, int stageIndex)
    {
        LibrarySet = set;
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

    /// <summary>Its padlock falls off, and from now on its stars count.</summary>
    public void UnlockStage()
    {
        if (Info is { IsUnlocked: false }) Info.IsUnlocked = true;
        IsLocked = JustUnlocked = false;
        Show(atOnce: false);
    }

    public StageInfo.StagePurchaseResult CanPurchase() => Info?.CanPurchase() ?? StageInfo.StagePurchaseResult.ReadyToProcess;

    /// <summary>Who calls has taken the price.</summary>
    public void Purchase() => Info?.Purchase();

    public void Choose(bool isChosen)
    {
        if (isChosen == IsChosen) return;
        IsChosen = isChosen;
        m_stone.Show(IsChosen, m_stone.IsClosed);
        m_animator.SetBool(StageStone.Selected, isChosen);
    }

    public void Focus() => GamepadController.SetSelectedElement(Selectable);

    public void OnSelect(InterfaceEvent happening) => EventRouter.Global.RouteEvent(UIEventCode.SelectMapPanel, this);

    protected override void OnCreated()
    {
        Selectable = Owner.Require<Selectable>();
        Canvas = Owner.Require<Canvas>();
        m_animator = Owner.Require<Animator>();
        m_stone = Owner.Require<StageStone>();
    }

    protected override void OnEnabled() => Show(atOnce: true);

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
