// One stage: what designers say about it, and what the player has done there.
//   StageInfo.Results       bests, runs and stars, in all and by vehicle
//   StageInfo.Leaderboard   the player among the built-in ghosts, which gives the stars
using Engine;

namespace BobbleRally;

public sealed partial class StageInfo
{
    private const string k_isUnlockedKey = "IsUnlocked", k_nextCheckpointString = "NextCheckpoint";

    private readonly string m_unlockedKey;
    private int m_nextCheckpointIndex = -1;

    public StageInfo(StageData data)
    {
        Data = data;
        m_unlockedKey = Name + k_isUnlockedKey;
        m_starKey = Name + k_starCount;
    }

    public enum StagePurchaseResult { NotEnoughCurrency = -1, ReadyToProcess = 1 }

    public StageData Data { get; internal set; }
    public string Name => Data.Name;
    public string LevelName => Data.LevelName == "" ? Name : Data.LevelName;
    public string LeaderboardName => Data.LeaderboardName == "" ? Name : Data.LeaderboardName;
    public string DisplayName => BraskCore.Localise(TextKey);
    public string DescriptionText => BraskCore.Localise(TextKey + "_DESC");

    public int SetIndex { get; private set; }

    /// <summary>Its place in the set, from 0.</summary>
    public int SetLevelIndex { get; private set; }

    /// <summary>Its number in the whole game, from 1.</summary>
    public int LevelIndex { get; private set; }

    public bool NeedsVehicle => Data.RequiredVehicle != "";
    public Truck? RequiredVehicle => Game.SetLibrary.GetTruck(Data.RequiredVehicle);
    public Truck? PreviousVehicle => Game.SetLibrary.GetTruck(Data.PreviousVehicle);

    public bool IsUnlocked
    {
        get => BraskPlayerPrefs.GetInt(m_unlockedKey, 0) == 1;
        set => Unlock(value, isPurchase: false);
    }

    /// <summary>In an open set, once its vehicle is there: the first, any that has been unlocked, and the one after each that has been finished.</summary>
    public bool IsOpen => Game.SetLibrary.FindSetForStage(this) is { IsLocked: false, IsNew: false } set
        && (IsUnlocked || set.GetPreviousStage(this) is var before && (before == this || before.IsCompleted));

    public static IEnumerable<string> AllNames(World world) =>
        (world.Resources.Find<SetLibraryData>("sets") ?? SetLibraryData.Empty).Sets.SelectMany(set => set.Stages);

    public static StageInfo Read(World world, string name)
    {
        var data = world.Resources.Find<StageData>($"stages/{name}")
            ?? throw new InvalidOperationException($"Stage \"{name}\" has no file in content/stages.");
        string ghosts = $"ghosts/{name}";
        if (data.Ghosts is [] && world.Resources.Has<Ghost[]>(ghosts)) data = data with { Ghosts = world.Resources.Find<Ghost[]>(ghosts) ?? [] };
        return new StageInfo(data);
    }

    public void Init(int setIndex, int setLevelIndex, int levelIndex)
    {
        SetIndex = setIndex;
        SetLevelIndex = setLevelIndex;
        LevelIndex = levelIndex;
        if (Data.UnlockByDefault && !IsUnlocked) BraskPlayerPrefs.SetInt(m_unlockedKey, 1);        // it was never closed, so it is no news
        if (!float.IsFinite(BestTime)) BestTime = k_noBestTimeValue;
        CreateLeaderboard();
    }

    public StagePurchaseResult CanPurchase() =>
        Game.Currency.CanAfford(new(Currency.k_premium, Data.Cost))
            ? StagePurchaseResult.ReadyToProcess
            : StagePurchaseResult.NotEnoughCurrency;

    /// <summary>Opens the stage. The caller has taken the price.</summary>
    public void Purchase() => Unlock(true, isPurchase: true);

    /// <summary>Where the next reward waits; out of reach when all are paid. The race asks when it starts over.</summary>
    public int GetNextCheckpointDistance()
    {
        m_nextCheckpointIndex = BraskPlayerPrefs.GetInt(Name + k_nextCheckpointString, 0);
        return NextCheckpoint?.Distance ?? int.MaxValue;
    }

    [ForPhones] public int GetCheckpointReward(int index)
    {
        if (Data.Checkpoints.ElementAtOrDefault(index) is { } checkpoint) return checkpoint.Reward;
        BraskCore.LogError("StageInfo::GetCheckpointReward - trying to get reward for non-existant checkpoint");
        return 0;
    }

    /// <summary>Pays the next reward, once in the player's life. The answer is how much it was.</summary>
    public int CheckpointPassed()
    {
        if (NextCheckpoint is not { } checkpoint)
        {
            BraskCore.LogError("StageInfo.CheckpointPassed called with no active checkpoint");
            return 0;
        }
        BraskPlayerPrefs.SetInt(Name + k_nextCheckpointString, ++m_nextCheckpointIndex);
        Game.Currency.AddToBalance(new(Currency.k_premium, checkpoint.Reward), logAnalytics: false, isPurchase: false);
        return checkpoint.Reward;
    }

    private string TextKey => "STAGE_" + Name.ToUpperInvariant();

    private void Unlock(bool value, bool isPurchase)
    {
        bool isUnlocked = value || Data.UnlockByDefault;
        BraskPlayerPrefs.SetInt(m_unlockedKey, isUnlocked ? 1 : 0);
        Game.SetLibrary.ForgetStars();
        if (!isUnlocked) return;
        EventRouter.Global.RouteEvent(GameEventCode.Stage_Unlocked, new StageUnlock(this, isPurchase));
        BraskPlayerPrefs.CloudSync();
    }

    private Checkpoint? NextCheckpoint => Data.Checkpoints.ElementAtOrDefault(m_nextCheckpointIndex);

    /// <summary>One more stage to drive on, won or bought.</summary>
    public sealed record StageUnlock(StageInfo Stage, bool IsPurchase);

    /// <summary>A reward in premium currency when the player gets so far for the first time.</summary>
    public sealed record Checkpoint(int Distance, int Reward);

    /// <summary>A built-in run to beat. The weakest comes first.</summary>
    public sealed record Ghost(string TruckType, int Distance, float Time, bool CompletedStage)
    {
        /// <summary>Where its recording is.</summary>
        public string ResourceName { get; set; } = "";

        public bool BeatsScore(int distance, float time) => Distance > distance || Distance == distance && CompletedStage && Time < time;
    }
}
