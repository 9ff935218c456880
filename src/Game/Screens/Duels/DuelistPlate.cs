using Engine;

namespace BobbleRally;

/// <summary>A player in a duel: face, name, and rounds won.</summary>
public sealed class DuelistPlate : Component
{
    internal Panel m_frame = null!;
    internal Picture m_image = null!;
    internal Label m_name = null!, m_wins = null!;

    /// <summary>One colour for each face that players can choose, in the same order.</summary>
    private static readonly PanelStyle[] s_colours =
    [
        Styles.Blue, new(0xb4f0e2, 0x52c4b4, Styles.Ink, 20), new(0xd2c0ff, 0x9470ee, Styles.Ink, 20), new(0xffe4ae, 0xffb04e, Styles.Ink, 20),
        new(0xc0eaff, 0x62b8f0, Styles.Ink, 20),
    ];

    /// <summary>Remembered because a picture may arrive after the plate has changed to another duel.</summary>
    private MultiplayerManager.RaceInfo? m_duel;

    public void ShowPlayer(int wins)
    {
        Show(BraskCore.Localise("MP_YOU"), wins, Game.Player.AvatarId);
        m_image.Sprite = Game.Player.AvatarTexture;
    }

    /// <summary>Shows the opponent, who may not be known yet.</summary>
    public void ShowRival(MultiplayerManager.RaceInfo duel, int wins)
    {
        Show(duel.HasOpponent ? duel.AliasName : "?", wins, duel.HasOpponent ? duel.Avatar : -1, duel.IsComputer);
        if (!duel.HasOpponent) m_wins.Text = "?";
        m_duel = duel;
        FetchPicture(duel, picture =>
        {
            if (this.IsAlive() && m_duel == duel) m_image.Sprite = picture;
        });
    }

    /// <summary>Gives the frame a colour in which the toy's face stands out.</summary>
    internal static void ShowFace(Panel frame, Picture image, int avatar, bool isComputer = false)
    {
        frame.Owner.Child(DuelParts.Computer)!.SetActive(isComputer);
        image.Sprite = avatar < 0 ? Kit.Sprite("ghost") : Game.AvatarSprite(avatar);
        frame.Style = s_colours[Math.Max(0, avatar) % s_colours.Length] with
        {
            Radius = frame.Style.Radius, Edge = 0xffffff, Border = frame.Style.Border, Lip = 0, Gloss = 0.4f,
        };
    }

    /// <summary>Fetches the opponent's picture from the social network, if the game knows the account.</summary>
    internal static void FetchPicture(MultiplayerManager.RaceInfo duel, Action<Sprite> show)
    {
        const string Network = "FB:";
        if (duel.FacebookID is not { Length: > 0 } id) return;
        FriendFace.Fetch(id.StartsWith(Network, StringComparison.Ordinal) ? id : Network + id, show);
    }

    private void Show(string name, int wins, int avatar, bool isComputer = false)
    {
        m_name.Text = name;
        m_wins.Text = Kit.Plain(wins);
        ShowFace(m_frame, m_image, avatar, isComputer);
    }
}
