/*
 * Sends JSON requests to the automation jobs and compares the answers, mostly as exact text. Begin
 * creates a job and processes it once, Ask adds the reading of its response, and Find turns a
 * FindElement request into an id. A job that takes time, such as a long click, must be processed
 * again after the game has run. NewScreen builds the objects that are looked for, so a game has to
 * be open before it is called.
 */
using System.Text.Json.Nodes;
using BobbleRally.Drov;
using Engine;

namespace BobbleRally.Tests;

public sealed class AutomationTests
{
    private static Job Begin(string request)
    {
        var job = new Job(JobRequest.Create(JsonNode.Parse(request)!.AsObject())!);
        job.Process();
        return job;
    }

    /// <summary>
    /// Fits only commands that are complete after a single Process, as the response is read right
    /// away.
    /// </summary>
    private static string Ask(string request) => Begin(request).Response!.ToString();

    /// <summary>
    /// A success has an object with the id as its value, and a failure has plain text. In that case
    /// the whole answer is returned, so a test can compare the message too.
    /// </summary>
    private static string Find(string strategy, string selector)
    {
        string answer = Ask($$"""{"command": "FindElement", "strategy": "{{strategy}}", "selector": "{{selector}}"}""");
        return JsonNode.Parse(answer)!["value"] is JsonObject found ? (string)found["ELEMENT"]! : answer;
    }

    /// <summary>
    /// Sound is switched off to stand for a hidden element, and the button lies one level deeper,
    /// in Row. Its place of 12, 34 and size of 200 by 60 come back in the tests of the location and
    /// the page.
    /// </summary>
    private static Button NewScreen()
    {
        var canvas = Interface.New<Canvas>("Screen");
        Interface.New<Toggle>("Sound").In(canvas).Owner.SetActive(false);
        return Interface.New<Button>("Play Button (2)").In(Interface.New<Box>("Row").In(canvas).Fill()).At(Corner.TopLeft, 12, 34, 200, 60);
    }

    /// <summary>
    /// Without a colon the component is Transform. With nothing after the colon the object's name
    /// is used for both, so "Panel:" gives Panel and Panel. An index in brackets is cut off, and an
    /// empty selector names no object.
    /// </summary>
    [Theory]
    [InlineData("Panel:Button", "Panel", "Button")]
    [InlineData("Panel", "Panel", "Transform")]
    [InlineData("Panel:", "Panel", "Panel")]
    [InlineData("Panel:Button[2]", "Panel", "Button")]
    [InlineData("", null, "Transform")]
    public void A_selector_names_an_object_and_perhaps_a_component(string selector, string? thing, string component) =>
        Assert.Equal((thing, component), (ElementId.ObjectPart(selector), ElementId.ComponentPart(selector)));

    /// <summary>
    /// Names must match as a whole, so "Play" doesn't find "Play Button (2)". The message is pasted
    /// into JSON text, which is why the quotes in the last case carry their own backslash.
    /// </summary>
    [Theory]
    [InlineData("name", "Play", "Could not find <Transform> on <Play>")]
    [InlineData("name", "Sound:Slider", "Could not find <Slider> on <Sound>")]
    [InlineData("xpath", "/Screen/Sound", "Could not find <Transform> on </Screen/Sound>")]     // hidden
    [InlineData("class name", "Toggle:Toggle", "Find strategy type class name cannot have component part: Toggle:Toggle")]
    [InlineData("colour", "Red", "Find strategy type unsupported: colour")]
    [InlineData("id", "abc-1", "There is no element \\\"abc-1\\\".")]
    public void What_cant_be_found_is_said(string strategy, string selector, string message)
    {
        using var game = HeadlessGame.Open();
        NewScreen();
        Assert.Equal($$"""{"status":"13","value":"{{message}}"}""", Find(strategy, selector));
    }

