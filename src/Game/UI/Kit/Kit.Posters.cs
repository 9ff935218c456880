using Engine;

namespace BobbleRally;

public static partial class Kit
{
    /// <summary>
    /// Fills the left side of a popup with a large picture of what it is about. Everything else then belongs into <see cref="Frame.Content"/>.
    /// </summary>
    public static Poster Poster(this Frame frame, Topic topic, float width = BobbleRally.Poster.Width)
    {
        var poster = BobbleRally.Poster.Build(topic, width, frame.Title.Owner.Parent!.Require<Panel>()).In(frame.Window);
        frame.LeaveSide(width);
        return poster;
    }

    /// <summary>For popups with a moving scene in the place of the poster.</summary>
    public static void LeaveSide(this Frame frame, float width)
    {
        float taken = width + BobbleRally.Poster.Margin;
        frame.Room -= taken;
        frame.Content = Interface.New<Box>("Content").In(frame.Window).Fill();
        var content = frame.Content.Owner.Require<Box>();
        content.SizeDelta = new(-taken, 0);
        content.AnchoredPosition = new(taken / 2, 0);
        frame.Title.Owner.Parent!.Require<Panel>().In(content).At(Corner.Top, 0, -30, MathF.Min(frame.Room - 60, k_plate), 66);
    }
}
