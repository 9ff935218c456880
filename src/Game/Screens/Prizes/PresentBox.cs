using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A gift box. Its lid flies off and lands beside it.</summary>
public sealed class PresentBox : PrizeBox
{
    private const float k_lidHeight = 1.62f, k_top = 9.5f, k_tilt = 90, k_behind = 1.2f;

    private static readonly Vector3 s_landing = new(-3.9f, -0.35f, 1.6f), s_question = new(0, 0.2f, -1.36f), s_token = new(0, 0.86f, -1.38f), s_light = new(0, 1.6f, 0.2f);
    private static readonly (string, Color)[]
        s_mystery = [("yellow", Color.Rgb(0x6a3fd0)), ("red", Color.Rgb(0xffc021))], s_charged = [("yellow", Color.Rgb(0xffb51c)), ("red", Color.Rgb(0x7d3ff0))];

    protected override float OpeningSeconds => 0.95f;
    protected override float Heading => 17;
    protected override float Size => 1.14f;

    public static PresentBox AddTo(SceneObject owner)
    {
        var present = owner.Add<PresentBox>();
        present.Build("present", "presentlid", s_light, k_behind);
        return present;
    }

    /// <summary>With a question mark.</summary>
    public static PresentBox AddMysteryTo(SceneObject owner) => AddTo(owner, s_mystery, "question", s_question, 1);

    /// <summary>With a token like those that have paid for it.</summary>
    public static PresentBox AddChargedTo(SceneObject owner) => AddTo(owner, s_charged, "token", s_token, 1.15f);

    /// <summary>A gift box in other paper, with something on its front.</summary>
    private static PresentBox AddTo(SceneObject owner, (string, Color)[] papers, string sign, Vector3 place, float size)
    {
        var present = AddTo(owner);
        foreach (var part in owner.FindAllBelow<ModelView>())
            foreach (var (modelled, paper) in papers) part.Repaint(modelled, paper);
        VehicleModel.AddPart(owner, "Sign", sign, place, size);
        return present;
    }

    protected override Pose LidAt(float share, float gap)
    {
        var place = Vector3.Lerp(new Vector3(0, k_lidHeight, 0), s_landing, share) + new Vector3(0, k_top * (share * (1 - share) + gap), 0);
        return new Pose(place, Pose.Turn(0, -30 * share, 372 * Ease.QuadOut(share) + k_tilt * gap), Vector3.One);
    }
}
