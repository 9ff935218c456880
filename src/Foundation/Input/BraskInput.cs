/*
 * Joins the attached devices into single yes-or-no answers. Attaching sorts a provider into the
 * list of all and into one list for each kind of question it can answer; DragRacer then asks the
 * racers and UI the menus, both through AnyAnswers. No answer is kept, so each property asks the
 * devices anew. Presses in menus also pass through WasPressed, which is silent while Haste is on;
 * pedals, scrolling and held keys go around it.
 */
using System.Runtime.InteropServices;

namespace BobbleRally;

/// <summary>
/// What the player wants, whatever device says it: the logic of the game asks here and nowhere else. Every question is put to
/// the attached providers in their order until one says yes.
/// </summary>
public sealed class BraskInput : BraskSingleton<BraskInput>
{
    /// <summary>
    /// Ten is only the room at the start, the list grows beyond it. It also holds providers that
    /// answer neither kind of question; HasType and GetInputProvider still find them.
    /// </summary>
    private readonly List<IBraskInputProvider> m_inputProviders = new(10);

    // The providers that answer questions of each kind.
    private readonly List<IBraskInputProvider_DragRacer> m_racers = [];
    private readonly List<IBraskInputProvider_UI> m_menus = [];

    /// <summary>
    /// Nothing looks for duplicates: a provider attached twice stands in the lists twice and has to
    /// be detached twice.
    /// </summary>
    public void AttachInputProvider(IBraskInputProvider provider)
    {
        m_inputProviders.Add(provider);
        // Two separate tests, without an else, so that a provider with both interfaces gets into
        // both lists.
        if (provider is IBraskInputProvider_DragRacer racer) m_racers.Add(racer);
        if (provider is IBraskInputProvider_UI menu) m_menus.Add(menu);
    }

    /// <summary>
    /// Makes the same tests as attaching, so that no list keeps a provider that another has let go.
    /// One that isn't attached changes nothing.
    /// </summary>
    [ForPhones] public void DetachInputProvider(IBraskInputProvider provider)
    {
        m_inputProviders.Remove(provider);
        if (provider is IBraskInputProvider_DragRacer racer) m_racers.Remove(racer);
        if (provider is IBraskInputProvider_UI menu) m_menus.Remove(menu);
    }

    /// <summary>
    /// The three lists have to be emptied together: a provider left in m_racers or m_menus would go
    /// on answering.
    /// </summary>
    public void DetachAllInputProviders()
    {
        m_inputProviders.Clear();
        m_racers.Clear();
        m_menus.Clear();
    }

    /// <summary>
    /// Names are compared exactly, capitals included. Of several with one name the first attached
    /// is found, and null means none.
    /// </summary>
    [ForPhones] public IBraskInputProvider? GetInputProvider(string name) => m_inputProviders.Find(provider => provider.ProviderName == name);

    public bool HasType(EBraskInputProviderType type) => HasType(type, type);

    /// <summary>
    /// Reads DeviceType at each call, so a type that is set after attaching counts too.
    /// </summary>
    public bool HasType(EBraskInputProviderType typeA, EBraskInputProviderType typeB)
    {
        // The span looks straight into the list's storage, so nothing may be attached or detached
        // during the loop.
        foreach (var provider in CollectionsMarshal.AsSpan(m_inputProviders))
            if (provider.DeviceType == typeA || provider.DeviceType == typeB) return true;
        return false;
    }

    /// <summary>
    /// Says no when the list is empty. The questions are static lambdas that capture nothing, so
    /// asking in every frame creates no new objects. A question must not attach or detach
    /// providers, as the loop runs over the list's own storage.
    /// </summary>
    private static bool AnyAnswers<T>(List<T> providers, Func<T, bool> question)
    {
        foreach (var asked in CollectionsMarshal.AsSpan(providers))
            if (question(asked)) return true;
        return false;
    }

