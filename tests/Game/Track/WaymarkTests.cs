/*
 * Lays a track from named pieces and checks the journey found on it: the sights, the lands and
 * where they begin. The pieces that start with "see" or "into" add no road to look for, so their
 * places are checked against the pieces that follow.
 */
namespace BobbleRally.Tests;

public sealed class WaymarkTests
{
    [Fact]
    public void What_a_track_leads_past_stands_beside_the_piece_that_follows()
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(new LevelData("")
        {
            Environment = EnvironmentType.Forest,
            Pieces = ["into wood", "hop 4", "see mill", "climb 12", "into open", "see castle afar", "see moon", "finish"],
        });
        float StartOf(string piece) => level.m_levelSections.Find(section => section.m_origin.Piece == piece)!.m_startPos.X;

        var journey = level.Track.FindJourney();

        Assert.Equal(["mill", "castle afar", "moon"], journey.Sights.Select(sight => sight.Place));
        // The mill is named before the climb, so it stands where the climb starts.
        Assert.Equal(StartOf("climb 12"), journey.Sights[0].X);
        Assert.InRange(journey.Sights[1].X, StartOf("finish"), level.GetLevelDistance());
        Assert.Equal([Growing.Wood, Growing.Open], journey.Lands.Select(land => land.Growing));
        // Exactly one complaint is allowed, although the unknown place is still listed among the
        // sights above.
        Assert.Contains("no such place", Assert.Single(LevelCheck.Run(level.Track)), StringComparison.Ordinal);
    }
}
