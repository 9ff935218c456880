using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A gift: its lid flies off, turning, and comes down beside it.</summary>
public sealed class PresentBox : PrizeBox
{
    private const float k_lidHeight = 1.62f, k_top = 9.5f;

    private static readonly Vector3 s_landing = new(-3.9f, -0.35f, 1.6f);

    protected override float OpeningSeconds => 0.95f;
    protected override float Heading => 17;
    protected override float Size => 1.14f;

    public static PresentBox AddTo(SceneObject owner)
    {
        var present = owner.Add<PresentBox>();
        present.Build("present", "presentlid");
        return present;
    }

    protected override Pose LidAt(float share)
    {
        var place = Vector3.Lerp(new Vector3(0, k_lidHeight, 0), s_landing, share) + new Vector3(0, k_top * share * (1 - share), 0);
        return new Pose(place, Pose.Turn(0, -30 * share, 372 * Ease.QuadOut(share)), Vector3.One);
    }
}
