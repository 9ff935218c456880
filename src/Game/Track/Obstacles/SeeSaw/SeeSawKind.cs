using Engine;

namespace BobbleRally;

/// <summary>A plank that tips when the vehicle has passed its middle. A fast vehicle leaps off before that.</summary>
internal sealed class SeeSawKind() : PitKind(LevelSection.LevelSectionType.SeeSaw, "see saw", k_length, "signwaits")
{
    private const float k_length = 25, k_height = 2.4f, k_plank = 24.4f, k_slope = 11.3f;

    // The near end is a little heavier, so the plank always comes back for the next vehicle.
    private static readonly TippingBoard s_plank = new(k_plank, Thickness: 0.4f, k_plank / 2, Mass: 4, Centre: -0.8f, Slowness: 0.6f, Limits: (0, 2 * k_slope));

    protected override void Build(SceneObject half, Body ground, Lane lane, TrackTheme theme)
    {
        WaterFoot.AddTo(theme.AddModel(half, "seesawfoot", Pose.At(k_length / 2, k_height)).Owner, length: 2.8f, width: 2.6f);
        lane.AddPart(half, "Plank", Pose.At(k_length / 2, k_height, 0, k_slope), plank =>
        {
            s_plank.AddTo(plank, ground);
            theme.AddModel(plank, "seesaw");
            plank.AddNearSound("seesaw-knock");
            plank.Add<SeeSawAudio>();
        });
    }
}
