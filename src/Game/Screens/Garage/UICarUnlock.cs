using Engine;

namespace BobbleRally;

/// <summary>
/// A new vehicle is the player's. Everything else makes way: it drops onto the turntable, in the light and in a rain of paper, and its name
/// comes as a great headline.
/// </summary>
public sealed class UICarUnlock : PopupBase<UICarUnlock.CarUnlockPopupData>
{
    public const string k_name = "CarUnlock";

    private readonly Curtain m_curtain = new();
    private Truck? m_truck;
    private GarageRoom? m_room, m_ownRoom;

    public Button ContinueButton { get; set; } = null!;
    public Label VehicleName { get; set; } = null!;

    /// <summary>What the vehicle is good at, or why the player gets it.</summary>
    public Label AboutLabel { get; set; } = null!;

    /// <param name="truckType">The vehicle's name.</param>
    public sealed class CarUnlockPopupData(string title, string body, string truckType, Action? closeAction) : PopupData(title, body)
    {
        public string TruckType { get; } = truckType;
        public Action? OnClose { get; } = closeAction;

        /// <summary>None: the player stays where they are.</summary>
        public string NextScreen { get; private set; } = "";

        public void SetNextScreen(string screen) => NextScreen = screen;
    }

    /// <summary>Vehicles that have been won together arrive one after the other, and the first in a new world after that world has opened.</summary>
    public static void Welcome(IEnumerable<Truck> trucks, Action? then)
    {
        var waiting = new Queue<Truck>(trucks);
        Next();

        void Next()
        {
            if (!waiting.TryDequeue(out var truck)) then?.Invoke();
            else if (Game.SetLibrary.GetSetForTruck(truck) is not { IsArriving: true } set) Present(truck);
            else
            {
                Game.Player.NextLevelInfo = set.Stages[0];
                Game.ScreenManager.OpenPopup(UIWorldOpening.k_name, new UIWorldOpening.WorldOpeningData(set, () => Present(truck)));
            }
        }

        void Present(Truck truck) => Game.ScreenManager.OpenPopup(k_name, new CarUnlockPopupData("", "", truck.Name, closeAction: Next));
    }

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        ContinueButton.IsInteractable = true;
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        Game.FrontEndAudio.ScreenTransition.Play();
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        ContinueButton.IsInteractable = false;
        m_curtain.ShowAllElse();
        if (m_room.IsAlive() && FindNextIn(m_room) == null) m_room.EndPresentation();
        m_room = null;
    }

    public void OnContinueButtonClicked()
    {
        if (!ContinueButton.IsInteractable) return;
        ContinueButton.IsInteractable = false;
        Choose();
        Answer(GoOn);
    }

    public override bool OnBackButton() => Handle(OnContinueButtonClicked);

    protected override void OnPopupDataRecieved(CarUnlockPopupData popupData)
    {
        m_truck = Game.SetLibrary.GetTruck(popupData.TruckType);
        if (m_truck == null) return;
        VehicleName.Text = m_truck.LocalisedName.ToUpper(Localisation.Here.Culture);
        if (popupData.Body == "") AboutLabel.Text = m_truck.LocalisedPraise;
        m_curtain.HideAllElse();
        m_room = World.Find<GarageRoom>() ?? (m_ownRoom = GarageRoom.Open(World));
        m_room.Present(m_truck);
    }

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        if (!m_ownRoom.IsAlive()) return;
        if (FindNextIn(m_ownRoom) is { } next) next.m_ownRoom = m_ownRoom;
        else m_ownRoom.Close();
    }

    /// <summary>Another vehicle may already be arriving in the same room while this popup closes.</summary>
    private UICarUnlock? FindNextIn(GarageRoom room) =>
        World.FindAll<UICarUnlock>().OfType<UICarUnlock>().FirstOrDefault(next => next != this && next.m_room == room);

    /// <summary>The new vehicle stands on the turntable at the player's next visit to the garage.</summary>
    private void Choose()
    {
        m_truck?.IsArriving = false;
        if (m_truck == null || Game.SetLibrary.GetSetForTruck(m_truck) is not { } set) return;
        set.LastSelectedTruckIndex = set.LastLoadedTruckIndex = m_truck.Index;
    }

    private void GoOn()
    {
        Data?.OnClose?.Invoke();
        if (Data is { NextScreen: not "" }) Game.ScreenManager.SwitchTo(Data.NextScreen);
    }
}
