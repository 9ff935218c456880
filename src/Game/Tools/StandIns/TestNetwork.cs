using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>
/// A social network that exists only in this game. It has five members, who are all friends. A developer can log in as one of the first two; the
/// others race on the online service. Its answers can be as late and as wrong as those of a real one.
/// </summary>
public sealed class TestNetwork(World world) : ISocialNetwork
{
    private const string k_member = "TestNetworkMember";

    public sealed record Member(string Id, string Name, BraskSocial.ESocialUserGender Gender, string Picture);

    public enum Mood { Quick, Slow, Silent, Confused }

    public static IReadOnlyList<Member> Members { get; } =
    [
        new("1", "Anna", BraskSocial.ESocialUserGender.k_eFemale, "rocket"), new("2", "Ben", BraskSocial.ESocialUserGender.k_eMale, "train"),
        new("3", "Mira", BraskSocial.ESocialUserGender.k_eFemale, "moon"), new("4", "Theo", BraskSocial.ESocialUserGender.k_eMale, "tree"),
        new("5", "Lin", BraskSocial.ESocialUserGender.k_eFemale, "fire"),
    ];

    public string Name => "Playground";

    /// <summary>How the network answers requests.</summary>
    public Mood Answers { get; set; }

    /// <summary>Logs in as this member, without showing the page.</summary>
    public Member? Visitor { get; set; }

    public bool IsLoggedIn => Current != null;

    public string? AccessToken => Current is { } member ? TokenOf(member) : null;

    /// <summary>The member who is logged in, which is remembered in the game's folder.</summary>
    private Member? Current => Members.FirstOrDefault(member => member.Id == world.Preferences.GetString(k_member));

    /// <summary>The token by which the online service recognises the player and the player's friends.</summary>
    public static string TokenOf(Member member) => $"test:{member.Id}:{member.Name}:{string.Join(',', FriendsOf(member).Select(static friend => friend.Id))}";

    public void Start(Action ready)
    {
        world.Resources.Handle(".png", static file => new Photo(File.ReadAllBytes(file)));
        Later(ready);
    }

    /// <summary>Lets the player choose a member, or close the page.</summary>
    public void LogIn(IReadOnlyList<string> permissions, Action<string?> answered)
    {
        if (Visitor != null) Enter(Visitor);
        else if (Game.ScreenManager.OpenPopup(UITestNetworkPage.k_name, new UITestNetworkPage.Question(this, Enter)) == null)
            answered("There is no screen for the page.");

        void Enter(Member? member)
        {
            world.Preferences.SetString(k_member, member?.Id ?? "");
            answered(null);
        }
    }

    public void LogOut() => world.Preferences.SetString(k_member, "");

    public void GetMe(Action<NetworkReply<NetworkCircle>> answered) =>
        Answer(answered, member => new NetworkCircle(Describe(member), [.. FriendsOf(member).Select(Describe)]));

    public void GetPermissions(Action<NetworkReply<IReadOnlyList<string>>> answered) => Answer(answered, static _ => ["public_profile"]);

    public void GetPicture(string memberId, int size, Action<byte[]?> answered)
    {
        var member = Members.FirstOrDefault(member => member.Id == memberId);
        if (Answers != Mood.Silent) Later(() => answered(member == null ? null : world.Resources.Find<Photo>("icons/" + member.Picture)?.File));
    }

    public void PostScore(long score, Action<bool> answered) => Later(() => answered(true));

    public void GetScores(int most, Action<NetworkReply<IReadOnlyList<NetworkScore>>> answered) => Answer(answered, static _ => []);

    public void Post(string link, string caption, Action<bool> answered) => Later(() => answered(true));

    public void Invite(string message, string title, BraskSocial.EAudienceFilter audience, Action<int?> answered) => Later(() => answered(2));

    private sealed record Photo(byte[] File);

    private static IEnumerable<Member> FriendsOf(Member member) => Members.Where(other => other != member);

    private void Answer<T>(Action<NetworkReply<T>> answered, Func<Member, T> answer) where T : class
    {
        if (Answers == Mood.Silent) return;
        Later(() => answered(Current is not { } member ? new(null, "Nobody is logged in.") : new(Answers == Mood.Confused ? null : answer(member))));
    }

    private static NetworkMember Describe(Member member) => new(member.Id, member.Name, "en_GB", member.Gender);

    private void Later(Action act) => BraskSocial.Get.Run(Wait(act));

    private IEnumerator Wait(Action act)
    {
        const double Quick = 0.3, Slow = 4;
        yield return Engine.Wait.RealSeconds((float)(Answers == Mood.Slow ? Slow : Quick));
        act();
    }
}
