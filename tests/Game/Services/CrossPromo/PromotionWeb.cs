/*
 * Answers the game's web requests from memory, so that promotions of another game can be tested
 * without a network. A test calls Join on its world, and from then on SendAsync notes each request
 * in Asked and chooses the answer by the end of the path. The constructor's fate changes only how
 * the picture request ends, while Pause holds that request back until the test completes it.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally.Tests;

/// <summary>A service that promotes one other game. Its picture may fail to load in different ways.</summary>
internal sealed class PromotionWeb(string fate = "arrives") : HttpMessageHandler
{
    /// <summary>
    /// Uri drops dot segments that climb above the root, so this is requested as
    /// /deviceid.dat/game.png and noted in Asked as game.png.
    /// </summary>
    public const string k_picture = "http://here/../../deviceid.dat/game.png";

    /// <summary>The last parts of the requested paths, with the game's id if there is one.</summary>
    public ConcurrentQueue<string> Asked { get; } = [];

    /// <summary>Until then, no picture is answered.</summary>
    public Task Pause { get; set; } = Task.CompletedTask;

    public JsonObject Promotion { get; } = new()
    {
        ["id"] = "7", ["name"] = "Other game", ["assetUrl"] = k_picture, ["appId"] = "app", ["promotionBehaviour"] = "StaticImage",
        ["displayButton"] = true, ["buttonText"] = "BUTTON_OK", ["appleStoreUrl"] = "file:///etc/passwd",
    };

    public void Join(World world)
    {
        world.Own<ServiceAccess>().WebAddress = "http://here/";
        var access = world.Own<WebClient.Access>();
        access.Handler = this;
        // A stalled picture ends only by cancellation, so half a second keeps that test short.
        access.Patience = fate == "stalls" ? TimeSpan.FromSeconds(0.5) : Patience.Limit;
    }

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        string path = request.RequestUri!.AbsolutePath;
        Asked.Enqueue(path[(path.LastIndexOf('/') + 1)..] + (request.RequestUri.Query.Contains("promoId=7", StringComparison.Ordinal) ? " 7" : ""));
        // A JsonNode can have only one parent. Without the clone, a second request would throw,
        // and a test could no longer change Promotion freely between requests.
        if (path.EndsWith("getPromotions", StringComparison.Ordinal))
            return Answer(new StringContent(
                new JsonObject { ["promotion"] = Promotion.DeepClone(), ["useAppsFlyerAttributionTracking"] = true }.ToJsonString()));
        if (!path.EndsWith(".png", StringComparison.Ordinal)) return Answer(new StringContent("true"));
        if (fate == "stalls") await Task.Delay(Timeout.Infinite, cancellationToken);
        // This wait ignores the cancellation token, so a test that sets Pause must complete it
        // itself.
        await Pause;
        byte[] picture = await File.ReadAllBytesAsync(Path.Combine(AppContext.BaseDirectory, "content/icons/gem.png"), cancellationToken);
        // A picture that is cut off or is really a page still comes with status 200, so the fault
        // shows only in the content. The redirect carries the whole picture in its body, so only
        // its status and Location tell it from a success.
        return fate switch
        {
            "is refused" => throw new HttpRequestException("Connection refused"),
            "is missing" => new(HttpStatusCode.NotFound),
            "is cut off" => Answer(new ByteArrayContent(picture[..(picture.Length / 2)])),
            "is a page" => Answer(new StringContent("<html>")),
            "leads to a file" => new(HttpStatusCode.Redirect) { Headers = { Location = new("file:///etc/passwd") }, Content = new ByteArrayContent(picture) },
            _ => Answer(new ByteArrayContent(picture)),
        };
    }

    private static HttpResponseMessage Answer(HttpContent content) => new(HttpStatusCode.OK) { Content = content };
}
