using System.Globalization;

namespace BobbleRally;

/// <summary>A goal on one stage: its end, a time or a distance, in any vehicle or in one.</summary>
/// <param name="TargetValue">Seconds or metres.</param>
/// <param name="Vehicle">Empty for any.</param>
public sealed record UnlockCriterion(StageInfo? Stage, UnlockCriterion.CriterionType Type, float TargetValue = 0, string Vehicle = "", string XPromoEvent = "")
{
    private static readonly string[] kCriterionStrings = ["UNLOCK_TIME", "UNLOCK_DISTANCE", "UNLOCK_COMPLETE"];

    public enum CriterionType { Time, Distance, Completed }

    [ForPhones] public bool IsSatisfied() => Stage != null && Type switch
    {
        CriterionType.Time => (Vehicle == "" ? Stage.BestTime : Stage.GetVehicleBestTime(Vehicle)) <= TargetValue,
        CriterionType.Distance => (Vehicle == "" ? Stage.BestDistance : Stage.GetVehicleBestDistance(Vehicle)) >= TargetValue,
        _ => Vehicle == "" ? Stage.IsCompleted : Stage.IsCompletedInVehicle(Vehicle),
    };

    /// <summary>For developers: as if the player had reached it, or not.</summary>
    [ForPhones] public void DebugUnlock()
    {
        if (Type == CriterionType.Completed) Stage?.IsCompleted = true;
        else Force(TargetValue);
    }

    /// <inheritdoc cref="DebugUnlock"/>
    [ForPhones] public void DebugLock() => Force(Type == CriterionType.Distance ? 0 : StageInfo.k_noBestTimeValue);

    /// <summary>The text that the player reads.</summary>
    public override string ToString()
    {
        string value = Type == CriterionType.Time
            ? string.Create(CultureInfo.InvariantCulture, $"{(int)TargetValue / 60}:{(int)TargetValue % 60:00}")
            : TargetValue.ToString(Localisation.Here.Culture);
        string key = kCriterionStrings[(int)Type] + (Vehicle == "" ? "" : "_VEHICLE");
        return BraskCore.LocaliseFormat(key, Stage?.DisplayName ?? "", value, Game.SetLibrary.GetTruck(Vehicle)?.LocalisedName ?? "");
    }

    private void Force(float result)
    {
        if (Type == CriterionType.Distance) Stage?.BestDistance = (int)result;
        else Stage?.BestTime = result;
    }
}
