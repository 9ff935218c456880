using Engine;

namespace BobbleRally;

/// <summary>
/// A stage on the map: a disc with its number, and its stars below. The selected stage is yellow and large; a locked one is dark with a padlock. The
/// animator's "Selected" and "Locked" set these states.
/// </summary>
public sealed class StageStone : Component
{
    public const string Selected = "Selected", Locked = "Locked";

    internal const float Size = 62, ClosedSize = 56, ChosenSize = 86;

    private const float k_number = 30, k_chosenNumber = 44, k_pillWidth = 70, k_chosenPill = 1.32f;
    private const float k_grow = 0.25f, k_wait = 0.55f, k_fall = 0.2f, k_flash = 0.08f;

    /// <summary>When the vehicle arrives at a newly unlocked stage, the padlock falls off and the disc flashes in its new colour.</summary>
    internal static readonly AnimationController Motion = new AnimationController(
            new AnimationState("Open", new AnimationClip()
                .Move("Padlock", new(14, -54), k_fall, Ease.QuadIn, from: new(0, 0), at: k_wait).Turn("Padlock", -70, k_fall, from: 0, at: k_wait)
                .Fade("Padlock", 0, k_flash, at: k_wait + k_fall - k_flash, from: 1)
                .Call<StageStone>(k_wait + k_fall, static stone => stone.Flash()).Lasting(k_wait + k_fall + k_flash)).While(Locked, isTrue: false),
            new AnimationState("Closed", new AnimationClip().Move("Padlock", new(0, 0), 0).Turn("Padlock", 0, 0).Fade("Padlock", 1, 0)).While(Locked))
        .Layer(
            new AnimationState("Resting", new AnimationClip().Scale("", 1, k_grow, Ease.CubicOut)).While(Selected, isTrue: false),
            new AnimationState("Chosen", new AnimationClip().Scale("", 1, k_grow, Ease.BackOut, from: 0.78f)).While(Selected));

    private static readonly PanelStyle
        s_open = Styles.Blue with { Radius = Size / 2, Border = 4, Lip = 5, Edge = 0xffffff, Drop = 4, Blur = 8 },
        s_chosen = Styles.Yellow with { Radius = ChosenSize / 2, Border = 5, Lip = 6, Edge = 0xffffff, Drop = 6, Blur = 12 },
        s_closed = Styles.Locked with { Radius = ClosedSize / 2, Border = 3, Edge = 0x8c9cd0 };     // visible even on dark land

    private bool m_isChosen, m_isClosed;

    /// <summary>Whether the padlock is visible. It may still hang there when the stage has already been unlocked.</summary>
    public bool IsClosed => m_isClosed;

    public StarRow Stars { get; internal set; } = null!;
    public Label Number { get; internal set; } = null!;

    internal Panel Pill { get; set; } = null!;

    /// <summary>Shows the state without animation. The animator does the moving.</summary>
    public void Show(bool isChosen, bool isClosed)
    {
        m_isChosen = isChosen;
        m_isClosed = isClosed;
        float size = isChosen ? ChosenSize : isClosed ? ClosedSize : Size;
        Owner.Require<Box>().SizeDelta = new(size, size);
        var style = isClosed ? s_closed with { Radius = size / 2 } : isChosen ? s_chosen : s_open;
        Owner.Require<ButtonLook>().Style = isChosen && isClosed ? style with { Edge = 0xffc23c, Border = 5 } : style;
        Number.Size = isChosen ? k_chosenNumber : k_number;
        Number.Tint = isClosed ? new Color(0.62f, 0.7f, 0.92f) : Color.White;
        Pill.Owner.SetActive(!isClosed);
        Pill.Owner.LocalScale = new(isChosen ? k_chosenPill : 1);
        Pill.At(Corner.Bottom, 0, isChosen ? -27 : -20, k_pillWidth, 26);
    }

    private void Flash()
    {
        if (m_isClosed) Show(m_isChosen, isClosed: false);
        var face = Owner.Require<ButtonLook>().Face;
        face.Tint = new Color(1.8f, 1.8f, 1.8f);
        face.TurnTo(0, k_flash, then: () => face.Tint = Color.White);
    }
}
