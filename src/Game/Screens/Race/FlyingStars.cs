using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Lets each star that the player has won fly from the leaderboard to its place in the row. Also shows whom the
/// player has overtaken, and the reward for that.
/// </summary>
internal sealed class FlyingStars(Component screen, StarRow row)
{
    private const float k_size = 62;
    private const float k_firstNote = 300, k_noteHeight = 46, k_noteGap = 8, k_noteText = 26, k_noteSeconds = 2.5f;
    private const float k_third = 1.26f, k_fifth = 1.498f;      // pitches above that of the first star

    private readonly List<UIStarSpinObject> m_starSpinObjects = [];
    private readonly List<Tag> m_notes = [];

    private double m_read;

    /// <summary>Somebody's reward is still there to be read.</summary>
    public bool HasNotes => screen.World.Time.RealNow < m_read;

    public bool AreMoving => m_starSpinObjects.Count > 0 || row.IsMoving;

    public IEnumerator AwardStar(Vector2 from)
    {
        if (row.FindFree() is not { } slot)
        {
            BraskCore.LogError("[UIEndOfRunScreen] - Trying to award a star during the leaderboard animation when no more stars exist, this shouldn't happen.");
            yield break;
        }
        int number = row.Won;
        var star = Kit.Icon("star", "Flying star").In(screen).At(Corner.Middle, 0, 0, k_size, k_size).Owner.Add<UIStarSpinObject>();
        star.Owner.Position = new Vector3(from, 0);
        star.Transition(slot.Owner.Position);
        m_starSpinObjects.Add(star);
        while (star.HasTarget) yield return null;
        m_starSpinObjects.Remove(star);
        star.Owner.Destroy();
        row.Land(slot, isNew: true);
        Ring(number);
    }

    /// <summary>The sounds of the three stars form a chord.</summary>
    private static void Ring(int star)
    {
        Game.FrontEndAudio.StarWon.Tune = star switch { <= 1 => 1, 2 => k_third, _ => k_fifth };
        Game.FrontEndAudio.StarWon.Play();
    }

    /// <summary>Rewards are listed beside the card, one above the other.</summary>
    public void ShowReward(string name, int coins, CoinColours colours)
    {
        if (coins == 0) return;
        float height = k_firstNote + m_notes.Count * (k_noteHeight + k_noteGap);
        var note = Kit.Tag("Reward").In(screen).At(Corner.BottomRight, EndOfRunLayout.Covered, height, 0, k_noteHeight);
        note.Label.Size = k_noteText;
        note.Text = $"{UIGhostLabel.Shorten(name)} +{Kit.Number(coins)}";
        CoinIcon.Build("Coin", k_noteText).In(note).Colours = colours;
        note.ScaleTo(1, 0.25f, Ease.BackOut, from: 0.6f).FadeTo(0, 0.25f, wait: k_noteSeconds);
        m_notes.Add(note);
        m_read = screen.World.Time.RealNow + k_noteSeconds;
    }

    public void Remove()
    {
        foreach (var star in m_starSpinObjects) star.Owner.Destroy();
        foreach (var note in m_notes) note.Owner.Destroy();
        m_starSpinObjects.Clear();
        m_notes.Clear();
        m_read = 0;
    }
}
