/*
 * Lays out a popup on which a developer logs in to the test network as one of two members, or as
 * nobody, and sets how the network answers. Build makes the controls and fills m_moods;
 * OnPopupDataRecieved then ties those toggles to the network that the Question carries. The member
 * buttons, the close button and the back button all end in Enter, which passes the choice to the
 * Question's callback.
 */
using Engine;

namespace BobbleRally;

/// <summary>The log-in page of the test network. A developer chooses a member there, and how well the network works.</summary>
public sealed class UITestNetworkPage : PopupBase<UITestNetworkPage.Question>
{
    public const string k_name = "TestNetworkPage";

    private const int k_choices = 2;
    private const float k_width = 640;

    private readonly List<Toggle> m_moods = [];

    /// <param name="entered">Gets null when the page is closed.</param>
    public sealed class Question(TestNetwork network, Action<TestNetwork.Member?> entered) : PopupData
    {
        public TestNetwork Network => network;
        public Action<TestNetwork.Member?> Entered => entered;
    }

    public static void Build(SceneObject owner)
    {
        var popup = owner.AddPopup<UITestNetworkPage>(k_width, 430, out var frame);
        frame.Title.Text = "~Playground";
        Kit.Text("~A network for developers. Who are you?", Styles.SmallSize).In(frame.Window).At(Corner.Top, 0, 52, 560, 34);
        var members = TestNetwork.Members.Take(k_choices).Select(popup.Choice).ToArray();
        Kit.Line(28, members).In(frame.Window).At(Corner.Top, 0, 100, k_width, 100);
        popup.FirstSelectedUIObject = members[0];
        var group = owner.Add<ToggleGroup>();
        Kit.Text("~It answers:", Styles.SmallSize, Styles.LightQuiet).In(frame.Window).At(Corner.Top, 0, 212, 560, 32);
        // The toggles go in by the enum's values, 0 for Quick to 3 for Confused, because
        // OnPopupDataRecieved takes a toggle's index as its Mood.
        foreach (var mood in Enum.GetValues<TestNetwork.Mood>()) popup.m_moods.Add(Kit.Tab($"{mood}", $"~{mood}", group).Size(140, 50));
        Kit.Line(8, [.. popup.m_moods]).In(frame.Window).At(Corner.Top, 0, 248, k_width, 50);
        var close = Kit.Button("Close", Styles.Blue, "~Close the page", 26).In(frame.Window).At(Corner.Bottom, 0, 30, 300, 72);
        close.Clicked += () => popup.Enter(null);
    }

    public override bool OnBackButton() => Handle(() => Enter(null));

    protected override void OnPopupDataRecieved(Question popupData)
    {
        for (int i = 0; i < m_moods.Count; i++)
        {
            var mood = (TestNetwork.Mood)i;
            m_moods[i].IsOn = popupData.Network.Answers == mood;
            m_moods[i].Changed += isOn =>
            {
                // A toggle that goes off writes nothing, so the mood comes only from the one that
                // was switched on.
                if (isOn) popupData.Network.Answers = mood;
            };
        }
    }

    private Button Choice(TestNetwork.Member member)
    {
        var choice = Kit.Button(member.Name, Styles.Green, $"~{member.Name}", 30, member.Picture, 60).Size(240, 96);
        choice.Clicked += () => Enter(member);
        return choice;
    }

    /// <summary>
    /// Null stands for a closed page, which TestNetwork.LogIn stores as an empty member id.
    /// </summary>
    private void Enter(TestNetwork.Member? member) => Answer(() => Data?.Entered(member));
}
