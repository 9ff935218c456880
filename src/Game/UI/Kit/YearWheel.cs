using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// A drum of years that turns in a toy's housing, behind a licence plate on which the chosen one stands. It always stops at one of them. A click on
/// another year turns the drum to it.
/// </summary>
public sealed class YearWheel : Component, IClickHandler, IScrollHandler
{
    public const float Width = 320, Height = 440, Row = Height / k_shown;

    private const int k_shown = 5;
    private const float k_glide = 0.18f, k_slow = 260, k_shrinks = 0.24f;
    private const float k_apart = 1.3f;                                 // from the plate stay the years while none is chosen

    // In seconds: digits typed within the first time belong together, and so do notches of the mouse's wheel within the second.
    private const double k_typing = 1.5, k_notch = 0.09;
    private const int k_rowsOfQuickNotch = 3;

    private const float k_arrow = 38, k_arrows = 0.34f;                 // the distance from the middle, as a share of the width
    private const float k_nudge = 0.42f, k_nudgeOut = 0.16f, k_nudgeBack = 0.5f;

    // The hand that turns the wheel for as long as no year is chosen.
    private const float k_hand = 130, k_handTurn = 205;
    private static readonly Vector2 s_hand = new(150, -84);

    private static readonly Color s_arrow = Color.Rgb(0xd8601a), s_pale = Color.Rgb(0xb4d2ff, 0.85f);

    // Round, as the light falls on its middle.
    private static readonly PanelStyle s_upper = PanelStyle.Flat(0x17398f, 26) with { Bottom = 0x3f97ff }, s_lower = s_upper with { Top = 0x3f97ff, Bottom = 0x17398f },
        s_plate = new(0xfffbe6, 0xffdf6e, Styles.Ink, 18, Border: 5, Gloss: 0.5f, Drop: 7, Blur: 12, Shadow: 0.5f);

    private UISnappingCarousel m_texts = null!;
    private Label[] m_labels = [];
    private Label m_none = null!;
    private Picture m_hand = null!;
    private bool m_isTurning;
    private double m_glidesUntil, m_typedAt, m_notchAt = double.NegativeInfinity;
    private string m_typed = "";

    /// <summary>Another text has come to the middle.</summary>
    public event Action<string>? Changed;

    public string Chosen { get; private set; } = "";

    /// <summary>The player is turning the wheel, or it is still gliding.</summary>
    public bool IsTurning => m_isTurning || Time.RealNow < m_glidesUntil;

    /// <summary>The first and last text can't be chosen: they only fill the ends of the wheel.</summary>
    /// <param name="none">The text that stands for no year. Players see a question mark.</param>
    internal static YearWheel Build(string name, IEnumerable<string> texts, string none)
    {
        var wheel = Interface.New<Box>(name).Owner.Add<YearWheel>();
        Kit.Panel("Rim", Styles.Yellow with { Radius = 34, Lip = 0, Border = 4 }).In(wheel).At(Corner.Middle, 0, 0, Width + 24, Height + 24);
        Kit.Panel("Upper half", s_upper).In(wheel).At(Corner.Top, 0, 0, Width, Height / 2);
        Kit.Panel("Lower half", s_lower).In(wheel).At(Corner.Bottom, 0, 0, Width, Height / 2);
        var middle = Kit.Panel("Plate", s_plate).In(wheel).At(Corner.Middle, 0, 0, Width + 40, Row + 26);
        Kit.Icon("star").In(Kit.Panel("Badge", PanelStyle.Flat(0x2f6fe0, 10)).In(middle).At(Corner.Left, 11, 0, 44, Row + 4)).At(Corner.Middle, 0, 0, 34, 34);
        Kit.Sign(Sign.Up, s_arrow).In(middle).At(Corner.Right, 18, 21, k_arrow, k_arrow);
        Kit.Sign(Sign.Down, s_arrow).In(middle).At(Corner.Right, 18, -21, k_arrow, k_arrow);
        var view = Interface.New<Box>("View").In(wheel).At(Corner.Middle, 0, 0, Width, Height);
        view.Owner.Add<Clip>();
        var rows = Interface.New<Stack>("Texts");
        rows.FitsContent = true;
        rows.AlignAcross = Align.Fill;
        foreach (string text in texts) Kit.Title(text, 70, Styles.Display, "Text").Size(Width, text == none ? k_apart * Row : Row).In(rows);
        // The chosen text is one row lower than in a wheel that shows only three.
        rows.Box.AnchorMin = new(0, 1 - 1f / k_shown);
        rows.Box.AnchorMax = new(1, 1 - 1f / k_shown);
        rows.Box.Pivot = new(0.5f, 1);
        rows.Box.SizeDelta = Vector2.Zero;
        rows.Box.AnchoredPosition = Vector2.Zero;
        wheel.m_labels = [.. rows.Owner.FindAllBelow<Label>(withInactive: true)];
        rows.In(view);
        wheel.m_texts = wheel.Owner.Add<UISnappingCarousel>();
        wheel.m_texts.Content = rows.Box;
        wheel.m_texts.Movement = ScrollMovement.Free;
        wheel.m_texts.WheelStep = 0;
        wheel.m_none = Array.Find(wheel.m_labels, label => label.Text == none)!;
        Kit.Title("?", 84, Styles.Shout).In(wheel.m_none).Fill();
        wheel.m_hand = Kit.Icon("pointer", "Hand").In(wheel).At(Corner.Middle, 0, 0, k_hand, k_hand);
        wheel.m_hand.Owner.LocalRotation = Pose.Turn(k_handTurn);
        return wheel;
    }

