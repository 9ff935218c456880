/*
 * Checks what ShowSystemDialog answers, by pressing the buttons of the UIConfirmationPopup that it
 * opens or by leaving the screen beneath. A question counts only once the one before it has been
 * answered or left.
 */
namespace BobbleRally.Tests;

public sealed class SystemDialogTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_dialog_answers_once_and_drops_what_is_asked_meanwhile(bool isConfirmed)
    {
        using var house = new ScreenHouse();
        using var visit = house.World.Enter();
        var answers = new List<string>();
        BraskCore.ShowSystemDialog("Leave?", "The race isn't over.", "Leave", "Stay", answer => answers.Add($"first {answer}"));
        BraskCore.ShowSystemDialog("Sure?", "Really?", "Yes", "No", answer => answers.Add($"second {answer}"));
        house.Run(0.5f);
        var popup = house.World.Find<UIConfirmationPopup>()!;
        if (isConfirmed) popup.OnConfirmButtonClicked();
        else popup.OnBackButton();
        house.Run(0.5f);
        // The whole list is compared, so any answer from the dropped second dialog, even a False,
        // would fail here.
        Assert.Equal([$"first {isConfirmed}"], answers);

        BraskCore.ShowSystemDialog("Done", "", "OK", null, answer => answers.Add($"third {answer}"));
        house.Run(0.5f);
        house.World.Find<UIConfirmationPopup>()!.OnBackButton();
        // The dialog has null in place of a second button, so there is nothing to decline and
        // going back confirms.
        Assert.Equal("third True", answers[^1]);
    }

    [Fact]
    public void Who_leaves_without_an_answer_has_declined_and_may_be_asked_again()
    {
        using var house = new ScreenHouse();
        using var visit = house.World.Enter();
        var answers = new List<bool>();
        // The second round proves that leaving clears the first dialog. If it stayed open, the
        // next question would be dropped and one answer would be missing.
        foreach (string screen in (string[])["MapScreen", "ShopScreen"])
        {
            BraskCore.ShowSystemDialog("Leave?", "", "Leave", "Stay", answers.Add);
            house.Run(0.5f);
            house.Manager.SwitchTo(screen);
            house.Run(0.5f);
        }
        Assert.Equal([false, false], answers);
    }
}
