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
            Game.Player.NextLevelInfo = set.Stages[0];
            return Game.ScreenManager.OpenPopup(UIWorldOpening.k_name,
                new UIWorldOpening.WorldOpeningData(set, () => UICarUnlock.Welcome([set.Trucks[0]], then))) != null;
        }
    }
}
