using Engine;

namespace BobbleRally;

/// <summary>A heart that stands for one life. It beats when the player gets the life, and breaks when the life is lost.</summary>
public sealed class UIDailyChallengeHeart : UIElement
{
    private const float k_seconds = 0.35f;

    private static readonly Color s_gone = Color.White with { A = 0.12f };      // only its outline is left

    public bool IsAvailable { get; private set; }

    internal Picture m_heart = null!;

    public override void OnWillBecomeActive() => IsAvailable = false;

    public void SetAvailable(bool available, bool setInstantly)
    {
        bool hasChanged = available != IsAvailable;
        IsAvailable = available;
        m_heart.Tint = available ? Color.White : s_gone;
        if (hasChanged && !setInstantly) m_heart.ScaleTo(1, k_seconds, Ease.BackOut, from: available ? 0.4f : 1.6f);
    }

    /// <summary>Lights as many hearts as the player has lives.</summary>
    public static void Show(IReadOnlyList<UIDailyChallengeHeart> hearts, int count, bool setInstantly)
    {
        for (int i = 0; i < hearts.Count; i++)
        {
            hearts[i].Owner.SetActive(i < Game.DailyChallengeManager.MaxLives);
            hearts[i].SetAvailable(i < count, setInstantly);
        }
    }
}
