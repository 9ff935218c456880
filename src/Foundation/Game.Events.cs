using Engine;

namespace BobbleRally;

public static partial class Game
{
    /// <summary>A stage is there. False: it was there already, or none could be loaded.</summary>
    public static event Action<bool>? OnLevelLoaded
    {
        add => World.Current.Own<Listeners>().LevelLoaded += value;
        remove => World.Current.Own<Listeners>().LevelLoaded -= value;
    }

    /// <summary>The service has been told that the player is here, or couldn't be.</summary>
    public static event Action<bool>? OnWakeup
    {
        add => World.Current.Own<Listeners>().Wakeup += value;
        remove => World.Current.Own<Listeners>().Wakeup -= value;
    }

    public static event Action? OnFriendCodeUpdated
    {
        add => World.Current.Own<Listeners>().FriendCodeUpdated += value;
        remove => World.Current.Own<Listeners>().FriendCodeUpdated -= value;
    }

    internal static void TellOfLevel(bool isNew) => World.Current.Own<Listeners>().LevelLoaded?.Invoke(isNew);

    internal static void TellOfWakeup(bool success) => World.Current.Own<Listeners>().Wakeup?.Invoke(success);

    internal static void TellOfFriendCode() => World.Current.Own<Listeners>().FriendCodeUpdated?.Invoke();

    private sealed class Listeners
    {
        public Action<bool>? LevelLoaded { get; set; }
        public Action<bool>? Wakeup { get; set; }
        public Action? FriendCodeUpdated { get; set; }
    }
}
