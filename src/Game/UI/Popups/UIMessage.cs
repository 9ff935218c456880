using Engine;

namespace BobbleRally;

/// <summary>Shows the text with which its screen is opened, without translating it.</summary>
public sealed class UIMessage : UIElement
{
    public Label? Message { get; set; }

    public override void OnRefreshContent(object parameter)
    {
        if (parameter is not string text) World.Log(LogKind.Error, "UIMessage:OnRefreshContent expected to receive a string!");
        else if (Message != null) Message.Text = text;
    }
}
