using Engine;

namespace BobbleRally;

/// <summary>The cup of the day. It needs no lid: what is in it pours out.</summary>
public sealed class PrizeCup : PrizeBox
{
    protected override float OpeningSeconds => 1;
    protected override float Heading => 0;
    protected override float Size => 0.98f;

    public static PrizeCup AddTo(SceneObject owner, bool isSupercharged)
    {
        var cup = owner.Add<PrizeCup>();
        cup.Build(ModelOf(isSupercharged), null);
        Polish(owner);
        return cup;
    }

    /// <summary>The supercharged set has one of its own.</summary>
    public static string ModelOf(bool isSupercharged) => isSupercharged ? "supercup" : "trophy";

    /// <summary>What stands out on it would throw a jagged shadow on so smooth a thing.</summary>
    public static void Polish(SceneObject cup)
    {
        foreach (var part in cup.FindAllBelow<ModelView>()) part.CastsShadow = false;
    }

    protected override Pose LidAt(float share) => Pose.Identity;
}
