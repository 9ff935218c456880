namespace BobbleRally;

/// <summary>
/// What the player wants, whatever device says it: the logic of the game asks here and nowhere else. Every question is put to
/// the attached providers in their order until one says yes.
/// </summary>
public sealed class BraskInput : BraskSingleton<BraskInput>
{
    private readonly List<IBraskInputProvider> m_inputProviders = new(10);

    public void AttachInputProvider(IBraskInputProvider provider) => m_inputProviders.Add(provider);

    public void DetachInputProvider(IBraskInputProvider provider) => m_inputProviders.Remove(provider);

    public void DetachAllInputProviders() => m_inputProviders.Clear();

    public IBraskInputProvider? GetInputProvider(string name) => m_inputProviders.Find(provider => provider.ProviderName == name);

    public bool HasType(EBraskInputProviderType type) => HasType(type, type);

    public bool HasType(EBraskInputProviderType typeA, EBraskInputProviderType typeB)
    {
        foreach (var provider in m_inputProviders)
            if (provider.DeviceType == typeA || provider.DeviceType == typeB) return true;
        return false;
    }

    private static bool AnyAnswers<T>(Func<T, bool> question) where T : class
    {
        foreach (var provider in Get.m_inputProviders)
            if (provider is T asked && question(asked)) return true;
        return false;
    }

    public static class DragRacer
    {
        public static IEnumerable<IBraskInputProvider_DragRacer> Providers => Get.m_inputProviders.OfType<IBraskInputProvider_DragRacer>();

        public static bool IsAcceleratePressed => AnyAnswers<IBraskInputProvider_DragRacer>(static asked => asked.IsAcceleratePressed());
        public static bool IsBrakePressed => AnyAnswers<IBraskInputProvider_DragRacer>(static asked => asked.IsBrakePressed());
    }

    public static class UI
    {
        public static IEnumerable<IBraskInputProvider_UI> Providers => Get.m_inputProviders.OfType<IBraskInputProvider_UI>();

        public static bool WasAcceptPressed => AnyAnswers<IBraskInputProvider_UI>(static asked => asked.WasAcceptPressed());
        public static bool WasSelectPressed => AnyAnswers<IBraskInputProvider_UI>(static asked => asked.WasSelectPressed());
        public static bool WasCancelPressed => AnyAnswers<IBraskInputProvider_UI>(static asked => asked.WasCancelPressed());
        public static bool WasQuickStartPressed => AnyAnswers<IBraskInputProvider_UI>(static asked => asked.WasQuickStartPressed());
        public static bool WasPausePressed => AnyAnswers<IBraskInputProvider_UI>(static asked => asked.WasPausePressed());
        public static bool WasBackPressed => AnyAnswers<IBraskInputProvider_UI>(static asked => asked.WasBackPressed());
        public static bool IsAcceptHeld => AnyAnswers<IBraskInputProvider_UI>(static asked => asked.IsAcceptHeld());
        public static bool IsScrollLeftPressed => AnyAnswers<IBraskInputProvider_UI>(static asked => asked.IsScrollLeftPressed());
        public static bool IsScrollRightPressed => AnyAnswers<IBraskInputProvider_UI>(static asked => asked.IsScrollRightPressed());
        public static bool IsScrollUpPressed => AnyAnswers<IBraskInputProvider_UI>(static asked => asked.IsScrollUpPressed());
        public static bool IsScrollDownPressed => AnyAnswers<IBraskInputProvider_UI>(static asked => asked.IsScrollDownPressed());

        /// <summary>Keyboard or gamepad: then the menus have a focus, and keep it.</summary>
        public static bool HasNavigableType => Get.HasType(EBraskInputProviderType.KEYBOARD, EBraskInputProviderType.GAMEPAD);

        public static bool HasOSKeysType => Get.HasType(EBraskInputProviderType.OSKEYS);
        public static bool HasTouchType => Get.HasType(EBraskInputProviderType.TOUCHSCREEN);
    }

    /// <summary>Keys by name: reserved, no device offers any.</summary>
    public static class Custom
    {
        public static bool WasKeyPressed(string id) => throw new NotImplementedException(id);
        public static bool WasKeyReleased(string id) => throw new NotImplementedException(id);
        public static bool IsKeyPressed(string id) => throw new NotImplementedException(id);
        public static bool IsKeyReleased(string id) => throw new NotImplementedException(id);
    }
}
