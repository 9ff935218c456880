using Engine;

namespace BobbleRally;

/// <summary>Three stars, some of which have been won.</summary>
public sealed class StarRow : Component
{
    public const int Count = 3;

    internal static readonly Color Missing = Color.Rgb(0x7a80a0, 0.9f);

    private const float k_flash = 0.08f, k_landing = 0.3f, k_jump = 1.8f;
    private const string k_gain = "Gain";

    private double m_restsAt;

    /// <summary>A star is still bouncing into its place.</summary>
    public bool IsMoving => Time.RealNow < m_restsAt;

    /// <summary>Includes stars that are still flying here.</summary>
    public int Won { get; private set; }

    /// <summary>Hides all stars except those that have just been won.</summary>
    public bool ShowsOnlyNew { get; set; }

    /// <param name="won">The number of stars that have been won.</param>
    /// <param name="isNew">How many of them have just been won. These are marked with "+1".</param>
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

    /// <summary>Reserves the next place for a star. Null when all three are taken.</summary>
    public Picture? FindFree() => Won < Count ? Star(Won++) : null;

    /// <summary>To be called when the star has reached its place.</summary>
    /// <param name="isNew">Marks the star with "+1".</param>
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
