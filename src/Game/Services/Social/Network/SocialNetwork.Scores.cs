namespace BobbleRally;

// The network keeps only one score for each player of a game, so only the first board that asks for it gets it.
internal sealed partial class SocialNetwork
{
    private const int k_mostScores = 100;

    private BraskSocial.Leaderboard? Board => Social.Leaderboards.FirstOrDefault(board => (board.Provider & Kind) != 0);

    public override bool TakesBoard(string sLeaderboardName)
    {
        if (Board is not { } other || other.Name == sLeaderboardName) return true;
        BraskCore.Log($"{k_log}ERROR attempting to add more than one Facebook leaderboard. Facebook only supports one leaderboard. "
            + $"Disabling Facebook support for: {sLeaderboardName}");
        return false;
    }

    public override void PostScore(string sLeaderboardName, long nScore)
    {
        if (Social.PlayerUser.FacebookID == null) return;
        CheckPermissions(m_settings.PublishPermissions, isGranted =>
        {
            if (!isGranted) TellOfScore(false);
            else client.PostScore(nScore, TellOfScore);
        });
    }

    public override void RequestScores()
    {
        if (Board is not { HasExpired: false } board) return;
        BraskCore.Log(k_log + "Requesting leaderboard scores...");
        int most = board.To > 0 ? board.To : k_mostScores;
        Ask<IReadOnlyList<NetworkScore>>(answered => client.GetScores(most, answered), reply => Take(board, reply));
    }

    private static void TellOfScore(bool hasWorked) => BraskCore.Log($"{k_log}Score post {(hasWorked ? "succeeded" : "failed")}.");

    private void Take(BraskSocial.Leaderboard board, NetworkReply<IReadOnlyList<NetworkScore>> reply)
    {
        if (reply.Value is not { } scores || !IsLoggedIn)
        {
            BraskCore.Log($"{k_log}Scores not received, error: {reply.Error}");
            return;
        }
        foreach (var (member, score) in scores)
            if (member.Id != "") Social.MergeScore(board.Name, score, UserOf(member), Kind);
        Social.TellOfScores(Kind);
        FetchPictures();
    }
}
