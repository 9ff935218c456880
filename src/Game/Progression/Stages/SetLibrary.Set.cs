using Engine;

namespace BobbleRally;

public sealed partial class SetLibrary
{
    /// <summary>A set in play is open when the player has the stars for it, has seen it open, or owns one of its vehicles.</summary>
    public sealed class Set(SetData data, List<Truck> trucks, List<StageInfo> stages)
    {
        private const string k_hasShownUnlockKey = "HasShownSetUnlock", k_lastLoadedTruckKey = "LastLoadedTruckIndex";

        public SetData Data { get; } = data;
        public string Name => Data.Name;
        public string LocalisedName => BraskCore.Localise(Name);
        public int Index { get; private set; }

        /// <summary>Such as "World 2 / 6".</summary>
        public string NumberText => BraskCore.LocaliseFormat(k_setNumberTextKey, $"{Kit.Plain(Index + 1)} / {Kit.Plain(Game.SetLibrary.NumberActiveSets)}");

        public int StarRequirement { get; internal set; } = data.StarRequirement;
        public List<Truck> Trucks { get; } = trucks;
        public List<StageInfo> Stages { get; } = stages;

        public bool IsLocked => Index >= Game.SetLibrary.NumberActiveSets
            || Game.SetLibrary.PlayerStarCount < StarRequirement && !HasShownUnlock && !Trucks.Exists(truck => truck.IsUnlocked);

        /// <summary>Open, but its first vehicle hasn't been handed over yet. Until then the player can't drive there.</summary>
        public bool IsNew => !IsLocked && Trucks is [{ IsUnlocked: false }, ..];

        /// <summary>The player owns something here, and hasn't seen any of it arrive yet.</summary>
        public bool IsArriving =>
            Index > 0 && Trucks.Exists(truck => truck.IsArriving) && !Trucks.Exists(truck => truck is { IsUnlocked: true, IsArriving: false });

        /// <summary>Better parts for the vehicle to drive, or another vehicle.</summary>
        public bool CanBuySomething =>
            TruckToDrive is { NumPartsToImprove: > 0 }
                || Trucks.Exists(truck => !truck.IsUnlocked && truck.PurchaseCost <= Currency.GetBalance(Currency.k_premium));

        public bool AllTrucksUnlocked => Trucks.TrueForAll(truck => truck.IsUnlocked);

        /// <summary>The next vehicle grows dearer when the parts of this one start again, so it has to be there first.</summary>
        public bool MayPrestige(Truck truck) => truck.IsUnlocked && Trucks.ElementAtOrDefault(Trucks.IndexOf(truck) + 1) is not { IsUnlocked: false }
            && Game.UpgradeLibrary.CanPrestige(truck.Name, checkCanAfford: false, checkCanAffordWithRainbow: false);

        [ForPhones] public int StarCount => Stages.Sum(stage => stage.NumStars);

        /// <summary>The garage shows this one. It isn't saved.</summary>
        public int LastSelectedTruckIndex { get; set; }
        [ForPhones] public Truck? LastSelectedTruck => Trucks.ElementAtOrDefault(LastSelectedTruckIndex);

        public int LastLoadedTruckIndex
        {
            get => BraskPlayerPrefs.GetInt(Name + k_lastLoadedTruckKey, 0);
            set
            {
                if (Name != "") BraskPlayerPrefs.SetInt(Name + k_lastLoadedTruckKey, value);
                else World.Current.Log(LogKind.Error,
                    "[SetLibrary] - Set name must not be null or empty when trying to save the sets load loaded truck index.");
            }
        }

        public Truck? LastLoadedTruck => Trucks.ElementAtOrDefault(LastLoadedTruckIndex);

        /// <summary>The one that was driven last, as long as the player owns it, or else another. None when the player owns nothing here.</summary>
        public Truck? TruckToDrive => LastLoadedTruck is { IsUnlocked: true } last ? last : Trucks.Find(truck => truck.IsUnlocked);

        public bool HasShownUnlock
        {
            get => BraskPlayerPrefs.GetInt($"{k_hasShownUnlockKey}{Index}", BraskPlayerPrefs.GetInt(Name + k_hasShownUnlockKey, 0)) == 1;
            set => BraskPlayerPrefs.SetInt($"{k_hasShownUnlockKey}{Index}", value ? 1 : 0);
        }

        /// <summary>The first stage when none is open.</summary>
        public StageInfo? LastUnlockedStage => Stages.FindLast(stage => stage.IsUnlocked) ?? Stages.FirstOrDefault();

        public bool ContainsStage(StageInfo stage) => Stages.Contains(stage);

        public StageInfo GetPreviousStage(StageInfo stage) => SetLibrary.GetPreviousStage(Stages, stage);

        /// <summary>Gives the set's first vehicle as soon as the stars are there. True when it did.</summary>
        public bool CheckUnlock()
        {
            World.Current.Log(LogKind.Plain, "[SetLibrary] - checking for set unlock");
            if (!IsNew) return false;
            Unlock();
            return true;
        }

        public void Unlock()
        {
            World.Current.Log(LogKind.Plain, "[SetLibrary] - set unlocked");
            EventRouter.Global.RouteEvent(GameEventCode.Set_Unlocked, this);
            if (!Game.Player.IsChild)
            {
                World.Current.Log(LogKind.Plain, "[SetLibrary] - set unlock achievement");
                BraskSocial.Get.ReportAchievement(Achievement.OfSet(Achievement.k_unlockSet, this), 100);
            }
            if (Trucks is not [{ IsUnlocked: false } first, ..]) return;
            World.Current.Log(LogKind.Plain, "[SetLibrary] - unlocking truck");
            first.Unlock(sendAnalytics: true);
            Game.FrontEndAudio.UnlockTruck.Play();
        }

        public void Lock()
        {
            World.Current.Log(LogKind.Plain, "[SetLibrary] - set locked");
            foreach (var stage in Stages)
            {
                stage.IsUnlocked = false;
                stage.IsCompleted = false;
                stage.NumStars = 0;
            }
            foreach (var truck in Trucks) truck.Lock();
            HasShownUnlock = false;
            LastSelectedTruckIndex = 0;
            LastLoadedTruckIndex = 0;
        }

        internal void Init(int index)
        {
            Index = index;
            LastSelectedTruckIndex = LastLoadedTruckIndex;
            for (int i = 0; i < Trucks.Count; i++) (Trucks[i].Index, Trucks[i].Home) = (i, Name);
        }
    }
}
