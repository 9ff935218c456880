/*
 * Demands a picture on disk and texts for description and button of each promoted game, with the
 * samples read after the real ones.
 */
using BobbleRally.Backend.Promotions;

namespace BobbleRally.Studio;

public sealed partial class ContentCheck
{
    private void CheckPromotions(string contentFolder)
    {
        foreach (var game in PromotedGame.Read(contentFolder).Concat(PromotedGame.Read(contentFolder, areSamples: true)))
        {
            Demand(File.Exists(game.Picture), $"promotions, {game.Id}: there is no picture promotions/{game.Id}.png.");
            DemandText(game.Description);
            DemandText(game.ButtonText);
        }
    }
}