    [Fact]
    public void An_element_is_found_by_every_strategy_and_keeps_its_id()
    {
        using var game = HeadlessGame.Open(GameScenes.Environment);
        var button = NewScreen();
        string id = Find("name", "Play Button (2)");
        Assert.Equal([id, id, id], [Find("xpath", "/Screen/Row/Play Button (2)"), Find("class name", "Engine.Button"), Find("id", id)]);
        // The id stands here without quotes and is read as a number, while other tests send it as
        // text. Both forms must be understood.
        Assert.Equal("""{"status":"0","value":{"x":"12","y":"34","z":"0"}}""", Ask($$"""{"command": "GetElementLocation", "elementId": {{id}}}"""));
        Assert.NotEqual("", Find("name", "Sound:Toggle"));      // hidden ones too

        // With a Sticky the id is no longer a number but is made of "Drov-", the given guid and
        // the component, and it must lead back to the same button.
        button.Owner.Add<Sticky>().UniqueGuid = "play";
        Assert.Equal("Drov-play:Button", Find("name", "Play Button (2):Button"));
        Assert.Same(button, JobRequest.GetElementById("Drov-play:Button"));
    }

    [Fact]
    public void A_long_click_presses_and_lets_go_in_a_pause_too()
    {
        using var game = HeadlessGame.Open();
        var button = NewScreen();
        // Game time stands still at a scale of 0, so the half second of the click has to be
        // counted in real time or the job would never end.
        game.World.Time.Scale = 0;
        var job = Begin($$"""{"command": "TouchLongClickElement", "elementId": "{{button.Id}}", "duration": 0.5}""");
        Assert.Equal((Job.EState.RUNNING, SelectableState.Pressed), (job.State, button.State));
        // 0.4 seconds are short of the 0.5 asked for, and the next 0.2 bring the sum to 0.6. The
        // button is let go by the Process call after that.
        game.Run(seconds: 0.4);
        job.Process();
        Assert.False(job.IsComplete);
        game.Run(seconds: 0.2);
        job.Process();
        Assert.Equal((Job.EState.COMPLETE, SelectableState.Normal), (job.State, button.State));
    }

    [Fact]
    public void Text_is_replaced_or_added()
    {
        using var game = HeadlessGame.Open();
        var field = Interface.New<TextField>("Name").In(NewScreen());
        // The truth value is written out by hand, because C# would format it as True or False,
        // which JSON doesn't accept.
        string Set(string text, bool replace) =>
            Ask($$"""{"command": "SetElementText", "elementId": "{{field.Id}}", "text": "{{text}}", "replace": {{(replace ? "true" : "false")}}}""");
        Set("ab", replace: true);
        Set("cd", replace: false);
        Assert.Equal("abcd", field.Text);
        Assert.Contains("has no", Ask($$"""{"command": "ClearElementText", "elementId": "{{field.Id}}"}"""));
    }

    [Fact]
    public void The_page_lists_what_can_be_pressed_below_what_it_lies_on()
    {
        using var game = HeadlessGame.Open();
        NewScreen();
        // The page is XML inside a JSON text, so it is unpacked twice.
        string page = (string)JsonNode.Parse(Ask("""{"command": "PageSource"}"""))!["value"]!;
        var screen = System.Xml.Linq.XDocument.Parse(page).Root!.Elements().Single(element => element.Name == "Screen");
        // The hidden Sound and the Row, which can't be pressed, are left out. The button therefore
        // lies directly below Screen, although its path still goes through Row.
        var button = Assert.Single(screen.Elements());
        // An XML name can't hold spaces or parentheses, so each becomes a dot, and the real name
        // is kept in an attribute. The second pair of the bounds is the size, not the far corner,
        // which would be 212, 94.
        Assert.Equal(("Play.Button..2.", "Play Button (2)", "/Screen/Row/Play Button (2)", "[12,34][200,60]", "true", "false"),
            (button.Name.LocalName, (string?)button.Attribute("name"), (string?)button.Attribute("xpath"), (string?)button.Attribute("bounds"),
                (string?)button.Attribute("clickable"), (string?)button.Attribute("checkable")));
    }
}
