namespace BobbleRally;

/// <summary>How the daily race stands, and how many challenges wait for the player. Null for anything that the service doesn't mention.</summary>
public sealed class HomeScreenStatusRequest() : ServiceRequest<HomeScreenStatusRequest.Reply>(EventName.k_getHomeScreenStatus)
{
    /// <param name="HasProposal">The service proposes a first duel to a new player.</param>
    public readonly record struct Reply(DailyStatus? Daily, int? Challenges, bool HasProposal);

    public readonly record struct DailyStatus(bool IsAvailable, DateTimeOffset? Expires, int ChallengeSet, bool IsComplete);

    protected override Reply Read(ResponseHelper reply) => new(
        reply.GetPart(VisitField.k_dailyChallenge) is { } daily ? ReadDaily(daily) : null,
        reply.GetPart(VisitField.k_multiPlayer)?.GetInt(DuelField.k_flagCount, 0),
        reply.GetPart(VisitField.k_multiPlayer)?.ContainsKey(DuelField.k_proposalPresent) == true);

    private static DailyStatus ReadDaily(ResponseHelper daily) => new(
        daily.GetBool(DailyField.k_available, false),
        ServerTrackedTimerManager.ParseTimeFromServerResponse(daily, DailyField.k_expires),
        daily.GetInt(DailyField.k_challengeSet, 0),
        daily.GetBool(DailyField.k_complete, false));
}
