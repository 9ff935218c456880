using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Studio;

public sealed partial class ContentCheck
{
    // From the road, a red sign is seen behind all that hangs or flies in the player's lane so far before and beyond it.
    private const float k_hidesBefore = 20, k_hidesBeyond = 3;

    private const float k_mostGain = 1.25f;     // of speed, from upgrades: the faster a vehicle is, the earlier it needs the sign

    /// <summary>Whoever doesn't see a red sign drives on, and is lost.</summary>
    private void CheckRedSigns(StageData stage, Level level)
    {
        var trucks = Game.SetLibrary.Sets.First(set => set.Stages.Exists(each => each.Data == stage)).Trucks;
        var speeds = trucks.ConvertAll(truck => VehicleData.Find(World.Current, truck.Name)!.Handling.TopSpeed);
        var things = level.m_levelSections.SelectMany(FindHighThings).ToList();
        foreach (var danger in level.m_levelSections.FindAll(section => section.IsGate || section.m_props.Exists(prop => prop.IsForPlayer)))
        {
            float first = PlaceOfRedSign(level.Track, danger, speeds.Max() * k_mostGain), last = PlaceOfRedSign(level.Track, danger, speeds.Min());
            foreach (var (from, to, thing) in things)
                Demand(to < first - k_hidesBefore || from > last + k_hidesBeyond,
                    $"tracks/{stage.Name}.json: at {from:F0}, a {thing} hides the red sign of \"{danger.m_origin.Piece}\". Put other pieces between them.");
        }
    }

    private static float PlaceOfRedSign(Track track, LevelSection danger, float speed)
    {
        if (danger.m_props.Find(prop => prop.IsForPlayer) is { } keg) return danger.m_startPos.X + keg.m_position.X - PowderKeg.WayFromSign(speed);
        track.PlayerSpeed = speed;
        return WarningSign.FindPlace(track, danger) ?? danger.m_startPos.X;
    }

    /// <summary>What hangs over the road, and what bursts, with the coins that fly out of it.</summary>
    private static IEnumerable<(float From, float To, string Thing)> FindHighThings(LevelSection section)
    {
        float start = section.m_startPos.X;
        if (section.m_type is LevelSectionType.WreckingBall or LevelSectionType.DoorDrop) yield return (start, section.m_endPos.X, $"{section.m_type}");
        foreach (var prop in section.m_props)
        {
            if (!prop.m_hangs
                && prop.m_type is not (Prop.PropType.PiggyBank or Prop.PropType.ExplosiveIncendiary or Prop.PropType.ExplosiveShockwave)) continue;
            var coins = section.m_coins.Where(coin => coin.m_lockToProp && coin.m_propToLockTo == prop.m_propID);
            float[] places = [prop.m_position.X, .. coins.Select(coin => coin.m_position.X)];
            yield return (start + places.Min(), start + places.Max(), $"{prop.m_type}");
        }
    }
}
