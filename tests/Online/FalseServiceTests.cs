/*
 * Checks that a log in counts only for the address that the player has really called. The first
 * test lets the real game log in through a FalseService, which passes on the messages as they are
 * or rewrites the address in both directions. The second uses RawClient to claim one address after
 * the other and compares which of them the service accepts behind different proxies. LogIn runs a
 * whole game world until it is either in or refused.
 */
using System.Text.Json.Nodes;
using BobbleRally.Desktop;
using Engine;

namespace BobbleRally.Tests;

/// <summary>Players come to a false service by an invitation, or because somebody on the way answers in place of the real one.</summary>
public sealed class FalseServiceTests
{
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public async Task It_cant_pass_on_a_log_in_to_the_real_one(bool isRealOneSecure, bool rewrites)
    {
        await using var host = await Host.Programs.Start(1);
        using var proxy = new SecureProxy(host.Address);
        var real = isRealOneSecure ? proxy.Address : host.Address;
        // Shows that the log in works when the plain address is called directly. Otherwise the
        // refusal below would prove nothing.
        Assert.True(isRealOneSecure || LogIn(real));
        // The rewriting one works the real address into the riddle for the game, and writes it
        // into the game's answer. Both changes are needed for the two to fit together.
        using var thief = rewrites
            ? new FalseService(real) { ChangeReply = reply => [HidePlaceInRiddle(reply, real)], ChangeRequest = request => NamePlace(request, real) }
            : new FalseService(real);
        Assert.False(LogIn(thief.Address));
    }

    /// <summary>The service can't know everything, and what it doesn't know shuts nobody out.</summary>
    [Theory]
    [InlineData("ws://localhost:{0}/", "", true)]
    [InlineData("ws://RALLY.example.org:{0}/", "", true)]
    [InlineData("ws://bücher.example:{0}/", "", true)]
    [InlineData("ws://[fd00::1]:{0}/", "", true)]
    [InlineData("ws://rally.example.org/", "", false)]
    [InlineData("ws://rally.example.org/", "http", true)]
    [InlineData("wss://rally.example.org/", "https", true)]
    [InlineData("wss://rally.example.org/", "http", true)]          // the proxy doesn't tell
    [InlineData("wss://rally.example.org/", "", true)]
    [InlineData("ws://rally.example.org:{0}/", "https", false)]
    [InlineData("nowhere", "", false)]
    public async Task Players_get_in_by_every_way_that_may_lead_to_the_service(string place, string proxy, bool getsIn)
    {
        await using var host = await Host.Programs.Start(1, null, "--listen", "::");
        var address = new UriBuilder(host.Address) { Host = "127.0.0.1" }.Uri;
        using var anna = await RawClient.Connect(address, proxy == "" ? null : "203.0.113.7", proxy);
        // Puts the port in place of {0}. A place without {0} stays as it is, and so names no port.
        anna.Place = string.Format(null, place, address.Port);
        Assert.Equal(getsIn, (await anna.LogIn("Anna"))!["userId"] != null);
    }

    private static string HidePlaceInRiddle(string reply, Uri real)
    {
        var data = JsonNode.Parse(reply)!;
        // Replies without a riddle pass unchanged, among them the one that ends the log in.
        if (data["error"]?["riddle"] is { } riddle) data["error"]!["riddle"] = LogInProof.Of(riddle.GetValue<string>(), real.AbsoluteUri);
        return data.ToJsonString();
    }

    private static string NamePlace(string request, Uri real)
    {
        var data = JsonNode.Parse(request)!;
        // Only the readable place is replaced. What the game has signed goes on as it was.
        if (data["signedPlace"] != null) data["place"] = real.AbsoluteUri;
        return data.ToJsonString();
    }

    private static bool LogIn(Uri address)
    {
        using var world = new World(new WorldSetup { Log = (_, _) => { } });
        world.Own<ServiceAccess>().Connection = new RemoteService(address, (_, _) => { });
        using var visit = world.Enter();
        bool? isIn = null;
        var service = BraskBackend.Get;
        service.Init(new GameSparksBackend());
        service.ServerLogInSuccess += _ => isIn = true;
        service.ServerLogInFail += (_, _, _) => isIn = false;
        // The log in has to wait for the connection, which comes up while the frames below are
        // running.
        service.ConnectionStateChanged += isUp =>
        {
            if (isUp) service.LogInWithDeviceId("", "Anna");
        };
        Patience.Await(() => isIn != null, world.Frame);
        return isIn!.Value;
    }
}
