using System.Numerics;
using Engine;

namespace BobbleRally;

public static partial class Kit
{
    /// <summary>Twelve rays around the middle.</summary>
    private static readonly Sign s_rays = new(0.002f, [.. Enumerable.Range(0, 12).Select(static ray =>
    {
        return new[] { new Vector2(0.5f), Rim(ray - 0.25f), Rim(ray + 0.25f), new Vector2(0.5f) };

        static Vector2 Rim(float at)
        {
            var (sine, cosine) = MathF.SinCos(MathF.Tau * at / 12);
            return new Vector2(0.5f) + 0.49f * new Vector2(sine, cosine);
        }
    })], IsFilled: true);

    /// <summary>
    /// Fills the left side of a popup with a large picture of what it is about. Everything else then belongs into <see cref="Frame.Content"/>.
    /// </summary>
    public static Poster Poster(this Frame frame, Topic topic, float width = BobbleRally.Poster.Width)
    {
        var poster = BobbleRally.Poster.Build(topic, width).In(frame.Window);
        float taken = width + BobbleRally.Poster.Margin;
        frame.Room -= taken;
        frame.Content = Interface.New<Box>("Content").In(frame.Window).Fill();
        var content = frame.Content.Owner.Require<Box>();
        content.SizeDelta = new(-taken, 0);
        content.AnchoredPosition = new(taken / 2, 0);
        frame.Title.Owner.Parent!.Require<Panel>().In(content).At(Corner.Top, 0, -30, MathF.Min(frame.Room - 60, k_plate), 66);
        return poster;
    }

    /// <summary>White rays behind a picture that deserves them.</summary>
    public static Strokes Rays(float strength) => Sign(s_rays, Color.White with { A = strength });
}
