using Engine;

namespace BobbleRally;

/// <summary>The cup of the day. It needs no lid: what is in it pours out.</summary>
public sealed class PrizeCup : PrizeBox
{
    protected override float OpeningSeconds => 1;
    protected override float Heading => 0;
    protected override float Size => 0.98f;

    public static PrizeCup AddTo(SceneObject owner)
    {
        var cup = owner.Add<PrizeCup>();
        cup.Build("trophy", null);
        return cup;
    }

    protected override Pose LidAt(float share) => Pose.Identity;
}
