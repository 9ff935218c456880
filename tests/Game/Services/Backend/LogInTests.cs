/*
 * Follows a player's log-in and the requests around it, from the first contact to repeated,
 * refused and stored ones. A FakeService records each request by name and answers from a table
 * that the tests change midway, while game.Run moves time on for timeouts and retries. Where
 * something has to survive a restart, two games are opened one after the other on the same data
 * folder, and the first is disposed before the second starts.
 */
using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally.Tests;

public sealed class LogInTests
{
    [Fact]
    public void The_player_is_logged_in_by_the_machine_and_then_asked_after_in_this_order()
    {
        // The profile comes back as null, as for a player the service doesn't know yet, and this
        // makes the game send one with "SetUserProfile".
        var service = new FakeService { Answers = { ["WakeUp"] = new() { ["validClientVersion"] = true },
            ["GetUserProfile"] = new() { ["userProfile"] = null } } };
        using var game = HeadlessGame.Open(prepare: service.Join);
        game.LetPlayerIn();
        game.Run(1);
        string[] steps = [".DeviceAuthenticationRequest", "WakeUp", "GetUserProfile", "SetUserProfile"];
        // Other requests are left out and repeated ones count once, so the order of first
        // appearance is what is compared.
        Assert.Equal(steps, service.Asked.Where(steps.Contains).Distinct());
        Assert.Single(service.Asked, ".GetPropertyRequest");
        Assert.Matches("^Zuvo[0-9]{7}$", service.Requests[0]["displayName"]!.GetValue<string>());
    }

    [Fact]
    public void An_unanswered_request_is_sent_again_under_its_number_when_the_line_is_back()
    {
        var service = new FakeService();
        using var game = HeadlessGame.Open(prepare: service.Join);
        game.Run(0.2);
        // From here on the fake notes requests but sends no reply, so the next one stays open.
        service.IsSilent = true;
        var heard = new List<string>();
        BraskBackend.Get.Execute("GetXPromoEvents", _ => heard.Add("yes"), (code, _) => heard.Add($"no {code}"), timeout: 2);
        game.Run(1);
        service.IsSilent = false;
        service.Answers["GetXPromoEvents"] = [];
        // A new line number tells the game that the connection is a new one. Only one of the two
        // seconds has passed, so the request is still waiting and is sent again.
        service.ComeUp();
        game.Run(1);
        var sent = service.Requests.FindAll(request => request["eventKey"]?.GetValue<string>() == "GetXPromoEvents");
        // The same id on both lets a reply to either be matched to the one request, and the
        // callback is heard once.
        Assert.Equal((2, sent[0]["requestId"]!.GetValue<string>()), (sent.Count, sent[1]["requestId"]!.GetValue<string>()));

        service.IsSilent = true;
        BraskBackend.Get.Execute("GetXPromoEvents", _ => heard.Add("yes"), (code, _) => heard.Add($"no {code}"), timeout: 2);
        // Three seconds outlast the timeout of two, and the failure is reported with code 0.
        game.Run(3);
        Assert.Equal(["yes", "no 0"], heard);
    }

    [Fact]
    public void An_account_of_somebody_else_is_named_and_changes_nobody()
    {
        var service = new FakeService();
        using var game = HeadlessGame.Open(prepare: service.Join);
        game.Run(0.2);
        // The refusal names the account's owner under "switchSummary". With allowSwitch false, the
        // game may only pass this on and has to stay with player "7".
        service.Answers[".FacebookConnectRequest"] =
            new() { ["error"] = new JsonObject { ["switchSummary"] = new JsonObject { ["id"] = "9", ["displayName"] = "Ben" } } };
        BraskBackend.PublicPlayerData? owner = null;
        BraskBackend.Get.ServerLogInFail += (_, player, _) => owner = player;
        BraskBackend.Get.LogInWithFacebook("token", allowSwitch: false, allowConnect: true, syncDisplayName: true);
        game.Run(0.2);
        Assert.Equal(("9", "Ben", "7"), (owner?.UserId, owner?.DisplayName, BraskBackend.Get.UserId));
    }

    /// <summary>There is a connection, but the service refuses the player.</summary>
    [Fact]
    public void Who_was_refused_tries_again_ever_less_often_until_he_is_let_in()
    {
        const string Request = ".DeviceAuthenticationRequest";
        var service = new FakeService { Answers = { [Request] = new() { ["error"] = new JsonObject { ["message"] = "busy" } } } };
        using var game = HeadlessGame.Open(prepare: service.Join);
        var tries = new List<int>();
        for (int minute = 0; minute < 4; minute++)
        {
            game.Run(60);
            tries.Add(service.Asked.Count(name => name == Request));
        }
        // The waits double, 15, 30, 60 and 120 seconds. The counts are taken after 60, 120, 180
        // and 240 seconds, so the third minute brings no new try.
        Assert.Equal([3, 4, 4, 5], tries);          // after 0, 15, 45, 105 and 225 seconds

        service.Answers.Remove(Request);
        // After another doubling the next try is due at 465 seconds, within this run, which ends
        // at 480. It is the sixth, and once it succeeds ten more minutes must bring no further
        // one.
        game.Run(240);
        Assert.True(BraskBackend.Get.IsLoggedIn);
        game.Run(600);
        Assert.Equal(6, service.Asked.Count(name => name == Request));
    }