    /// <summary>Chooses the text without animation, for the state in which a screen opens.</summary>
    public void Choose(string text) => m_texts.SelectText(text);

    /// <summary>Turns the wheel by this many rows. If it is still gliding, they are counted from where it will stop.</summary>
    public void Turn(int rows) => Glide(() =>
    {
        if (Time.RealNow < m_glidesUntil) m_texts.Scroll(rows);
        else m_texts.SelectNearest(rows);
    });

    /// <summary>Turns to the first text that begins with all digits typed so far.</summary>
    public void Type(char digit)
    {
        m_typed = Time.RealNow < m_typedAt + k_typing ? m_typed + digit : $"{digit}";
        m_typedAt = Time.RealNow;
        if (Array.Find(m_labels, label => label.Text.StartsWith(m_typed, StringComparison.Ordinal)) is { } found) Glide(() => m_texts.SelectText(found.Text));
        else m_typed = "";
    }

    private void Glide(Action select)
    {
        var from = m_texts.Content.AnchoredPosition;
        select();
        m_texts.Content.MoveTo(m_texts.Content.AnchoredPosition, k_glide, Ease.CubicOut, from);
        m_glidesUntil = Time.RealNow + k_glide;
    }

    /// <summary>Turns a little and back, to show the player that the wheel can be turned. Does nothing while it is turning.</summary>
    public void Nudge()
    {
        if (IsTurning) return;
        m_texts.SelectNearest();
        var rest = m_texts.Content.AnchoredPosition;
        m_texts.Content.MoveTo(rest + new Vector2(0, k_nudge * Row), k_nudgeOut, Ease.QuadOut,
            then: () => m_texts.Content.MoveTo(rest, k_nudgeBack, Ease.BackOut));
    }

    /// <summary>A click on another row, or on the arrows beside the middle.</summary>
    public void OnPointerClick(PointerEvent pointer)
    {
        var box = Owner.Require<Box>();
        var away = box.Area.Center - box.ToLocal(pointer.Position);
        int rows = (int)MathF.Round(away.Y / Row);
        Turn(rows == 0 && -away.X > k_arrows * Width ? Math.Sign(away.Y) : rows);
    }

    public void OnScroll(PointerEvent pointer)
    {
        Turn(-Math.Sign(pointer.Scroll) * (Time.RealNow < m_notchAt + k_notch ? k_rowsOfQuickNotch : 1));
        m_notchAt = Time.RealNow;
    }

    protected override void OnAfterFrame()
    {
        bool isTurning = m_texts.IsDragging || MathF.Abs(m_texts.Velocity.Y) > k_slow;
        if (m_isTurning && !isTurning) Turn(0);
        m_isTurning = isTurning;
        float none = MathF.Abs(m_none.Owner.Position.Y - Owner.Position.Y) / Owner.Pose.Scale.Y / Row;
        foreach (var label in m_labels) Place(label, Color.Blend(s_pale, Color.White, MathF.Min(none, 1)));
    }

    private void Place(Label label, Color tint)
    {
        float above = (label.Owner.Position.Y - Owner.Position.Y) / Owner.Pose.Scale.Y, away = MathF.Abs(above) / Row;
        label.IsEnabled = away < k_shown / 2f;
        if (label == m_none) (m_hand.IsEnabled, m_hand.Box.AnchoredPosition) = (away < 0.5f, s_hand + new Vector2(0, above));
        if (!label.IsEnabled) return;
        label.Tint = label == m_none ? Color.Clear : tint;
        label.Owner.LocalScale = new Vector3(new Vector2(MathF.Max(1 - k_shrinks * away, 0.45f)), 1);
        if (away >= 0.5f || label.Text == Chosen) return;
        Chosen = label.Text;
        Changed?.Invoke(Chosen);
    }
}