    public static class DragRacer
    {
        [ForPhones] public static IEnumerable<IBraskInputProvider_DragRacer> Providers => Get.m_racers;

        /// <summary>
        /// Gas and brake are asked separately and may both be true at once, even from two devices.
        /// The caller has to decide what that means.
        /// </summary>
        public static bool IsAcceleratePressed => AnyAnswers(Get.m_racers, static asked => asked.IsAcceleratePressed());
        public static bool IsBrakePressed => AnyAnswers(Get.m_racers, static asked => asked.IsBrakePressed());
    }

    public static class UI
    {
        /// <summary>
        /// This is the list itself and not a copy: it shows later changes, and attaching a provider
        /// while walking through it makes the walk throw.
        /// </summary>
        [ForPhones] public static IEnumerable<IBraskInputProvider_UI> Providers => Get.m_menus;

        public static bool WasAcceptPressed => WasPressed(static asked => asked.WasAcceptPressed());
        public static bool WasSelectPressed => WasPressed(static asked => asked.WasSelectPressed());
        public static bool WasCancelPressed => WasPressed(static asked => asked.WasCancelPressed());
        public static bool WasQuickStartPressed => WasPressed(static asked => asked.WasQuickStartPressed());
        public static bool WasPausePressed => WasPressed(static asked => asked.WasPausePressed());
        public static bool WasBackPressed => WasPressed(static asked => asked.WasBackPressed());
        /// <summary>
        /// Directions and held keys don't count as anything: scrolling alone leaves this false.
        /// </summary>
        public static bool WasAnythingPressed =>
            WasAcceptPressed || WasSelectPressed || WasCancelPressed || WasQuickStartPressed || WasPausePressed || WasBackPressed;
        /// <summary>
        /// Haste doesn't silence this, so a key that is still down from the press that changed the
        /// screen reads as held on the new one.
        /// </summary>
        public static bool IsAcceptHeld => AnyAnswers(Get.m_menus, static asked => asked.IsAcceptHeld());
        public static bool IsScrollLeftPressed => AnyAnswers(Get.m_menus, static asked => asked.IsScrollLeftPressed());
        public static bool IsScrollRightPressed => AnyAnswers(Get.m_menus, static asked => asked.IsScrollRightPressed());
        public static bool IsScrollUpPressed => AnyAnswers(Get.m_menus, static asked => asked.IsScrollUpPressed());
        public static bool IsScrollDownPressed => AnyAnswers(Get.m_menus, static asked => asked.IsScrollDownPressed());

        /// <summary>There is a keyboard or gamepad, in use or not.</summary>
        public static bool HasNavigableType => Get.HasType(EBraskInputProviderType.KEYBOARD, EBraskInputProviderType.GAMEPAD);

        [ForPhones] public static bool HasOSKeysType => Get.HasType(EBraskInputProviderType.OSKEYS);
        public static bool HasTouchType => Get.HasType(EBraskInputProviderType.TOUCHSCREEN);

        /// <summary>
        /// With a press noted at 10.0 s and a new screen at 10.1 s, Haste ends at 10.35 s: a press
        /// at 10.2 s gets a no, one at 10.35 s is heard. What falls into that time is lost, not
        /// delayed.
        /// </summary>
        private static bool WasPressed(Func<IBraskInputProvider_UI, bool> question) => !Haste.IsOn && AnyAnswers(Get.m_menus, question);
    }

    /// <summary>Keys by name: reserved, no device offers any.</summary>
    public static class Custom
    {
        [ForPhones] public static bool WasKeyPressed(string id) => throw new NotImplementedException(id);
        [ForPhones] public static bool WasKeyReleased(string id) => throw new NotImplementedException(id);
        [ForPhones] public static bool IsKeyPressed(string id) => throw new NotImplementedException(id);
        [ForPhones] public static bool IsKeyReleased(string id) => throw new NotImplementedException(id);
    }
}
