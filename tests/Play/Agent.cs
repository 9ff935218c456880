/*
 * Turns method calls into JSON commands, posts them to a game that listens on a local port, and
 * turns the answers back into .NET values. Requests pass through the Ask that takes a JsonObject,
 * which blocks until the reply is there and throws an exception for a refusal. Callers first get
 * an element's id from Find or Await, and then hand this id to the methods that read, locate or
 * click the element. Pointer positions use the same coordinates as the areas that the game
 * reports.
 */
using System.Drawing;
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Xml.Linq;

namespace BobbleRally.Play;

/// <summary>Controls a running game over the network. It uses only the agent's protocol, as any other program could.</summary>
internal sealed class Agent(int port) : IDisposable
{
    /// <summary>
    /// A request without an answer ends in a TaskCanceledException after this limit.
    /// GameProcess.WithAgent catches it and tries again while the game starts.
    /// </summary>
    private readonly HttpClient m_http = new() { BaseAddress = new Uri($"http://127.0.0.1:{port}/"), Timeout = Patience.Limit };

    /// <summary>Sends a command and returns the value of the answer. Throws an exception if the game refuses the command.</summary>
    public JsonNode Ask(string command, object? members = null)
    {
        // The property names of an anonymous object become the JSON keys unchanged, so callers
        // must spell them as the protocol does. Without members, the request holds only the
        // command.
        var request = JsonSerializer.SerializeToNode(members ?? new { })!.AsObject();
        request["command"] = command;
        return Ask(request);
    }

    /// <summary>As above.</summary>
    public JsonNode Ask(JsonObject request)
    {
        using var call = new HttpRequestMessage(HttpMethod.Post, "") { Content = new StringContent(request.ToJsonString()) };
        using var answer = m_http.Send(call);
        var reply = JsonNode.Parse(answer.Content.ReadAsStream())!;
        // The status is compared as text. The value can be null for commands that return nothing,
        // which is harmless as long as the caller ignores it.
        return (string?)reply["status"] == "0" ? reply["value"]! : throw new InvalidOperationException($"{request["command"]}: {reply["value"]}");
    }

    /// <param name="selector">The object's name, or "Name:Component".</param>
    public string Find(string selector) => Find("name", selector);

    public string Find(string strategy, string selector) => (string)Ask("FindElement", new { strategy, selector })["ELEMENT"]!;

    /// <summary>Waits until the object exists.</summary>
    public string Await(string selector)
    {
        string? element = null;
        // The condition keeps the id from the attempt that succeeded, so no second search is
        // needed. One frame passes between attempts.
        Patience.Await(() => (element = TryToFind(selector)) != null, () => Wait(frames: 1), selector);
        return element!;
    }

    /// <summary>
    /// The property may be a path, such as "Coins.Value". Its value comes as text, so a bool reads
    /// "True" or "False", unlike the lower-case "true" of attributes.
    /// </summary>
    public string Read(string elementId, string property) =>
        (string)Ask("ElementReflection", new { elementId, name = property, type = "property" })!;

    public void Call(string elementId, string method) =>
        Ask("ElementReflection", new { elementId, name = method, type = "method0" });

    public bool IsSelected(string elementId) => Attribute(elementId, "selected") == "true";

    public string TypeOf(string elementId) => Attribute(elementId, "name");

    public string TextOf(string elementId) => (string)Ask("GetElementText", new { elementId })!;

    public Rectangle AreaOf(string elementId)
    {
        var place = Ask("GetElementLocation", new { elementId });
        var size = Ask("GetElementSize", new { elementId });
        return new(Number(place["x"]), Number(place["y"]), Number(size["width"]), Number(size["height"]));
    }

    public (int X, int Y) CentreOf(string elementId)
    {
        var area = AreaOf(elementId);
        // Whole-number division drops the half pixel: an area from 10 with a width of 5 has its
        // centre at 12.
        return (area.X + area.Width / 2, area.Y + area.Height / 2);
    }

    public void Point((int X, int Y) place, string phase) => Ask("Pointer", new { x = place.X, y = place.Y, phase });

    public void Click(string elementId) => Point(CentreOf(elementId), "press");

    public void Press(string key) => Ask("Key", new { key });

    public void Wait(int frames) => Ask("Frames", new { count = frames });

    /// <summary>The paths of everything below an object that can be pressed.</summary>
    public List<string> Clickables(string below) =>
    [
        .. XDocument.Parse((string)Ask("PageSource")!).Descendants()
            .Where(element => (string?)element.Attribute("clickable") == "true")
            .Select(element => (string)element.Attribute("xpath")!)
            .Where(path => path.StartsWith(below + "/", StringComparison.Ordinal)),
    ];

    public void Dispose() => m_http.Dispose();

    /// <summary>
    /// A refusal counts as "not there yet". Connection errors still get through to the caller.
    /// </summary>
    private string? TryToFind(string selector)
    {
        try { return Find(selector); }
        catch (InvalidOperationException) { return null; }
    }

    private string Attribute(string elementId, string attribute) => (string)Ask("GetElementAttribute", new { elementId, attribute })!;

    /// <summary>
    /// The game sends coordinates as JSON strings. A JSON number would fail at the cast.
    /// </summary>
    private static int Number(JsonNode? text) => int.Parse((string)text!, CultureInfo.InvariantCulture);
}
