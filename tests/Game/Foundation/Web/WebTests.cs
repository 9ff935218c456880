/*
 * Checks WebClient and RestService against a handler inside the process, so that no request
 * reaches a network. Open puts the Web handler into the world before the game starts; Run lets a
 * component carry out a request as a coroutine and returns what its callback was given. Both ways
 * end in Wait, which keeps running frames, because the requests only get on while the game does.
 * Web records what was asked and picks its answer by the path.
 */
using System.Collections;
using System.Net;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;
using Engine;

namespace BobbleRally.Tests;

public sealed class WebTests
{
    private static readonly JsonTypeInfo<List<int>> s_numbers = (JsonTypeInfo<List<int>>)JsonSerializerOptions.Web.GetTypeInfo(typeof(List<int>));
    private static readonly JsonTypeInfo<bool> s_answer = (JsonTypeInfo<bool>)JsonSerializerOptions.Web.GetTypeInfo(typeof(bool));

    [Theory]
    [InlineData("http://here/list", "[1,2]", null, 2)]
    [InlineData("http://here/long", "", "longer", 0)]
    [InlineData("http://here/missing", "", "404", 0)]
    [InlineData("file:///etc/passwd", "", "no web address", 0)]
    public void A_file_comes_whole_or_the_reason_why_not(string address, string body, string? error, int numbers)
    {
        using var game = Open(out _);
        using var transfer = WebClient.Get(address, mostBytes: 1000);
        Wait(game, transfer);
        // On failure there are no bytes at all: of the 5000 that "/long" sends, not even the 1000
        // allowed ones are kept.
        Assert.Equal(body, System.Text.Encoding.UTF8.GetString(transfer.Bytes));
        // The handler would answer 404 to the file address as well, so the other message shows
        // that the address itself was refused.
        Assert.True(error == null ? transfer.Error == null : transfer.Error!.Contains(error, StringComparison.Ordinal));
        // The same address through RestService: a failure hands null to the callback, which counts
        // as 0. The 5000 blanks of "/long" aren't JSON either.
        Assert.Equal(numbers, Run<List<int>>(game, done => RestService.GetRequest(address, null, s_numbers, done))?.Count ?? 0);
    }

    [Fact]
    public void What_is_asked_of_a_service_arrives_as_it_is_and_every_answer_is_heard()
    {
        using var game = Open(out var web);
        var headers = new Dictionary<string, string> { ["Authorization"] = " Basic x" };
        var parameters = new Dictionary<string, object?> { ["userId"] = "a&b=c", ["promoId"] = 77 };
        Assert.True(Run<bool>(game, done => RestService.GetRequest("http://here/yes", parameters, s_answer, done, headers)));
        // The & and = within the value are escaped; otherwise the service would see a second
        // parameter called b.
        Assert.Equal("?userId=a%26b%3Dc&promoId=77", web.Asked[^1].Query);
        // The request added this entry to the caller's own dictionary, which the Post below passes
        // on again.
        Assert.Equal("application/json", headers["Content-Type"]);
        Assert.False(Run<bool>(game, done => RestService.GetRequest("http://here/nonsense", null, s_answer, done)));
        var reply = Run<RestService.ServerResponse<List<int>>>(game,
            done => RestService.Post("http://here/list", new JsonObject { ["name"] = "x" }, s_numbers, done, headers));
        Assert.Equal((true, 2, "{\"name\":\"x\"}"), (reply.Success, reply.ResultObject!.Count, web.Body));
    }

    private static HeadlessGame Open(out Web web)
    {
        // A lambda can't capture an out parameter, hence the local variable.
        var handler = web = new Web();
        return HeadlessGame.Open("Empty", prepare: world =>
        {
            world.Scenes.Add("Empty", _ => { });
            world.Own<WebClient.Access>().Handler = handler;
        });
    }

    private static T? Run<T>(HeadlessGame game, Func<Action<T?>, IEnumerator> ask)
    {
        T? answer = default;
        // The callback fills the answer while Wait runs the frames. If it is never called, the
        // default value is returned.
        Wait(game, game.World.Create("Asker").Add<Asker>().Run(ask(reply => answer = reply)));
        return answer;
    }

    private static void Wait(HeadlessGame game, Wait wait) => Patience.Await(() => wait.IsOver, game.World.Frame);

    private sealed class Asker : Component;

    private sealed class Web : HttpMessageHandler
    {
        public List<Uri> Asked { get; } = [];
        public string Body { get; private set; } = "";

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            Asked.Add(request.RequestUri!);
            // Only a request with content replaces the body, so a later GET leaves the last posted
            // one in place.
            if (request.Content != null) Body = await request.Content.ReadAsStringAsync(cancellationToken);
            string? text = request.RequestUri!.AbsolutePath switch { "/list" => "[1,2]", "/yes" => "true", "/nonsense" => "<html>",
                "/long" => new string(' ', 5000), _ => null };
            // An unlisted path has no text and becomes a 404.
            return text == null ? new(HttpStatusCode.NotFound) : new(HttpStatusCode.OK) { Content = new StringContent(text) };
        }
    }
}
