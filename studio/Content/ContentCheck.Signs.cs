using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Studio;

public sealed partial class ContentCheck
{
    // Seen from the road before it, a red sign is behind what stands or flies in the player's lane so far before and beyond it.
    private const float k_coveredBefore = 20, k_coveredBeyond = 3;

    /// <summary>With the best parts, a vehicle is so much faster than without any. The faster it is, the earlier stands the sign.</summary>
    private const float k_fastest = 1.25f;

    /// <summary>Whoever doesn't see a red sign drives on, and is lost.</summary>
    private void CheckRedSigns(StageData stage, Level level)
    {
        var trucks = Game.SetLibrary.Sets.First(set => set.Stages.Exists(each => each.Data == stage)).Trucks;
        float[] speeds = [.. trucks.ConvertAll(truck => VehicleData.Find(World.Current, truck.Name)!.Handling.TopSpeed).SelectMany(speed => new[] { speed, speed * k_fastest })];
        var covers = CoversOn(level).ToList();
        foreach (var danger in level.m_levelSections)
        {
            if (!danger.IsGate && !danger.m_props.Exists(prop => prop.IsForPlayer)) continue;
            float[] signs = Array.ConvertAll(speeds, speed => PlaceOfRedSign(level.Track, danger, speed));
            foreach (var (x, thing) in covers.Where(cover => Array.Exists(signs, sign => sign - cover.X is > -k_coveredBeyond and < k_coveredBefore)).DistinctBy(cover => cover.Thing))
                Demand(false, $"tracks/{stage.Name}.json: {thing} at {x:F0} before the red sign at {signs.Min():F0} to {signs.Max():F0}: {danger.m_origin.Piece}.");
        }
    }

    private static float PlaceOfRedSign(Track track, LevelSection danger, float speed)
    {
        if (danger.m_props.Find(prop => prop.IsForPlayer) is { } keg) return danger.m_startPos.X + keg.m_position.X - PowderKeg.WayFromSign(speed);
        track.PlayerSpeed = speed;
        return WarningSign.FindPlace(track, danger) ?? float.NaN;
    }

    /// <summary>All that hangs high or flies up there.</summary>
    private static IEnumerable<(float X, string Thing)> CoversOn(Level level)
    {
        foreach (var section in level.m_levelSections)
        {
            float start = section.m_startPos.X;
            if (section.m_type is LevelSectionType.WreckingBall or LevelSectionType.DoorDrop) 
            {
                yield return (start, section.m_type.ToString());
                yield return (section.m_endPos.X, section.m_type.ToString());
            }
            foreach (var prop in section.m_props)
                if (prop.m_hangs || prop.m_type is Prop.PropType.PiggyBank or Prop.PropType.ExplosiveIncendiary or Prop.PropType.ExplosiveShockwave)
                    yield return (start + prop.m_position.X, prop.m_type.ToString());
            foreach (var coin in section.m_coins)
                if (coin.m_lockToProp) yield return (start + coin.m_position.X, "coins of a piggy bank");
        }
    }
}
