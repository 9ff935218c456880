namespace BobbleRally;

/// <summary>Experience, and the level that it adds up to.</summary>
public sealed partial class PlayerLevel : PlayerComponent
{
    private const string kPlayerLevelKeyFormat = "PlayerLevel", kPlayerXPKeyFormat = "PlayerXP";
    private const int k_defaultLevel = 5, k_defaultXP = 0;

    private int m_level, m_XP;

    public int DefaultNextLevelXP => 1000;

    // A head-to-head race earns these.
    public int DefaultWinMatchXP => 200;
    public int DefaultLoseMatchXP => 100;
    [ForPhones] public int DefaultDrawMatchXP => 150;

    /// <summary>Never below that of a new player.</summary>
    public int Level
    {
        get => m_level;
        set
        {
            if (value == m_level || value < k_defaultLevel) return;
            m_level = value;
            BraskPlayerPrefs.SetInt(kPlayerLevelKeyFormat, m_level);
            EventRouter.Global.RouteEvent(GameEventCode.PlayerLevel_LevelChanged, m_level);
        }
    }

    /// <summary>Counts towards the next level. What is more than enough becomes levels.</summary>
    public int XP
    {
        get => m_XP;
        set
        {
            if (value == m_XP) return;
            m_XP = value;
            while (m_XP >= DefaultNextLevelXP)
            {
                m_XP -= DefaultNextLevelXP;         // first: listeners that hear of the new level may ask for it
                Level++;
            }
            BraskPlayerPrefs.SetInt(kPlayerXPKeyFormat, m_XP);
            EventRouter.Global.RouteEvent(GameEventCode.PlayerLevel_XPChanged, m_XP);
        }
    }

    public override void LoadFromPrefs()
    {
        m_level = BraskPlayerPrefs.GetInt(kPlayerLevelKeyFormat, k_defaultLevel);
        m_XP = BraskPlayerPrefs.GetInt(kPlayerXPKeyFormat, k_defaultXP);
    }

    protected override void OnStarted() => DebugPanel.RegisterSection("PlayerLevel", 90, RenderDebugPanel);

    public override void ClearFromPrefs()
    {
        Level = k_defaultLevel;
        XP = k_defaultXP;
    }
}
