using Engine;

namespace BobbleRally;

/// <summary>Three stars, some of them won.</summary>
public sealed class StarRow : Component
{
    public const int Count = 3;

    internal static readonly Color Missing = Color.Rgb(0x7a80a0, 0.9f);

    private const float k_apart = 0.18f, k_flash = 0.08f, k_landing = 0.3f, k_jump = 1.8f;
    private const string k_gain = "Gain";

    private double m_restsAt;

    /// <summary>One that has been won is still bouncing.</summary>
    public bool IsMoving => Time.RealNow < m_restsAt;

    /// <summary>Those that are still on their way, too.</summary>
    public int Won { get; private set; }

    /// <summary>Only stars that have just been won are seen, neither those of old nor those that are missing.</summary>
    public bool ShowsOnlyNew { get; set; }

    /// <param name="won">All that have been won.</param>
    /// <param name="isNew">So many of them just now: each says so.</param>
    public void Show(int won, int isNew = 0)
    {
        Won = won;
        for (int i = 0; i < Count; i++)
        {
            bool isGain = i < won && i >= won - isNew;
            Star(i).Tint = ShowsOnlyNew && !isGain ? Color.Clear : i < won ? Color.White : Missing;
            ShowGain(Star(i), isGain);
        }
    }

    /// <summary>One after the other, each with a flash.</summary>
    public void Award(int won)
    {
        Show(0);
        Won = won;
        for (int i = 0; i < won; i++)
        {
            var star = Star(i);
            star.ScaleTo(k_jump, 0, wait: i * k_apart, then: () => Land(star));
        }
    }

    /// <summary>The next place for a star, which is taken from now on. None when all three are.</summary>
    public Picture? FindFree() => Won < Count ? Star(Won++) : null;

    /// <summary>The star has come to its place.</summary>
    /// <param name="isNew">It says that it has just been won.</param>
    public void Land(Picture star, bool isNew = false)
    {
        ShowGain(star, isNew);
        star.Tint = new Color(1.9f, 1.9f, 1.9f);
        star.ScaleTo(1, k_landing, Ease.BackOut, from: k_jump);
        star.TurnTo(0, k_flash, then: () => star.Tint = Color.White);
        m_restsAt = Time.RealNow + k_landing;
    }

    private static void ShowGain(Picture star, bool isShown)
    {
        var gain = star.Owner.Child(k_gain);
        if (isShown && gain == null)
        {
            float size = star.Box.Size.X * 0.4f;
            gain = Kit.Title("+1", size, Styles.Shout, k_gain).In(star).At(Corner.BottomRight, size * -0.35f, 0, size * 1.3f, size * 1.1f).Owner;
        }
        gain?.SetActive(isShown);
    }

    private Picture Star(int number) => Owner.Children[number].Require<Picture>();
}
