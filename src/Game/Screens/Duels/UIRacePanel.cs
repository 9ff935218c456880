using Engine;

namespace BobbleRally;

/// <summary>One duel in the list, or somebody to challenge: who it is, and how it stands.</summary>
public sealed class UIRacePanel : UIElement, ISelectionHandler
{
    internal const float Height = 82, WaitingHeight = 74;

    internal Panel m_frame = null!;
    internal Picture m_rightImage = null!, m_hourglass = null!;
    internal Strokes m_arrow = null!;
    internal Label m_rightNameText = null!, m_score = null!;
    internal Button m_button = null!, m_deleteButton = null!;

    private static readonly PanelStyle
        s_chosen = Styles.Yellow with { Edge = 0xffffff, Border = 3, Lip = 6 },
        s_ready = Styles.Row with { Lip = 5, Radius = 24 },
        s_waiting = Styles.Locked with { Radius = 20, Alpha = 1 };

    private bool m_deleteChallengeEnabled, m_isChosen;

    /// <summary>A playable one has been pressed.</summary>
    public event Action<UIRacePanel>? OnRaceButtonAction;

    /// <summary>The player looks at it.</summary>
    public event Action<UIRacePanel>? RaceHighlighted;

    /// <summary>The player wants to be rid of it.</summary>
    public event Action<UIRacePanel>? DeletionAsked;

    public MultiplayerManager.RaceInfo Info { get; private set; } = new();

    /// <summary>It is the player's turn.</summary>
    public bool IsPlayable => !Info.IsWaiting && !Info.IsAwaitingOpponent;

    public string Username => Info.m_name == "" ? BraskCore.Localise("WAITING") : Info.m_name;
    public string AliasName => Info.HasOpponent ? Game.Player.GetFriendAlias(Username) : Username;

    /// <summary>The one whose opponent is seen.</summary>
    public bool IsChosen
    {
        get => m_isChosen;
        set
        {
            m_isChosen = value;
            UpdateColours();
        }
    }

    public void SetRaceInfo(MultiplayerManager.RaceInfo info)
    {
        (Info, m_isChosen) = (info, false);
        EnableDeleteButton(false);
        UpdatePanel();
    }

    public void UpdatePanel()
    {
        Owner.Require<Box>().Size(0, IsPlayable ? Height : WaitingHeight);
        m_rightNameText.Text = AliasName;
        var (wins, losses) = Info.KnownScore;
        m_score.Text = Info.IsNewChallenge ? "" : $"{Kit.Plain(wins)} : {Kit.Plain(losses)}";
        DuelistPlate.ShowFace(m_frame, m_rightImage, Info.HasOpponent ? Info.Avatar : -1);
        FetchPicture(Info);
        UpdateColours();
        UpdateEnd();
    }

    /// <summary>In the place of what says whose turn it is.</summary>
    public void EnableDeleteButton(bool enable)
    {
        m_deleteChallengeEnabled = enable;
        UpdateEnd();
    }

    public void OnRaceButtonSelected()
    {
        RaceHighlighted?.Invoke(this);
        if (IsPlayable && !m_deleteChallengeEnabled) OnRaceButtonAction?.Invoke(this);
    }

    public void OnDeleteChallenge() => DeletionAsked?.Invoke(this);

    // The mouse only passes over others on its way to the yellow button, which must stay that of the same duel.
    public void OnSelect(InterfaceEvent happening)
    {
        if (BraskInput.UI.HasNavigableType) RaceHighlighted?.Invoke(this);
    }

    private void FetchPicture(MultiplayerManager.RaceInfo duel) => DuelistPlate.FetchPicture(duel, picture =>
    {
        if (this.IsAlive() && Info == duel) m_rightImage.Sprite = picture;
    });

    private void UpdateEnd()
    {
        m_deleteButton.Owner.SetActive(m_deleteChallengeEnabled);
        m_arrow.Owner.SetActive(IsPlayable && !m_deleteChallengeEnabled);
        m_hourglass.Owner.SetActive(!IsPlayable && !m_deleteChallengeEnabled);
    }

    private void UpdateColours()
    {
        m_button.Owner.Require<ButtonLook>().Style = !IsPlayable ? s_waiting with { Edge = m_isChosen ? 0x8fb1ff : s_waiting.Edge } : m_isChosen ? s_chosen : s_ready;
        m_rightNameText.Style = m_score.Style = !IsPlayable ? Styles.Light : m_isChosen ? Styles.On(s_chosen) : Styles.Dark;
        m_arrow.Tint = m_isChosen ? Color.White : Color.Rgb(0x2580ea);
    }
}
