/*
 * Checks when the player is asked for consent to data being sent, and what the answer changes. The
 * first test drives the PrivacyConsent component alone through three sessions; the second starts
 * the whole game four times and goes from the home screen to the options. In both, the starts
 * share one folder, so what is remembered can only come from there.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class PrivacyConsentTests
{
    /// <summary>
    /// The border lies between 13 and 14: 13 is treated as a child, 14 is not, and -1 is treated
    /// like 14.
    /// </summary>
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
            // The handler is added before the component exists, so no early call is missed. It
            // ends with its world; otherwise the second session would also add "first" to the
            // list.
            PrivacyConsent.AskForConsent += () => sessions.Add(session);
            world.Create("Consent", consent => consent.Add<PrivacyConsent>().CoppaAge = age);
        }
        Assert.Equal(asked, string.Join(' ', sessions));
    }

    /// <summary>
    /// For each of four starts: whether the home screen asks (?), whether data may be sent after that (+), and whether the options have a switch (o).
    /// </summary>
    [Theory]
    [InlineData("https://stats.example.org", false, "Confirm", "o ?+o +o +o")]
    [InlineData("https://stats.example.org", false, "Cancel", "o ?o o o")]
    [InlineData("https://stats.example.org", true, "Confirm", "")]
    [InlineData("", false, "Confirm", "")]
    public void A_grown_up_is_asked_once_and_only_where_somebody_would_hear_of_him(string address, bool isChild, string answer, string expected)
    {
        using var folder = new TestFolder();
        var starts = new List<string>();
        for (int start = 0; start < 4; start++)
        {
            using var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Path }, prepare: world =>
            {
                new FakeService().Join(world);
                world.Preferences.SetInt("IsChild", isChild ? 1 : 0);
                world.Resources.Add("analytics", new AnalyticsSettings { CrashAddress = address });
            });
            // Tutorials marked as shown can't lie on top of the question, which is looked for as
            // the topmost popup.
            for (int i = 0; i < 3; i++) UITutorialPopup.SetShown(i, 1);
            Game.Player.IsFirstTimeUser = false;
            game.LetPlayerIn();
            game.Run(3);
            string story = Game.ScreenManager.TopPopup?.Owner.Name == ConsentQuestion.k_name ? "?" : "";
            // Single also checks that the question has exactly one button of this name.
            if (story != "") game.Click(Game.ScreenManager.TopPopup!.Owner.FindAllBelow<Button>().Single(button => button.Owner.Name == answer).Owner);
            game.Run(1);
            Assert.False(Game.ScreenManager.IsPopupShowing);
            if (BraskAds.Get.GetGDPRConsent() == BraskAds.GDPRConsent.Given) story += "+";
            Game.ScreenManager.SwitchTo(Game.k_settingsScreenName);
            game.Run(1);
            var options = game.Find<UIOptionsScreen>();
            if (options.m_consentRow.Owner.IsActive) story += "o";
            // The switch must show the answer that was given: on only after Confirm.
            Assert.Equal(story.Contains('+'), options.m_consent.IsOn);
            starts.Add(story);
        }
        // Four empty stories are joined to three spaces, which Trim removes.
        Assert.Equal(expected, string.Join(' ', starts).Trim());
    }
}
