namespace BobbleRally;

// What the player has chosen to drive next.
public sealed partial class Game
{
    private StageInfo? m_selectedStageInfo;
    private SetLibrary.Set? m_selectedSet;

    public static bool IsPrestigeEnabled => true;

    public static SetLibrary.Set? SelectedSet
    {
        get => Get.m_selectedSet;
        set => Get.m_selectedSet = value;
    }

    /// <summary>Selects its set as well.</summary>
    public static StageInfo? SelectedStage
    {
        get => Get.m_selectedStageInfo;
        set
        {
            Get.m_selectedStageInfo = value;
            if (value != null) SelectedSet = SetLibrary.FindSetForStage(value);
        }
    }
}
