/*
 * Fills the card for one stage panel and switches between two views that share the same place: the
 * leaderboard or the lock info. The panel's IsLocked decides, so the panel needs its stage and set
 * assigned first.
 */
using Engine;

namespace BobbleRally;

/// <summary>The card of the stage that is selected on the map: its leaderboard, or what opens it.</summary>
internal sealed class StageCard
{
    internal Panel m_panel = null!;
    internal Label m_stageNameText = null!, m_stageText = null!;
    internal UILeaderboard m_leaderboard = null!;

    /// <summary>In the place of the leaderboard while the stage is locked.</summary>
    internal Component m_lockInfo = null!;
    internal Label m_lockText = null!;
    internal Bar m_lockBar = null!;

    public void Show(UIMapLevelPanel panel)
    {
        var stage = panel.Info!;
        m_stageNameText.Text = stage.DisplayName;
        m_stageText.Text = stage.DescriptionText;
        // A stage that has just been unlocked still looks closed on the map, but its IsLocked is
        // already false, so it gets the leaderboard.
        m_leaderboard.Owner.SetActive(!panel.IsLocked);
        m_lockInfo.Owner.SetActive(panel.IsLocked);
        if (panel.IsLocked) ShowLock(panel);
        else m_leaderboard.PopulateButtons(stage);
    }

    public void Pop() => m_panel.ScaleTo(1, 0.22f, Ease.BackOut, from: 0.97f);

    /// <summary>
    /// A locked set comes first: with 30 stars required and 24 owned, the text asks for 6. In an
    /// open set, it names the stage before this one.
    /// </summary>
    public static string WhatOpens(UIMapLevelPanel panel)
    {
        var set = panel.LibrarySet!;
        return set.IsLocked ? BraskCore.LocaliseFormat("SET_STARS", set.StarRequirement - Game.SetLibrary.PlayerStarCount)
            : BraskCore.LocaliseFormat("LEVEL_LOCKED", set.GetPreviousStage(panel.Info!).DisplayName);
    }

    private void ShowLock(UIMapLevelPanel panel)
    {
        var set = panel.LibrarySet!;
        m_lockText.Text = WhatOpens(panel);
        m_lockBar.Owner.Parent!.SetActive(set.IsLocked);
        // The cast keeps the fraction, so 24 of 30 stars give 0.8 and not 0. Max avoids a division
        // by zero if no stars are required.
        if (set.IsLocked) m_lockBar.Show((float)Game.SetLibrary.PlayerStarCount / Math.Max(1, set.StarRequirement));
    }
}
