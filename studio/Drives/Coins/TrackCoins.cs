using System.Numerics;

namespace BobbleRally.Studio;

/// <summary>What lies on a track.</summary>
internal static class TrackCoins
{
    /// <summary>All but what hangs by a prop.</summary>
    public static IEnumerable<(LevelSection Section, LevelSection.Coin Coin, Vector2 Place)> CoinsOf(this Track track) =>
        from section in track.m_levelSections
        from coin in section.m_coins
        where !coin.m_lockToProp
        let place = track.PlaceOf(section, coin.m_position, isOnGround: true)
        select (section, coin, new Vector2(place.X, place.Y));

    /// <summary>The cans of fuel.</summary>
    public static IEnumerable<Vector2> CansOf(this Track track) =>
        from section in track.m_levelSections
        from can in section.m_fuel
        let place = track.PlaceOf(section, can.m_position, isOnGround: true)
        select new Vector2(place.X, place.Y);

    /// <summary>Players have to look for a red sign there, not for coins.</summary>
    public static bool IsWhereToBrake(this LevelSection section) => section.m_origin.Piece?.Split(' ') is ["powder", ..] or ["drawbridge", "up", ..];

    /// <summary>These coins are only for players who have waited on the catapult's plate.</summary>
    public static bool IsForWhoWaits(this LevelSection section) => section.m_origin.Piece?.Split(' ')[0] is "catapult" or "throw";
}
