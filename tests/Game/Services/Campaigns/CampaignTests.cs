/*
 * Checks when campaigns are fetched and how they are sorted by intent. The handler plays the
 * service and hands over a new set on each fetch, numbered so that the test can tell which one is
 * held.
 */
namespace BobbleRally.Tests;

public sealed class CampaignTests
{
    [Fact]
    public void Campaigns_are_looked_for_each_hour_and_sorted_by_what_they_are_for()
    {
        using var game = HeadlessGame.Open("Empty", prepare: world => world.Scenes.Add("Empty", _ => { }));
        var campaigns = BraskCampaigns.Create();
        int looks = 0;
        campaigns.FetchCampaigns += () => campaigns.Hold([
            new() { Name = $"{++looks}", Intent = "InboxMessage", ContentType = "YoutubeVideo" },
            new() { Name = "Between", Intent = "Interstitial" },
            new() { Name = "Odd", Intent = "1" },
        ]);
        // Zero is raised to an hour, and the first frame fetches at once.
        campaigns.RefreshTimeHours = 0;
        game.World.Frame();
        Assert.Equal((1, 1), (campaigns.RefreshTimeHours, looks));
        campaigns.ForceRefresh();
        campaigns.ForceRefresh();
        Assert.Equal(3, looks);
        game.Run(seconds: 3601);
        Assert.Equal(4, looks);                 // the refreshes in between don't delay it
        // A new set replaces the old one. "Odd" has an intent that fits neither list and is found
        // only among all campaigns.
        Assert.Equal((3, "4", "Between"),
            (campaigns.AllCampaigns.Count, campaigns.InboxCampaigns.Single().Data.Name, campaigns.InterstitialCampaigns.Single().Data.Name));
        campaigns.InboxCampaigns[0].GetCreativeTexture(_ => Assert.Fail("A film has no picture."));
        game.World.Frame();
    }
}
