/*
 * Reads, sets and clears the text of the targeted element's object. Getting and setting go through
 * Shown, which hides whether a label or a text field holds the text, while clearing uses Label
 * alone.
 */
using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally.Drov.Requests;

/// <summary>Base for requests about an element's text, which is that of a label or of a text field.</summary>
internal abstract class TextRequest(JsonObject data) : JobRequest(data)
{
    /// <summary>
    /// The label goes first: if an object has both, its text field is neither read nor changed.
    /// </summary>
    protected string Shown
    {
        get => Label?.Text ?? Field.Text;
        set
        {
            if (Label is { } label) label.Text = value;
            else Field.Text = value;
        }
    }

    protected Label? Label => Element.ObjectOf(Target).Get<Label>();

    private TextField Field => Element.ObjectOf(Target).Require<TextField>();
}

internal sealed class GetElementTextRequest(JsonObject data) : TextRequest(data)
{
    public override JobResponse Process() => new StringResponse(Shown);
}

internal sealed class SetElementTextRequest(JsonObject data) : TextRequest(data)
{
    public override JobResponse Process()
    {
        string text = Text("text") ?? "";
        // If "ab" is shown, the text "c" gives "abc", or just "c" with "replace".
        Shown = Flag("replace") ? text : Shown + text;
        return new StringResponse();
    }
}

internal sealed class ClearElementTextRequest(JsonObject data) : TextRequest(data)
{
    public override JobResponse Process()
    {
        (Label ?? throw new InvalidOperationException($"{Element.ObjectOf(Target).Name} has no text.")).Text = "";
        return new StringResponse();
    }
}
