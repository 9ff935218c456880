/*
 * Copies the star count, premium balance and loaded stage's details into the widgets when
 * InitHomeScreen calls UpdateFacts; the BalanceChanged event refreshes the balance alone.
 */
using Engine;

namespace BobbleRally;

public sealed partial class UIHomeScreen
{
    public Counter Stars { get; set; } = null!;
    public Counter Premium { get; set; } = null!;

    public Label SetNameText { get; set; } = null!;
    public Label LevelNameText { get; set; } = null!;
    public StarRow LevelStars { get; set; } = null!;
    public Picture SetPicture { get; set; } = null!;

    private void UpdateFacts()
    {
        Stars.Value = Game.SetLibrary.PlayerStarCount;
        UpdateBalance();
        UpdateCurrentLevelInfo();
    }

    // Gems that have come in since the last visit are counted up.
    private void UpdateBalance() => Premium.Value = Currency.GetBalance(Currency.k_premium);

    private void UpdateCurrentLevelInfo()
    {
        // Without a loaded set and stage, the widgets keep their previous content; OnStageLoaded
        // leads back here through InitHomeScreen, unless the screen is idle.
        if (Game.LoadedSet is not { } set || Game.Level?.StageInfo is not { } stage) return;
        SetNameText.Text = set.NumberText;
        LevelNameText.Text = stage.DisplayName;
        LevelStars.Show(stage.NumStars);
        SetPicture.Sprite = MapLayout.PictureOf(set.Data);
    }
}
