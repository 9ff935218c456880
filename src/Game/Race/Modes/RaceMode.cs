namespace BobbleRally;

/// <summary>
/// The rules of one race. The screen that starts the race sets them (<c>Game.RaceMode</c>), and all that takes part in it asks here: the level,
/// its display, the pause, the garage. A new kind of race is a class like <see cref="StageRace"/>, in the folder of the screen that starts it.
/// </summary>
public abstract class RaceMode
{
    // Who drives

    /// <summary>The recording that drives beside the player; none when the player drives alone.</summary>
    public virtual ReplayDescription? FindOpponent(StageInfo stage) => NextRecording(stage, ReplayManager.ReplayType.Social);

    /// <summary>The prestige of the opponent's vehicle. Recordings don't know it, but the stage's board does.</summary>
    public virtual int FindPrestige(StageInfo stage, ReplayDescription recording) => recording.ReplayType switch
    {
        ReplayManager.ReplayType.Best => stage.BestVehiclePresitge,
        ReplayManager.ReplayType.Brask => 0,
        _ => stage.GetLeaderboard().FindRival(recording.DisplayName)?.PrestigeLevel ?? 0,
    };

    /// <summary>What the opponent is called on the screen; none for the name and the result of the recording.</summary>
    public virtual string? OpponentName => null;

    /// <summary>The opponent's name is shown above the ghost.</summary>
    public virtual bool NamesOpponent => true;

    /// <summary>The player doesn't drive, but watches the race again.</summary>
    public virtual bool IsReplay => false;

    /// <summary>A recording that drives the player's vehicle. It is given out once; none where the player drives.</summary>
    public virtual byte[]? TakePlayersRecording(StageInfo stage) => null;

    /// <summary>There is time for a word of advice: in the garage before it, and on the way, where time slows down for it.</summary>
    public virtual bool HasLessons => false;

    // What with and what for

    public virtual bool HasCoins => true;

    /// <summary>The level that the race gives a part of the vehicle; none when the player's own part counts.</summary>
    public virtual int? LevelOfPart(string vehicle, UpgradeLibrary.UpgradePart part) => null;

    /// <summary>The race lends its vehicle: the player needn't own it, and it needn't belong to the stage's set.</summary>
    public virtual bool LendsVehicle => false;

    /// <summary>The player's vehicle drives as the ghost's recording was made.</summary>
    public virtual bool MatchesOpponent => false;

    /// <summary>Only the opponent's run has to be beaten: the way to the finish shows it instead of the player's own best.</summary>
    public virtual bool AimsAtOpponent => false;

    /// <summary>What this race is for, in a sentence on the display.</summary>
    public virtual string? Purpose => null;

    /// <summary>Where it is driven; none for the stage that the player has selected.</summary>
    public virtual StageInfo? Stage => null;

    // Pausing and starting over

    /// <summary>Back leads out of a race that hasn't begun. Where it could cost a try, the pause asks first.</summary>
    public virtual bool MayLeaveStart => true;

    /// <summary>Another try may cost something, so the pause shows what the player has.</summary>
    public virtual bool ChargesForRestart => false;

    /// <summary>Each try takes a heart, and only a win gives it back. So who leaves or starts over loses one.</summary>
    public virtual bool TakesHearts => false;

    /// <summary>There is another try. Without one, <see cref="OfferRestart"/> says how to get it.</summary>
    public virtual bool CanRestart => true;

    /// <param name="done">Called with whether the race begins anew. Otherwise it may go on.</param>
    public abstract void Restart(Action<bool> done);

    public virtual void OfferRestart(Action<bool> done) => done(false);

    // How it ends

    /// <summary>Decided before the line is reached.</summary>
    public virtual bool IsWon => false;

    /// <summary>Known before it begins: it is watched, and the opponent's run ended where it had won.</summary>
    public virtual bool IsLost => false;

    /// <summary>The player's run is over, but the other one still has to show how it ends.</summary>
    public virtual bool IsOpen => false;

    /// <summary>The results are shown at another place. So that they don't come out of nowhere, the end is first seen on the track.</summary>
    public virtual bool LeavesTrack => false;

    /// <summary>
    /// The run is over. What it has brought is the player's from now on, whatever follows: the results only show it, and the window may be
    /// closed before they come.
    /// </summary>
    public abstract void Settle(Level level);

    /// <summary>The screen that follows a run, however it has ended.</summary>
    public abstract string ResultsScreen { get; }

    /// <summary>The player gives up. The answer is where to go.</summary>
    public abstract string Quit();

    // The garage on the way to it

    /// <summary>The vehicle is chosen. False: the garage loads the stage and goes there.</summary>
    /// <param name="failed">The race can't begin now, and the player has read why.</param>
    public virtual bool GetReady(Action failed) => false;

    public abstract string ScreenBeforeGarage { get; }

    /// <summary>What the statistics of purchases call this garage.</summary>
    public virtual Truck.TruckPurchaseLocation GarageName => Truck.TruckPurchaseLocation.VehicleScreen;

    protected static ReplayDescription? NextRecording(StageInfo stage, ReplayManager.ReplayType type, Truck.PlayerType driver = Truck.PlayerType.Opponent) =>
        Game.ReplayManager.GetNextReplay(stage.Name, stage.BestDistance, stage.BestTime, type, driver);
}
