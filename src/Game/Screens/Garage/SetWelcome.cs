namespace BobbleRally;

public static class SetWelcome
{
    extension(Game)
    {
        /// <summary>A new set shows itself, its first vehicle arrives, and the set's first stage is next. False when no set is new.</summary>
        public static bool WelcomeToNewSet(Action then) => Game.SetLibrary.FindNewSet() is { } set && Game.WelcomeToSet(set, then: () =>
        {
            // A star may have opened several at once.
            if (!Game.WelcomeToNewSet(then)) then();
        });

        /// <summary>The same for one that has just been opened. False when its vehicle was there already.</summary>
        public static bool WelcomeToSet(SetLibrary.Set set, Action then)
        {
            if (!set.CheckUnlock()) return false;
            UICarUnlock.Welcome([set.Trucks[0]], then);
            return true;
        }

        /// <summary>For vehicles that the player hasn't seen arrive, because the game was closed before. False when there are none.</summary>
        public static bool WelcomeLatecomers(Action then)
        {
            var late = Game.Fleet.Trucks.Where(static truck => truck is { IsUnlocked: true, IsArriving: true }).ToArray();
            if (late.Length > 0) UICarUnlock.Welcome(late, then);
            return late.Length > 0;
        }
    }
}
