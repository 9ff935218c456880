using Engine;

namespace BobbleRally.Tests;

public sealed class PrivacyConsentTests
{
    [Theory]
    [InlineData(-1, "second third")]
    [InlineData(14, "second third")]
    [InlineData(13, "")]
    public void Nobody_is_asked_on_the_first_day_and_no_child_ever(int age, string asked)
    {
        using var folder = new TestFolder();
        var sessions = new List<string>();
        foreach (string session in (string[])["first", "second", "third"])
        {
            using var world = folder.NewWorld();
            using var visit = world.Enter();
            PrivacyConsent.AskForConsent += () => sessions.Add(session);
            world.Create("Consent", consent => consent.Add<PrivacyConsent>().CoppaAge = age);
        }
        Assert.Equal(asked, string.Join(' ', sessions));
    }
}
