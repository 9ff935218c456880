using System.Text.Json;
using System.Text.Json.Nodes;

namespace BobbleRally.Backend;

/// <summary>The values of a request. Nothing in them can be trusted: what is missing, too long or no sensible number is refused.</summary>
internal sealed class Arguments(JsonObject fields)
{
    private const int k_longestText = 200;

    public string Text(string name, int longest = k_longestText) => TextOrNull(name, longest) ?? throw Wrong(name, "text");

    public string? TextOrNull(string name, int longest = k_longestText)
    {
        if (fields[name] is not { } value) return null;
        string text = value.GetValueKind() == JsonValueKind.String ? Read(name, value) : throw Wrong(name, "text");
        return text.Length <= longest ? text : throw Wrong(name, $"text of at most {longest} characters");
    }

    public IEnumerable<string> Texts(string name) =>
        (fields[name] as JsonArray ?? throw Wrong(name, "list")).Select(
            item => item?.GetValueKind() == JsonValueKind.String ? Read(name, item) : throw Wrong(name, "list of texts"));

    public bool Flag(string name) => fields[name]?.GetValueKind() == JsonValueKind.True;

    public int Int(string name, int least, int most)
    {
        double number = Number(name, least, most);
        return number == Math.Floor(number) ? (int)number : throw Wrong(name, "whole number");
    }

    /// <summary>For requests that can't be refused: what is no whole number counts as missing.</summary>
    public int IntOr(string name, int otherwise) =>
        fields[name] is { } value && value.GetValueKind() == JsonValueKind.Number
            && value.GetValue<double>() is >= int.MinValue and <= int.MaxValue and var number ? (int)number : otherwise;

    public double Number(string name, double least, double most)
    {
        if (fields[name] is not { } value || value.GetValueKind() != JsonValueKind.Number) throw Wrong(name, "number");
        double number = value.GetValue<double>();
        return number >= least && number <= most ? number : throw Wrong(name, $"number from {least} to {most}");
    }

    public JsonObject? ObjectOrNull(string name) => fields[name] as JsonObject;

    public JsonObject Object(string name) => fields[name] as JsonObject ?? throw Wrong(name, "object");

    public Arguments Part(string name) => new(Object(name));

    // A zero can be written in JSON, and not every database keeps it.
    private static string Read(string name, JsonNode value) =>
        value.GetValue<string>() is var text && !text.Contains('\0') ? text : throw Wrong(name, "text");

    private static Refusal Wrong(string name, string wanted) => new($"\"{name}\" has to be a {wanted}.");
}
