using System.Numerics;
using Engine;

namespace BobbleRally;

public static partial class Kit
{
    /// <summary>How much higher a window gets with a poster, so that its title keeps clear of the edge.</summary>
    public const float PosterAir = 16;

    private const float k_side = 24, k_head = 60;

    /// <summary>
    /// Makes room at the left of a popup for a large picture of what it is about. Everything else stands on a paper beside it, as wide as the window
    /// was, and belongs into <see cref="Frame.Content"/>.
    /// </summary>
    public static Poster Poster(this Frame frame, Topic topic, float width = BobbleRally.Poster.Width)
    {
        var plate = frame.Title.Owner.Parent!.Require<Panel>();
        frame.Window.Box.SizeDelta += new Vector2(width + k_side, PosterAir);
        var poster = BobbleRally.Poster.Build(topic, width, frame.Window, plate);
        var paper = Interface.New<Box>("Content").In(frame.Window);
        paper.AnchorMin = Vector2.UnitX;
        paper.AnchorMax = Vector2.One;
        paper.SizeDelta = new(frame.Room, -k_head - k_side);
        paper.AnchoredPosition = new(-k_side - frame.Room / 2, (k_side - k_head) / 2);
        AddPaper(paper, Corner.Left, -9, 10);
        frame.Content = paper;
        bool isGreat = width >= BobbleRally.Poster.GreatWidth;
        plate.In(paper).At(Corner.Top, 0, isGreat ? -54 : -34, MathF.Min(frame.Room - (isGreat ? 10 : 60), k_plate), isGreat ? 90 : 66);
        if (isGreat) frame.Title.Size = 50;
        return poster;
    }
}
