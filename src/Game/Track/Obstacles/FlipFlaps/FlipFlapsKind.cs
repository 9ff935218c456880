using Engine;

namespace BobbleRally;

/// <summary>A row of boards that tip under the vehicle, and clap shut behind it.</summary>
internal sealed class FlipFlapsKind() : PitKind(LevelSection.LevelSectionType.FlipFlaps, "flip flaps", k_length, "signwaits")
{
    private const float k_length = 34, k_board = 8.2f, k_gap = (k_length - k_flaps * k_board) / (k_flaps + 1);
    private const int k_flaps = 4;

    // The near end dips under a wheel, but never so far that the wheel rolls back under the previous board. The far end is a little
    // heavier, so the board comes back by itself.
    private static readonly TippingBoard s_flap = new(k_board, Thickness: 0.3f, Hinge: 5.08f, Mass: 2.5f, Centre: 0.8f, Slowness: 0.5f, Limits: (-10, 0));

    protected override void Build(SceneObject half, Body ground, Lane lane, TrackTheme theme)
    {
        for (int i = 0; i < k_flaps; i++)
        {
            var place = Pose.At(k_gap + i * (k_board + k_gap) + s_flap.Hinge, 0);
            WaterFoot.AddTo(theme.AddModel(half, "flappost", place).Owner, length: 0.6f, width: 3);
            lane.AddPart(half, "Flap", place, flap =>
            {
                s_flap.AddTo(flap, ground);
                theme.AddModel(flap, "flap");
                flap.AddNearSound("flap");
            });
        }
        half.Add<FlipFlapSection>();
    }
}
