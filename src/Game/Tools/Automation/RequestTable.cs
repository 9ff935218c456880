/*
 * Maps the name of a command to a function that wraps the JSON of one call in a new request
 * object. The table holds functions rather than finished requests because some requests keep state
 * while they wait for later frames, such as the end frame in FrameRequest or the picture in
 * ScreenshotRequest. The server's thread creates the request, and Server.Step then carries it out
 * on the game's thread.
 */
using System.Text.Json.Nodes;
using BobbleRally.Drov.Requests;

namespace BobbleRally.Drov;

/// <summary>All requests of test drivers, by the name of their command.</summary>
internal static class RequestTable
{
    /// <summary>
    /// Keys are compared by case, so "clickElement" doesn't match "ClickElement". Adding a name
    /// twice wouldn't throw: the later entry would silently replace the earlier one. The lambdas
    /// are static, so no state can leak from one call into the next.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Func<JsonObject, JobRequest>> Commands = new Dictionary<string, Func<JsonObject, JobRequest>>
    {
        ["Axis"] = static data => new AxisRequest(data),
        ["Background"] = static data => new BackgroundRequest(data),
        ["ClearElementText"] = static data => new ClearElementTextRequest(data),
        ["ClickElement"] = static data => new ClickElementRequest(data),
        ["Clock"] = static data => new ClockRequest(data),
        ["ComplexTap"] = static data => new ComplexTapRequest(data),
        ["DebugPanel"] = static data => new DebugPanelRequest(data),
        ["ElementReflection"] = static data => new ElementReflectionRequest(data),
        ["Events"] = static data => new EventsRequest(data),
        ["FindElement"] = static data => new FindElementRequest(data),
        ["Frames"] = static data => new FramesRequest(data),
        ["GetElementAttribute"] = static data => new GetElementAttributeRequest(data),
        ["GetElementLocation"] = static data => new GetElementLocationRequest(data),
        ["GetElementSize"] = static data => new GetElementSizeRequest(data),
        ["GetElementText"] = static data => new GetElementTextRequest(data),
        ["Key"] = static data => new KeyRequest(data),
        ["Online"] = static data => new OnlineRequest(data),
        ["PageSource"] = static data => new PageSourceRequest(data),
        ["Pointer"] = static data => new PointerRequest(data),
        ["Quit"] = static data => new QuitRequest(data),
        ["Screenshot"] = static data => new ScreenshotRequest(data),
        ["SetElementText"] = static data => new SetElementTextRequest(data),
        ["TouchDownElement"] = static data => new TouchDownElementRequest(data),
        ["TouchLongClickElement"] = static data => new TouchLongClickElementRequest(data),
        ["TouchMoveElement"] = static data => new TouchMoveElementRequest(data),
        ["TouchUpElement"] = static data => new TouchUpElementRequest(data),
    };
}
