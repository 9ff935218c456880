namespace BobbleRally;

/// <summary>How the daily race stands, and how many challenges wait for the player. Null for anything that the service doesn't mention.</summary>
public sealed class HomeScreenStatusRequest() : ServiceRequest<HomeScreenStatusRequest.Reply>("GetHomeScreenStatus")
{
    /// <param name="HasProposal">The service proposes a first duel to a new player.</param>
    public readonly record struct Reply(DailyStatus? Daily, int? Challenges, bool HasProposal);

    public readonly record struct DailyStatus(bool IsAvailable, DateTimeOffset? Expires, int ChallengeSet, bool IsComplete);

    protected override Reply Read(ResponseHelper reply) => new(
        reply.GetPart("dailyChallenge") is { } daily ? ReadDaily(daily) : null,
        reply.GetPart("multiPlayer")?.GetInt("flagCount", 0),
        reply.GetPart("multiPlayer")?.ContainsKey("proposalPresent") == true);

    private static DailyStatus ReadDaily(ResponseHelper daily) => new(
        daily.GetBool("available", false),
        ServerTrackedTimerManager.ParseTimeFromServerResponse(daily, "expires"),
        daily.GetInt("challengeSet", 0),
        daily.GetBool("complete", false));
}
