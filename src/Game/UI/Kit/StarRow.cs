using Engine;

namespace BobbleRally;

/// <summary>Three stars, some of them won.</summary>
public sealed class StarRow : Component
{
    public const int Count = 3;

    internal static readonly Color Missing = Color.Rgb(0x3a4672, 0.65f);

    private const float k_apart = 0.18f, k_flash = 0.08f, k_landing = 0.3f, k_jump = 1.8f;

    // Promised to a star that is still on its way, too.
    private int m_won;
    private double m_restsAt;

    /// <summary>One that has been won is still bouncing.</summary>
    public bool IsMoving => Time.RealNow < m_restsAt;

    public void Show(int won)
    {
        m_won = won;
        for (int i = 0; i < Count; i++) Star(i).Tint = i < won ? Color.White : Missing;
    }

    /// <summary>One after the other, each with a flash.</summary>
    public void Award(int won)
    {
        Show(0);
        m_won = won;
        for (int i = 0; i < won; i++)
        {
            var star = Star(i);
            star.ScaleTo(k_jump, 0, wait: i * k_apart, then: () => Land(star));
        }
    }

    /// <summary>The next place for a star, which is taken from now on. None when all three are.</summary>
    public Picture? FindFree() => m_won < Count ? Star(m_won++) : null;

    /// <summary>The star has come to its place.</summary>
    public void Land(Picture star)
    {
        star.Tint = new Color(1.9f, 1.9f, 1.9f);
        star.ScaleTo(1, k_landing, Ease.BackOut, from: k_jump);
        star.TurnTo(0, k_flash, then: () => star.Tint = Color.White);
        m_restsAt = Time.RealNow + k_landing;
    }

    private Picture Star(int number) => Owner.Children[number].Require<Picture>();
}
