using System.Collections;
using Engine;

namespace BobbleRally;

public sealed partial class UIMapScreen
{
    private const float k_dragged = 0.085f;      // how far the land moves for each unit dragged on the canvas
    private const float k_rest = 0.4f;           // seconds before the leaderboard of a selected stage is requested

    internal Component m_previousWorldButton = null!, m_nextWorldButton = null!;

    private UIMapLevelPanel? m_selectedStage;

    internal WorldHeading Heading { get; } = new();
    internal StageCard Card { get; } = new();

    /// <summary>The index of the world with the selected stage.</summary>
    private int ShownWorld => m_selectedStage?.LibrarySet?.Index ?? 0;

    public void OnLevelSelected(UIMapLevelPanel panel)
    {
        if (panel != m_selectedStage) Choose(panel, atOnce: false);
        else Look(atOnce: false);
    }

    public void SelectSetPanel(UIMapSetPanel panel) => m_land?.Camera.LookAt(ShownWorld, m_land.XOf(panel.Mark), atOnce: false);

    /// <summary>Selects a newly unlocked stage, or else the one that is loaded.</summary>
    public void SelectCurrentStage()
    {
        var stage = FindWanted()?.Info ?? Game.SelectedStage ?? Game.Level?.StageInfo;
        // A stage that is about to open in front of the player is reached from the one before it.
        if (PanelOf(stage) is { JustUnlocked: true } news && m_levelPanels.IndexOf(news) is > 0 and var place) stage = m_levelPanels[place - 1].Info;
        if ((PanelOf(stage) ?? m_levelPanels.FirstOrDefault()) is { } panel) Choose(panel, atOnce: true);
    }

    /// <summary>Shows a world and selects its last unlocked stage, or its first one.</summary>
    public void ShowWorld(int index)
    {
        if (index < 0 || index >= Game.SetLibrary.NumberActiveSets) return;
        var stages = m_levelPanels.FindAll(panel => panel.LibrarySet!.Index == index);
        if ((stages.FindLast(panel => !panel.IsLocked) ?? stages.FirstOrDefault()) is not { } panel) return;
        OnLevelSelected(panel);
        panel.Focus();
    }

    public void StepWorld(int step) => ShowWorld(ShownWorld + step);

    /// <summary>Moves the land as the player drags, and selects a stage when the drag ends.</summary>
    public void Drag(float way, bool hasEnded)
    {
        if (m_land == null || m_selectedStage == null) return;
        const float ToNext = 16;
        m_land.Camera.Push(-way * k_dragged);
        if (!hasEnded) return;
        float gone = m_land.Camera.Place - MapCamera.PlaceFor(ShownWorld, m_land.XOf(m_selectedStage.Mark));
        int before = ShownWorld;
        if (MathF.Abs(gone) > ToNext) ShowWorld(ShownWorld + MathF.Sign(gone));
        if (ShownWorld == before) Look(atOnce: false);
    }

    public void UpdateStageInfo(UIMapLevelPanel panel)
    {
        Card.Show(panel);
        if (!panel.IsLocked) Run(AskForFriends(panel.Info!));
        ShowActions(panel);
        PointToTheRace();
    }

    /// <summary>Shows new players where to start the race, but never points to something that costs gems.</summary>
    private void PointToTheRace() => m_ftuePointer.Owner.SetActive(m_isInTutorial && m_selectedStage is not { IsLocked: true });

    public void UpdateEnvironmentInfo(UIMapLevelPanel panel)
    {
        var set = panel.LibrarySet!;
        Heading.Show(set);
        m_previousWorldButton.Owner.SetActive(set.Index > 0);
        m_nextWorldButton.Owner.SetActive(set.Index < Game.SetLibrary.NumberActiveSets - 1);
    }

    // Waits a moment, so that stages which the player only passes aren't requested from the service.
    private IEnumerator AskForFriends(StageInfo stage)
    {
        yield return Wait.RealSeconds(k_rest);
        if (stage == m_selectedStage?.Info) yield return Card.m_leaderboard.RefreshEntries();
    }

    /// <summary>The stage that was recommended to the player. Null if it is locked and the player has meanwhile spent the gems for it.</summary>
    private UIMapLevelPanel? FindWanted() =>
        PanelOf(Game.Player.NextLevelInfo) is { } panel && (panel.Info!.IsOpen || PriceOf(panel) <= Currency.GetBalance(Currency.k_premium)) ? panel : null;

    private UIMapLevelPanel? PanelOf(StageInfo? stage) => m_levelPanels.Find(panel => panel.Info == stage);

    // Only an unlocked stage can be the next one to drive.
    private void Choose(UIMapLevelPanel panel, bool atOnce)
    {
        m_selectedStage?.Choose(false);
        m_selectedStage = panel;
        panel.Choose(true);
        panel.Owner.SetSiblingIndex(m_signs.Owner.Children.Count - 1);
        UpdateStageInfo(panel);
        UpdateEnvironmentInfo(panel);
        if (!panel.IsLocked) Game.SelectedStage = panel.Info;
        if (!panel.IsLocked && TruckFor(panel) is { } truck)
        {
            m_land?.DriveTo(panel.Mark, truck, atOnce);
            foreach (var stage in m_levelPanels) stage.MakeRoom(forVehicle: stage == panel, atOnce);
        }
        Look(atOnce);
        UpdateNavigation();
        if (!atOnce) Card.Pop();
    }

    private void Look(bool atOnce)
    {
        if (m_land == null) return;
        m_land.Camera.LookAt(ShownWorld, m_land.XOf(m_selectedStage!.Mark), atOnce);
        m_land.Refresh();
        if (!atOnce) return;
        foreach (var panel in m_levelPanels) panel.Owner.Require<Pinned>().Follow();
        foreach (var panel in m_setPanels) panel.Owner.Require<Pinned>().Follow();
    }

    private static Truck? TruckFor(UIMapLevelPanel panel) => panel.LibrarySet!.TruckToDrive ?? Game.Player.Truck;
}
