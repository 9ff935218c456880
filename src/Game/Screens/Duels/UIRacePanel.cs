using Engine;

namespace BobbleRally;

/// <summary>A row of the list of duels, or a friend who can be challenged.</summary>
public sealed class UIRacePanel : UIElement, ISelectionHandler
{
    internal const float Height = 96, FirstHeight = 150, WaitingHeight = 70, FriendHeight = 84;

    private static readonly PanelStyle
        s_ready = Styles.Row with { Lip = 5, Radius = 24 },
        s_chosen = Styles.Yellow with { Edge = 0xffffff, Border = 3, Lip = 6 },
        s_waiting = Styles.Locked with { Radius = 20, Alpha = 1 };

    internal Panel m_frame = null!;
    internal Picture m_rightImage = null!;
    internal Strokes m_arrow = null!;
    internal Label m_rightNameText = null!, m_task = null!, m_score = null!;
    internal Button m_button = null!, m_deleteButton = null!;

    private bool m_deleteChallengeEnabled, m_isChosen;

    /// <summary>The player has clicked a duel in which it is their turn.</summary>
    public event Action<UIRacePanel>? OnRaceButtonAction;

    /// <summary>The player has selected this row.</summary>
    public event Action<UIRacePanel>? RaceHighlighted;

    /// <summary>The player wants to delete this duel.</summary>
    public event Action<UIRacePanel>? DeletionAsked;

    public MultiplayerManager.RaceInfo Info { get; private set; } = new();

    /// <summary>It is the player's turn.</summary>
    public bool IsPlayable => !Info.IsWaiting && !Info.IsAwaitingOpponent;

    public string Username => Info.m_name == "" ? BraskCore.Localise("WAITING") : Info.m_name;
    public string AliasName => Info.m_name == "" ? Username : Info.AliasName;

    /// <summary>The opponent is a friend of the player's, and not a guest who still waits to become one.</summary>
    public bool IsAmongFriends => Info is { IsFriend: true, m_isInvitation: false };

    /// <summary>The order in the list: first rounds to be watched, then runs to be answered, then new rounds, and then what guests have begun.</summary>
    public int Urgency => Info.m_isInvitation ? 3 : Info.IsReplaying ? 0 : Info.IsResponding ? 1 : 2;

    /// <summary>What the player has to do next.</summary>
    public string Task => Info switch
    {
        { IsReplaying: true } => BraskCore.LocaliseFormat("MP_TO_WATCH", Info.m_round),
        { IsResponding: true } => BraskCore.LocaliseFormat("MP_TO_ANSWER", DuelParts.ResultOf(
            Info.m_opponentPerformance.m_distance, Info.m_opponentPerformance.m_time, Game.SetLibrary.FindStageByName(Info.m_track).Data.Distance)),
        { IsCreatingChallenge: true } => BraskCore.LocaliseFormat("MP_TO_BEGIN", Info.m_round),
        _ => "",
    };

    /// <summary>The row whose opponent is shown beside the list.</summary>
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
        Info = info;
        m_isChosen = false;
        EnableDeleteButton(false);
        UpdatePanel();
    }

    public void UpdatePanel()
    {
        Arrange(isFirst: false);
        m_rightNameText.Text = AliasName;
        m_task.Text = Task;
        var (wins, losses) = Info.KnownScore;
        m_score.Text = Info.IsNewChallenge ? "" : $"{Kit.Plain(wins)} : {Kit.Plain(losses)}";
        DuelistPlate.ShowFace(m_frame, m_rightImage, Info.HasOpponent ? Info.Avatar : -1, Info.IsComputer);
        FetchPicture(Info);
        UpdateColours();
        UpdateEnd();
    }

    /// <summary>The button replaces the score.</summary>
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

    public void OnSelect(InterfaceEvent happening) => RaceHighlighted?.Invoke(this);

    private void FetchPicture(MultiplayerManager.RaceInfo duel) => DuelistPlate.FetchPicture(duel, picture =>
    {
        if (this.IsAlive() && Info == duel) m_rightImage.Sprite = picture;
    });

    /// <summary>Adapts the row to its content. Friends have no text about the next step, and duels that wait for the opponent need less room.</summary>
    /// <param name="isFirst">The duel that comes next is larger than the others.</param>
    internal void Arrange(bool isFirst)
    {
        float height = isFirst ? FirstHeight : !IsPlayable ? WaitingHeight : Info.IsNewChallenge ? FriendHeight : Height, face = height - 20;
        float line = Task == "" ? 0 : height / 4 - 4, beside = isFirst ? 156 : 100;
        Owner.Require<Box>().Size(0, height);
        m_frame.At(Corner.Left, MathF.Max(12, 50 - face / 2), 2, face, face);
        m_rightNameText.At(Corner.Left, beside, 2 + line, Info.IsNewChallenge ? 320 : 250 - beside, 42);
        m_task.At(Corner.Left, beside, -line, 330 - beside, 40);
        m_score.At(Corner.Right, 18, 2 + line, 74, 42);
        (m_rightNameText.Size, m_task.Size) = isFirst ? (42, 32) : (34, 26);
    }

    private void UpdateEnd()
    {
        m_deleteButton.Owner.SetActive(m_deleteChallengeEnabled);
        m_arrow.Owner.SetActive(Info.IsNewChallenge && !m_deleteChallengeEnabled);
        m_score.Owner.SetActive(!m_deleteChallengeEnabled);
    }

    private void UpdateColours()
    {
        m_button.Owner.Require<ButtonLook>().Style =
            !IsPlayable ? s_waiting with { Edge = m_isChosen ? 0x8fb1ff : s_waiting.Edge }
            : m_isChosen ? s_chosen
            : s_ready;
        m_rightNameText.Style = m_task.Style = m_score.Style = !IsPlayable ? Styles.Light : m_isChosen ? Styles.On(s_chosen) : Styles.Dark;
        m_arrow.Tint = m_isChosen ? Color.White : Color.Rgb(0x2580ea);
    }
}
