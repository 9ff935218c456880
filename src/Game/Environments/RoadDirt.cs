using Engine;

namespace BobbleRally;

/// <summary>What wheels throw up on a stage: dust in the colour of its road and the light of its hour, and what the weather has left there.</summary>
/// <param name="Thickness">How much dust there is, from 0 to 1.</param>
public sealed record RoadDirt(Color Dust, float Thickness)
{
    private const float k_paler = 0.55f;     // dust than the road that it comes from

    private static readonly Color s_spray = Color.Rgb(0xe4f0fa), s_powder = Color.Rgb(0xf6f9ff);

    /// <summary>The model of what flies besides dust. None on a clean road.</summary>
    public string? Clod { get; init; }
    public Color ClodColour { get; init; } = Color.White;

    public Weather Weather { get; init; }

    public static RoadDirt Of(GroundData ground, Air air, MoodData? mood = null)
    {
        var dust = ground.Dust;
        if (ground.Road is { } name && mood?.Colours?.Plain.TryGetValue(name, out var road) == true) dust = Color.Blend(road, dust, k_paler);
        var dirt = new RoadDirt(SceneLighting.Lit(dust, air), ground.Dustiness) { Clod = ground.Clod, ClodColour = ground.ClodColour };
        if (mood?.Weather is Weather.Rain or Weather.Snow)
        {
            var lit = SceneLighting.Lit(mood.Weather == Weather.Rain ? s_spray : s_powder, air);
            return dirt with { Dust = lit, Thickness = Wet(ground), Weather = mood.Weather };
        }
        foreach (var falling in mood?.Falling ?? [])
            if (falling.Model is "leaf_dark" or "leaf_light") return dirt with { Clod = falling.Model, ClodColour = Color.White };
        return dirt;
    }

    // Water and snow lie on streets, too.
    private static float Wet(GroundData ground) => MathF.Max(ground.Dustiness, 0.6f);
}
