/*
 * Describes the lift as a track section that drops 20 over a length of 25, and builds its
 * template. One static shaft supplies walls, decks, checks and the spectacle. The template holds
 * ground and road at the bottom and, for each lane, a half with its own static body and deck.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A lift that sinks under the weight of the vehicle.</summary>
internal sealed class PowerPulleyKind() : SectionKind(LevelSection.LevelSectionType.PowerPulley, "Power Pulley")
{
    private const float k_length = 25, k_depth = 20, k_deckMass = 8;

    /// <summary>
    /// Takes the same depth as the line, ground and road, so a change of k_depth moves them
    /// together.
    /// </summary>
    private static readonly LiftShaft s_shaft = new(k_depth, k_deckMass, "lifttower", "liftwall");

    public override bool IsWall => true;

    public override Curve LineOf(LevelSection section) => Drop(k_depth, k_length);

    public override IEnumerable<string> MistakesIn(LevelSection section, Track track) => LiftShaft.MistakesBefore(section, track);

    public override Course.Spectacle? SpectacleAt(Vector2 place) => s_shaft.SpectacleAt(place);

    public override void AddTemplates(TrackTheme theme) => theme.Add(Suffix, lift =>
    {
        theme.AddGround(lift, from: 0, k_length, -k_depth);
        s_shaft.AddWalls(lift, theme);
        WarningSign.AddTo(lift, theme, "signwaits");
        theme.World.Create("Road", road => road.AddFloor(new(LiftShaft.k_road, -k_depth), new(k_length, -k_depth)), lift);
        foreach (var lane in Lane.Both) lane.AddTo(lift, half =>
        {
            half.Add<Body>().Motion = BodyMotion.Static;
            s_shaft.AddDeck(half, lane, theme);
        });
    });
}
