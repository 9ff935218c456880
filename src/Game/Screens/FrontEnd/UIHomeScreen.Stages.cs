using Engine;

namespace BobbleRally;

// As long as there is no map, the open stages are leafed through here: stars and rewards of earlier ones stay within reach.
public sealed partial class UIHomeScreen
{
    public Button PreviousStageButton { get; set; } = null!;
    public Button NextStageButton { get; set; } = null!;

    // A set may open before the last stages of the one before it: what is closed in between is passed over.
    private static StageInfo? PreviousStage => Game.Level?.StageInfo is { } here
        ? Game.SetLibrary.Stages.TakeWhile(stage => stage != here).LastOrDefault(stage => stage.IsOpen) : null;
    private static StageInfo? NextStage => Game.Level?.StageInfo is { } here
        ? Game.SetLibrary.Stages.SkipWhile(stage => stage != here).Skip(1).FirstOrDefault(stage => stage.IsOpen) : null;

    public void OnPreviousStageClicked() => LeafTo(PreviousStage);

    public void OnNextStageClicked() => LeafTo(NextStage);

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
