/*
 * Makes the HTML page that tells the reader how to use an invitation. The text sheets are read
 * once, on construction, so a changed file shows only in a new instance. Write picks a language
 * through Find, then puts that sheet's texts and the invitation into a fixed template.
 */
using System.Net;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace BobbleRally.Server;

/// <summary>What a browser shows that opens an invitation: how to use it in the game, in the language of the reader.</summary>
internal sealed class InvitationPage(string textsFolder)
{
    private const string k_otherwise = "en";

    private static readonly JsonDocumentOptions s_json = new() { CommentHandling = JsonCommentHandling.Skip };

    /// <summary>
    /// The file name is the language, in any case of letters. A file without "Game" is left out.
    /// </summary>
    private readonly Dictionary<string, JsonNode> m_texts = Directory.GetFiles(textsFolder, "*.json")
        .Select(static file => (Language: Path.GetFileNameWithoutExtension(file), Texts: JsonNode.Parse(File.ReadAllText(file), null, s_json)!["Game"]))
        .Where(static sheet => sheet.Texts != null)
        .ToDictionary(static sheet => sheet.Language, static sheet => sheet.Texts!, StringComparer.OrdinalIgnoreCase);

    /// <param name="languages">As browsers list them: "pt-BR,pt;q=0.9".</param>
    public string Write(string invitation, string languages)
    {
        // The order of the list decides, as the q weights are cut off. With sheets "en" and "pt",
        // "pt-BR,pt;q=0.9" gives "pt" by its first entry. Without a match it is "en", so that
        // sheet has to exist.
        string language = languages.Split(',').Select(static wanted => wanted.Split(';')[0].Trim()).Select(Find)
            .FirstOrDefault(static found => found != null) ?? k_otherwise;
        // Each sheet needs each key used below: a missing one throws and isn't sought in English.
        string Text(string key) => WebUtility.HtmlEncode(m_texts[language][key]!.GetValue<string>());
        return $$"""
            <!DOCTYPE html>
            <html lang="{{language}}">
            <meta charset="utf-8">
            <meta name="viewport" content="width=device-width">
            <title>Bobble Rally</title>
            <style>
                body { max-width: 34rem; margin: 12vh auto; padding: 0 1.2rem; font: 1.2rem/1.6 system-ui, sans-serif; color: #1c2444; background: #fff8e4 }
                code { display: block; padding: .8rem 1rem; background: #ffeec0; border-radius: .6rem; overflow-wrap: anywhere; user-select: all }
            </style>
            <h1>{{Text("WEB_INVITATION")}}</h1>
            <p>{{Text("WEB_INVITATION_HOW")}}</p>
            <code>{{WebUtility.HtmlEncode(invitation)}}</code>
            </html>
            """;
    }

    /// <summary>"de-AT" is served in German.</summary>
    private string? Find(string wanted) => m_texts.ContainsKey(wanted) ? wanted : m_texts.ContainsKey(wanted.Split('-')[0]) ? wanted.Split('-')[0] : null;
}
