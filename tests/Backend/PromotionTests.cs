/*
 * Checks which game the service recommends to a player, and that senseless requests get no answer.
 * Each story is a row of steps without spaces inside, played in order against one service, because
 * each answer depends on the sights counted before it. Choose asks for a recommendation, Count
 * reports that one was seen, and both give text that is put behind the step's first half and
 * compared with the whole step.
 */
using System.Text;
using System.Text.Json.Nodes;

namespace BobbleRally.Tests;

public sealed class PromotionTests
{
    // "Anna?:Boats/0": Anna asks and is told about Boats, which she has seen 0 times. With "!", the game shows it by itself. "Anna+Boats": she sees it.
    [Theory]
    [InlineData("The one that the player has seen least, and none too often",
        "Anna?:Boats/0 Anna+Boats:true Anna?:Choir/0 Anna+Choir:true Anna?:Boats/1 Anna+Boats:true Anna?:none")]
    [InlineData("Others begin at nothing", "Anna+Boats:true Ben?:Boats/0")]
    [InlineData("Unasked only every few days", "Anna!:Boats/0 Anna+Boats:true Anna!:none Anna?:Choir/0 Ben!:Boats/0 days:- Anna!:Choir/0")]
    [InlineData("After half a year, too", "Anna+Choir:true Anna+Boats:true Anna+Boats:true Anna?:none later:- Anna?:Boats/0")]
    [InlineData("Nobody has heard of it", "Anna+Chess:false")]
    public async Task Who_hears_of_which_game(string rule, string story)
    {
        await using var service = new TestService();
        foreach (string step in story.Split(' '))
        {
            string what = step.Split(':')[0];
            if (what == "days") service.Clock.Now += TimeSpan.FromDays(4);
            else if (what == "later")
            {
                // 200 days pass, and TidyUp has to run before the next question: Boats, seen twice
                // before, is then back at 0.
                service.Clock.Now += TimeSpan.FromDays(200);
                await service.Service.TidyUp();
            }
            else
            {
                // The last character tells a question from a sight. "Anna?:Boats/0" asks for Anna
                // and must get "Boats/0"; "Anna+Boats:true" is split at the plus into person and
                // game.
                bool isQuestion = what[^1] is '?' or '!';
                string answer = isQuestion ? await Choose(service, what[..^1], isUnasked: what[^1] == '!') : await Count(service, what.Split('+'));
                Assert.Equal((rule, step), (rule, $"{what}:{answer}"));
            }
        }
        Assert.Empty(service.Failures);
    }

    [Theory]
    [InlineData("promotion/v1/getPromotions", "", "nonsense")]
    [InlineData("promotion/v1/promoClicked", "?promoId=Boats", "")]
    [InlineData("promotion/v1/pictures/../promotions.json", "", "")]
    [InlineData("promotion/v1/all", "", "")]
    public async Task What_makes_no_sense_gets_no_answer(string path, string query, string body)
    {
        await using var service = new TestService();
        // Text that isn't JSON, a click without a userId, a path that climbs out of the pictures
        // and an unknown path must all end in null, without an entry in Failures.
        Assert.Null(await service.Service.Promote(path, query, body, TestService.k_address));
        Assert.Empty(service.Failures);
    }

    private static async Task<string> Choose(TestService service, string person, bool isUnasked)
    {
        string request = new JsonObject { ["userId"] = person, ["sourceTitle"] = "here",
            ["promotionType"] = isUnasked ? "StaticImage" : "VideoOrImage" }.ToJsonString();
        // "none" stands for a reply without a promotion. If Promote gave no reply at all, parsing
        // would throw, so the two can't be mixed up.
        var reply = JsonNode.Parse((await service.Service.Promote("promotion/v1/getPromotions", "", request, TestService.k_address))!)!;
        return reply["promotion"] is { } game ? $"{game["id"]}/{reply["impressions"]}" : "none";
    }

    /// <summary>
    /// The reply's bytes are the text "true" or "false"; for Chess, which isn't known, it is
    /// "false".
    /// </summary>
    private static async Task<string> Count(TestService service, string[] sight) => Encoding.UTF8.GetString(
        (await service.Service.Promote("promotion/v1/promoImpression", $"?userId={sight[0]}&promoId={sight[1]}", "", TestService.k_address))!);
}
