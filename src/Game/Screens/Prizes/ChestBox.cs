using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The stunt chest. Its lid swings open and shows the content.</summary>
public sealed class ChestBox : PrizeBox
{
    private const float k_open = 66;

    private static readonly Vector3 s_hinge = new(0, 1.5f, 1.1f), s_light = new(0, 1.9f, 0.5f);

    protected override float OpeningSeconds => 0.24f;
    protected override float Heading => -13;
    protected override float Size => 1.2f;

    /// <summary>Null for gems.</summary>
    public static ChestBox AddTo(SceneObject owner, CoinColours? coins)
    {
        var chest = owner.Add<ChestBox>();
        chest.Build("chest", "chestlid", s_light);
        var heap = VehicleModel.AddPart(owner, "Heap", coins == null ? "chestgems" : "chestcoins", Vector3.Zero, 1).Require<ModelView>();
        Loot.Paint(heap, coins);
        return chest;
    }

    protected override Pose LidAt(float share, float gap) => new(s_hinge, Pose.Turn(k_open * (gap + (share < 1 ? Ease.BackOut(share) : 1)), 0), Vector3.One);
}
