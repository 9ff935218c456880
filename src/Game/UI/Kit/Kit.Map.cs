using Engine;

namespace BobbleRally;

public static partial class Kit
{
    /// <summary>A stage on the map. To be pinned to its place there.</summary>
    public static StageStone StageStone(string name)
    {
        var button = Pushable<Button>(name, Styles.Blue);
        var stone = button.Owner.Add<StageStone>();
        stone.Number = Caption(button, "", 30).In(Content(button));
        stone.Pill = Panel("Pill", Styles.Glass with { Radius = 13, Drop = 2, Blur = 4 }).In(stone);
        stone.Pill.IsHitTarget = false;
        stone.Stars = Stars("Stars", 19).In(stone.Pill).At(Corner.Middle, 0, -1, 66, 26);
        Icon("lock", "Padlock").In(stone).At(Corner.BottomRight, -9, -7, 30, 30);
        button.Owner.Add<Animator>().Controller = BobbleRally.StageStone.Motion;
        return stone;
    }
}
