using System.Collections;
using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally;

/// <summary>
/// A social network that exists only in this game. It has five members, all of them friends; a developer can be one of the first two, and
/// the others race on the online service. It answers as late and as badly as a real one.
/// </summary>
public sealed class TestNetwork(World world) : ISocialNetwork
{
    private const string k_member = "TestNetworkMember";

    public sealed record Member(string Id, string Name, string Gender, string Picture);

    public enum Mood { Quick, Slow, Silent, Confused }

    public static IReadOnlyList<Member> Members { get; } =
    [
        new("1", "Anna", "female", "rocket"), new("2", "Ben", "male", "train"),
        new("3", "Mira", "female", "moon"), new("4", "Theo", "male", "tree"), new("5", "Lin", "female", "fire"),
    ];

    public string Name => "Playground";

    /// <summary>How it answers questions.</summary>
    public Mood Answers { get; set; }

    public bool IsLoggedIn => Current != null;

    public string? AccessToken => Current is { } member ? $"test:{member.Id}:{member.Name}:{string.Join(',', FriendsOf(member).Select(static friend => friend.Id))}" : null;

    /// <summary>It remembers the player as long as the game's folder lasts.</summary>
    private Member? Current => Members.FirstOrDefault(member => member.Id == world.Preferences.GetString(k_member));

    public void Start(Action ready)
    {
        world.Resources.Handle(".png", static file => new Photo(File.ReadAllBytes(file)));
        Later(ready);
    }

    /// <summary>The player chooses who to be, or closes the page.</summary>
    public void LogIn(IReadOnlyList<string> permissions, Action<string?> answered)
    {
        if (Game.ScreenManager.OpenPopup(UITestNetworkPage.k_name, new UITestNetworkPage.Question(this, Enter)) == null) answered("There is no screen for the page.");

        void Enter(Member? member)
        {
            world.Preferences.SetString(k_member, member?.Id ?? "");
            answered(null);
        }
    }

    public void LogOut() => world.Preferences.SetString(k_member, "");

    public void Get(string path, Action<NetworkReply> answered)
    {
        if (Answers != Mood.Silent) Later(() => answered(Answer(path)));
    }

    public void Post(string path, IReadOnlyDictionary<string, string> form, Action<NetworkReply> answered) => Later(() => answered(new(null, "true")));

    public void GetPicture(string address, Action<byte[]?> answered)
    {
        var member = Members.FirstOrDefault(member => address.Contains($"/{member.Id}/picture", StringComparison.Ordinal));
        if (Answers != Mood.Silent) Later(() => answered(member == null ? null : world.Resources.Find<Photo>("icons/" + member.Picture)?.File));
    }

    public void ShowShareDialog(string link, string caption, Action<NetworkReply> answered) => Later(() => answered(new(null)));

    public void ShowInviteDialog(string message, string title, IReadOnlyList<string> filters, Action<NetworkReply> answered) =>
        Later(() => answered(new(null, new JsonObject { ["to"] = new JsonArray("3", "4") }.ToJsonString())));

    private sealed record Photo(byte[] File);

    private static IEnumerable<Member> FriendsOf(Member member) => Members.Where(other => other != member);

    private NetworkReply Answer(string path)
    {
        if (Current is not { } member) return new("Nobody is logged in.");
        if (Answers == Mood.Confused) return new(null, "<html>Something went wrong</html>");
        if (path.StartsWith("me?", StringComparison.Ordinal))
        {
            var me = Describe(member);
            me["friends"] = new JsonObject { ["data"] = new JsonArray([.. FriendsOf(member).Select(Describe)]) };
            return new(null, me.ToJsonString());
        }
        var data = path == "/me/permissions" ? new JsonArray(new JsonObject { ["permission"] = "public_profile", ["status"] = "granted" }) : [];
        return new(null, new JsonObject { ["data"] = data }.ToJsonString());
    }

    private static JsonObject Describe(Member member) => new()
    {
        ["id"] = member.Id, ["name"] = member.Name, ["gender"] = member.Gender, ["locale"] = "en_GB", ["installed"] = true,
    };

    private void Later(Action act) => BraskSocial.Get.Run(Wait(act));

    private IEnumerator Wait(Action act)
    {
        const double Quick = 0.3, Slow = 4;
        yield return Engine.Wait.RealSeconds((float)(Answers == Mood.Slow ? Slow : Quick));
        act();
    }
}
