// All vehicles of the game as toys in a cabinet: those that the player owns, those that can be bought, and the shapes of later ones.
//   UICollectionVehicleButton   one vehicle
//   Cabinet                     the cabinet itself, in 3D
//   UIVehicleCloseupPopup       a single vehicle from close by
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed class UICollectionScreen : ScreenBase
{
    private const float k_dragged = 0.024f;                             // the cabinet's way for each unit of a drag
    private const float k_deadZone = 0.25f, k_speed = 14;               // of the right stick
    private const float k_heading = 85, k_fading = 20;                  // signs fade out before they reach the title, or the lower edge

    internal readonly List<UICollectionVehicleButton> m_vehicleButtons = [];
    internal readonly List<WorldSign> m_collectionSets = [];
    internal Component m_signs = null!;
    internal Counter m_ownedCounter = null!;
    internal Button m_backButton = null!;

    private Cabinet? m_cabinet;
    private bool m_showsFocus = true, m_isPushed;

    public override void OnWillBecomeActive()
    {
        base.OnWillBecomeActive();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, false);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.Collection);
    }

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        Fill();
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        if (!IsBack) EventRouter.Global.RouteEvent(GameEventCode.Gallery_Entered);
        m_cabinet!.Greet();
    }

    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        SubscribeToEvent((_, screen) => Game.ScreenManager.SwitchTo((string)screen!), UIEventCode.TopBar_SwitchTabClicked);
        // If several worlds have opened at once, the home screen has shown only the first.
        if (!Game.ScreenManager.IsPopupShowing) Game.WelcomeToNewSet(Fill);
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        // The camera of the race is switched on before the cabinet disappears. Otherwise, there would be a dark picture in between.
        Game.GameCamera?.EnableCamera();
        m_cabinet?.Close();
        m_cabinet = null;
    }

    /// <summary>Called when the player comes back from the close-up and may have bought something.</summary>
    public override void OnFocus(FocusMethod method)
    {
        EnableButtons(true);
        base.OnFocus(method);
        foreach (var button in m_vehicleButtons) button.UpdateStatus();
    }

    public void OnBackClicked() => OnBackButton();

    public void EnableButtons(bool enable) => m_vehicleButtons.ForEach(button => button.SetEnable(enable));

    public void OnVehicleHighlighted(UICollectionVehicleButton button)
    {
        m_cabinet?.Camera.LookAt(m_cabinet.ShelfOf(button.Truck));
        m_cabinet?.Greet(button.Truck);
    }

    /// <summary>Moves the cabinet as the player drags.</summary>
    public void Drag(float way) => m_cabinet?.Camera.Move(way * k_dragged);

    public void EndDrag() => m_cabinet?.Camera.Settle();

    /// <summary>A shelf for each notch of the wheel.</summary>
    public void Scroll(float notches) => m_cabinet?.Camera.Step(-Math.Sign(notches) * Math.Max(1, (int)MathF.Abs(notches)));

    protected override void UpdateCallback()
    {
        base.UpdateCallback();
        if (m_cabinet == null || Game.ScreenManager.FocusedScreen != this) return;
        var input = World.Input;
        if (input.WentDown(Key.PageUp)) m_cabinet.Camera.Step(-1);
        if (input.WentDown(Key.PageDown)) m_cabinet.Camera.Step(1);
        float tilt = input.Pad(PadAxis.RightY);
        bool isPushed = MathF.Abs(tilt) > k_deadZone;
        if (isPushed) m_cabinet.Camera.Move(-tilt * k_speed * Time.RealDelta);
        else if (m_isPushed) m_cabinet.Camera.Settle();
        m_isPushed = isPushed;
    }

    /// <summary>When the player uses keys again, the focus may be far above or below the visible shelves, so the cabinet moves to it.</summary>
    protected override void LateUpdateCallback()
    {
        bool showsFocus = EventSystem.Current is { ShowsSelection: true };
        if (showsFocus && !m_showsFocus && EventSystem.Current?.Selected?.Get<UICollectionVehicleButton>() is { } chosen) OnVehicleHighlighted(chosen);
        m_showsFocus = showsFocus;
        foreach (var sign in m_signs.Owner.Children) FadeAtEdges(sign);
    }

    private void FadeAtEdges(SceneObject sign)
    {
        float height = sign.Require<Box>().AnchoredPosition.Y, below = Owner.Require<Box>().Size.Y - k_heading - height;
        var group = sign.Get<Group>() ?? sign.Add<Group>();
        group.Alpha = Math.Clamp(MathF.Min(below / k_fading + 1, height / k_fading), 0, 1);
        group.BlocksPointer = group.Alpha > 0;
    }

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        m_cabinet?.Close();
    }

    private void Fill()
    {
        m_cabinet?.Close();
        m_cabinet = Cabinet.Open(World);
        int number = 0;
        foreach (var set in Game.SetLibrary.Sets)
        {
            if (m_collectionSets.Count == set.Index) m_collectionSets.Add(CollectionLayout.BuildSign(this));
            CollectionLayout.Show(m_collectionSets[set.Index], set);
            Pin(m_collectionSets[set.Index], PlaceOfSign(set) + (Cabinet.ShelfHeight - Cabinet.Board - 0.45f) * Vector3.UnitY);
            foreach (var truck in set.Trucks)
            {
                if (m_vehicleButtons.Count == number) m_vehicleButtons.Add(CollectionLayout.BuildVehicle(this));
                m_vehicleButtons[number].SetVehicle(number, truck, set);
                m_cabinet.Place(truck, isKnown: truck.IsUnlocked || !set.IsLocked, isDriven: truck == Game.Player.Truck);
                Pin(m_vehicleButtons[number++], m_cabinet.PlaceOf(truck) - Cabinet.Board / 2 * Vector3.UnitY);
            }
        }
        foreach (var button in m_vehicleButtons) Lead(button);
        m_ownedCounter.Show(Game.SetLibrary.NumItemsOwned);
        FirstSelectedUIObject = m_vehicleButtons.Find(button => button.Truck == Game.Player.Truck)?.Button ?? m_vehicleButtons.FirstOrDefault()?.Button;
    }

    private void Lead(UICollectionVehicleButton button)
    {
        Selectable? To(int right, int down) => m_vehicleButtons.Find(other => other.Truck == m_cabinet!.Beside(button.Truck, right, down))?.Button;
        button.Button.Navigation = new Navigation(NavigationMode.Explicit, Up: To(0, -1) ?? m_backButton, Down: To(0, 1), Left: To(-1, 0), Right: To(1, 0));
    }

    /// <summary>Above the middle of the world's vehicles, but never in front of a mascot's face.</summary>
    private Vector3 PlaceOfSign(SetLibrary.Set set)
    {
        const float Antenna = -1.4f, Room = 3.2f;
        var middle = m_cabinet!.PlaceOf(set.Trucks[0]);
        middle.X = set.Trucks.Average(truck => m_cabinet.PlaceOf(truck).X);
        if (!set.Trucks.Contains(Game.Player.Truck!)) return middle;
        float mascot = m_cabinet.PlaceOf(Game.Player.Truck!).X + Antenna;
        if (MathF.Abs(middle.X - mascot) < Room) middle.X = mascot + (middle.X < mascot ? -Room : Room);
        return middle;
    }

    private void Pin(Component sign, Vector3 place)
    {
        var pin = sign.Owner.Require<Pinned>();
        pin.Eye = m_cabinet!.Camera.Owner.Require<Camera>();
        pin.Place = place;
        pin.Follow();
    }
}
