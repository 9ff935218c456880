using Engine;

namespace BobbleRally;

// As long as there is no map, the open stages are leafed through here: stars and rewards of earlier ones stay within reach.
public sealed partial class UIHomeScreen
{
    public Button PreviousStageButton { get; set; } = null!;
    public Button NextStageButton { get; set; } = null!;

    private static StageInfo? PreviousStage => Game.Level?.StageInfo is { } stage ? OpenOther(stage, Game.SetLibrary.GetPreviousStage(stage)) : null;
    private static StageInfo? NextStage => Game.Level?.StageInfo is { } stage ? OpenOther(stage, Game.SetLibrary.GetNextStage(stage)) : null;

    public void OnPreviousStageClicked() => LeafTo(PreviousStage);

    public void OnNextStageClicked() => LeafTo(NextStage);

    // The first comes before itself, and the last after.
    private static StageInfo? OpenOther(StageInfo stage, StageInfo other) => other != stage && other.IsOpen ? other : null;

    private void LeafTo(StageInfo? stage)
    {
        if (m_isLoading || stage == null) return;
        GoOnTo(stage);
        Run(SayThatItTakes());
    }

    private void UpdateStageButtons()
    {
        bool hasMap = Has(Game.k_mapScreenName);
        PreviousStageButton.Owner.SetActive(!hasMap && PreviousStage != null);
        NextStageButton.Owner.SetActive(!hasMap && NextStage != null);
    }
}
