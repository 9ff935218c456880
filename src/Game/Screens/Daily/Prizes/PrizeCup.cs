using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The cup with the day's prizes, which pour out of it. It has no lid.</summary>
public sealed class PrizeCup : PrizeBox
{
    protected override float OpeningSeconds => 1;
    protected override float Heading => 0;
    protected override float Size => 0.86f;

    public static PrizeCup AddTo(SceneObject owner, bool isSupercharged)
    {
        var cup = owner.Add<PrizeCup>();
        cup.Build(ModelOf(isSupercharged), null, mouth: new Vector3(0, 3, 1.2f), behind: 5.5f);         // the vehicles of the finale stand between
        Polish(owner);
        return cup;
    }

    /// <summary>The supercharged races have a cup of their own.</summary>
    public static string ModelOf(bool isSupercharged) => isSupercharged ? "supercup" : "trophy";

    /// <summary>Its gold mirrors the light. The shadows of its parts would look jagged on its smooth surface.</summary>
    public static void Polish(SceneObject cup)
    {
        const string Gold = "gold";
        foreach (var part in cup.FindAllBelow<ModelView>())
        {
            part.CastsShadow = false;
            part.NameColor(Gold, Gold);
            part.SetMetal(Gold, Color.Rgb(0xffa812));
        }
    }

    protected override Pose LidAt(float share, float gap) => Pose.Identity;
}
