/*
 * Takes a social network through one whole visit: start, log out, log in, ask for the player, log
 * out. Each request is a step of the coroutine that waits for its answer before the next begins,
 * since answers may come late. A machine without a network ends the test at once, without a
 * failure.
 */
using System.Collections;
using Engine;

namespace BobbleRally.Testing;

/// <summary>Tests what the game expects of every <see cref="ISocialNetwork"/>. With a real network, somebody has to log in on its page.</summary>
[PlatformTest]
internal sealed class LogInTest : PlatformTest
{
    protected override IEnumerator Test()
    {
        if (World.Own<Providers>().Find<ISocialNetwork>() is not { } network) yield break;
        var settings = World.Resources.Find<SocialSettings>("social") ?? new();
        NetworkReply<NetworkCircle> me = default;
        yield return WaitForAnswer<bool>(answered => network.Start(() => answered(true)));
        // An earlier log-in may have been remembered, as TestNetwork does in the preferences, so
        // the test first makes sure that nobody is there.
        network.LogOut();
        AssertTrue(!network.IsLoggedIn && network.AccessToken == null, "After a log-out somebody is still there.");
        yield return WaitForAnswer<NetworkReply<NetworkCircle>>(network.GetMe, reply => me = reply);
        AssertTrue(me.IsRefusal, "It tells of a player who isn't logged in.");
        string? error = null;
        yield return WaitForAnswer<string?>(answered => network.LogIn(settings.Permissions, answered), answer => error = answer);
        AssertTrue(error == null && network.IsLoggedIn && network.AccessToken != null, $"Nobody has come in. {error}");
        yield return WaitForAnswer<NetworkReply<NetworkCircle>>(network.GetMe, reply => me = reply);
        AssertTrue(me.Value is { Player.Id: not "" } circle && circle.Friends.All(static friend => friend.Id != ""),
            $"It doesn't say who the player is. {me.Error}");
        // Starts as an empty array rather than null, so that only a null from the network can pass
        // the check below.
        byte[]? picture = [];
        yield return WaitForAnswer<byte[]?>(answered => network.GetPicture("nobody", 64, answered), file => picture = file);
        AssertTrue(picture == null, "It has a picture of nobody.");
        network.LogOut();
        AssertFalse(network.IsLoggedIn, "Nobody can leave.");
    }
}
