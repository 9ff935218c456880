using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>
/// The plate of a race: green with a tick if it has been won, yellow if it is next, red if the player has no life for it, and dark if it comes later.
/// </summary>
public sealed class UIDailyChallengeRace : UIElement
{
    private const float k_turnSeconds = 0.3f, k_nextSize = 1.2f;

    private static readonly PanelStyle
        s_won = Styles.Green with { Radius = 25, Lip = 4, Border = 3, Edge = 0xffffff, Drop = 4, Blur = 8 },
        s_next = Styles.Yellow with { Radius = 25, Lip = 4, Border = 3, Edge = 0xffffff, Drop = 4, Blur = 8 },
        s_lost = Styles.Red with { Radius = 25, Lip = 4, Border = 3, Edge = 0xffffff, Drop = 4, Blur = 8 },
        s_later = Styles.Locked with { Radius = 25, Border = 3 },
        s_shown = Styles.Row with { Radius = 21, Drop = 2, Blur = 4, Shadow = 0.2f };       // a vehicle that comes later

    internal Label m_number = null!, m_vehicleName = null!;
    internal Strokes m_tick = null!;
    internal Picture? m_vehicle;

    private DailyChallengeManager.RaceInfo? m_raceInfo;
    private int m_place;

    /// <param name="place">The number of the race within the day, from 1.</param>
    public void SetInfo(DailyChallengeManager.RaceInfo raceInfo, int place)
    {
        m_raceInfo = raceInfo;
        m_place = place;
        UpdateInfo();
    }

    public void UpdateInfo()
    {
        if (m_raceInfo == null)
        {
            BraskCore.LogError("[UIDailyChallengeRace] - Race info is null so cannot update the challenge info!");
            return;
        }
        Show(m_raceInfo.m_isCompleted ? s_won : !m_raceInfo.m_isCurrentChallenge ? s_later : Game.DailyChallengeManager.HasLives ? s_next : s_lost);
    }

    /// <summary>The races of the day in a row. As long as there are none, it is empty.</summary>
    public static void Show(UIDailyChallengeRace[] plates, List<DailyChallengeManager.RaceInfo> races) =>
        DailyParts.Fill(plates, races, (plate, race) => plate.SetInfo(race, races.IndexOf(race) + 1));

    /// <summary>Turns the plate over, as the race has just been won.</summary>
    public void Turn()
    {
        UpdateInfo();
        this.ScaleTo(1, k_turnSeconds, Ease.BackOut, from: 1.4f);
    }

    /// <summary>Shows the plate as it was before the race was won.</summary>
    public void ShowNext() => Show(s_next);

    private void Show(PanelStyle style)
    {
        bool isWon = style == s_won;
        Owner.Require<Panel>().Style = m_vehicle != null && style == s_later ? s_shown : style;
        m_tick.Owner.SetActive(isWon);
        m_number.Owner.SetActive(!isWon);
        m_number.Text = m_place.ToString(CultureInfo.InvariantCulture);
        var truck = Game.SetLibrary.GetTruck(m_raceInfo!.m_truckType);
        m_vehicleName.Text = truck?.LocalisedName ?? "";
        if (m_vehicle != null) m_vehicle.Sprite = truck?.Picture;
        m_number.Style = m_vehicleName.Style = style == s_later ? Styles.Light : Styles.On(style);
        bool isLarge = m_vehicle == null && (style == s_next || style == s_lost);
        Owner.LocalScale = new(new System.Numerics.Vector2(isLarge ? k_nextSize : 1), 1);
    }
}