    [Fact]
    public void What_must_arrive_outlives_the_game_and_holds_no_secret()
    {
        using var folder = new TestFolder();
        var setup = new WorldSetup { DataFolder = folder.Path };
        // Without a line nothing can be sent, so what has to arrive is left in the outbox file
        // when this game is disposed.
        using (var game = HeadlessGame.Open(setup: setup, prepare: new FakeService { IsUp = false }.Join))
        {
            BraskBackend.Get.DisconnectFromFacebook(null);
            BraskBackend.Get.LogInWithCredentials("anna", "correct horse");
            game.Run(1);
            // The log-in was asked for with a password, which must not be written to the disk.
            Assert.DoesNotContain("horse", File.ReadAllText(folder.FileOf("outbox.json")));
        }
        var service = new FakeService { Answers = { [".SocialDisconnectRequest"] = [] } };
        using var next = HeadlessGame.Open(setup: setup, prepare: service.Join);
        next.Run(1);
        Assert.Single(service.Asked, ".SocialDisconnectRequest");
        // Once answered, the request has to leave the file, or the next start would send it again.
        Assert.DoesNotContain("SocialDisconnect", File.ReadAllText(folder.FileOf("outbox.json")));
    }

    [Fact]
    public void What_must_arrive_waits_for_the_log_in_and_for_the_next_one_when_the_service_has_forgotten_it()
    {
        const string LogIn = ".DeviceAuthenticationRequest", Request = ".SocialDisconnectRequest";
        var service = new FakeService { IsUp = false, Answers = { [Request] = [] } };
        using var game = HeadlessGame.Open(prepare: service.Join);
        var heard = new List<bool>();
        // Asked for while there is no line. It has to be kept and may go out only after the
        // log-in.
        BraskBackend.Get.DisconnectFromFacebook(heard.Add);
        service.ComeUp();
        game.Run(0.5);
        Assert.Equal([LogIn, Request], service.Asked.Where(name => name is LogIn or Request));

        // With 401 the service says that it no longer knows the player. The request must then be
        // neither dropped nor reported as failed, but kept for the next log-in.
        service.Answers[Request] = new() { ["error"] = new JsonObject { ["CODE"] = 401 } };
        BraskBackend.Get.DisconnectFromFacebook(heard.Add);
        while (service.Asked.Count(name => name == Request) < 2) game.World.Frame();
        service.Answers[Request] = [];
        game.Run(0.1);
        service.ComeUp();
        game.Run(0.5);
        // Two successes and no failure: the caller never learns of the refusal in between.
        Assert.Equal([true, true], heard);
        Assert.Equal([LogIn, Request, Request, LogIn, Request], service.Asked.Where(name => name is LogIn or Request));
    }

    [Fact]
    public void Figures_from_the_service_retune_the_game_now_and_at_the_next_start()
    {
        using var folder = new TestFolder();
        var setup = new WorldSetup { DataFolder = folder.Path };
        // The values are mixed on purpose: texts, a number and a null, which must not keep the
        // others from being read. A name with a dot belongs to an item, here the top speed of
        // "Buggy".
        var property = new JsonObject { ["GiftTimeMultiplier"] = "1.5", ["RacesBeforeFirstAd"] = 3, ["UseAltLevel1"] = "yes", ["Nothing"] = null,
            ["Buggy.TopSpeed"] = "40" };
        var service = new FakeService { Answers = { [".GetPropertyRequest"] = new() { ["property"] = property } } };
        // The first game gets the figures from the service. The second has no line, so it can know
        // them only from the shared data folder.
        foreach (var prepare in (Action<World>[])[service.Join, new FakeService { IsUp = false }.Join])
        {
            using var game = HeadlessGame.Open(setup: setup, prepare: prepare);
            game.Run(1);
            // "RacesBeforeFirstAd" came as the number 3, so the typed reader returns its default
            // of 2, while the raw table below holds it as "3".
            Assert.Equal((1.5f, 2, true), (
                BraskAnalytics.GetABTestAttributeFloat("GiftTimeMultiplier", 1),
                BraskAnalytics.GetABTestAttributeInt("RacesBeforeFirstAd", 2),           // typed readers know only texts
                BraskAnalytics.GetABTestAttributeBool("UseAltLevel1", true)));
            Assert.Equal((40, "3"), (BraskAnalytics.GetABTestItemAttributeFloat("Buggy", "TopSpeed", 0), BraskAnalytics.ABTestData!["RacesBeforeFirstAd"]));
        }
    }
}
