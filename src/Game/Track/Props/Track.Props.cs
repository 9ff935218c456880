using System.Numerics;
using Engine;

namespace BobbleRally;

// Props on the track. Each vehicle has its own copies, and only those near a vehicle are active.
public sealed partial class Track
{
    private const float k_propStep = 15;
    private const float k_behind = 20, k_aheadOfPlayer = 60, k_aheadOfOpponent = 40;

    private readonly List<PropObject> m_props = [];
    private float m_playerPositionStepped = float.NaN, m_opponentPositionStepped = float.NaN;

    /// <summary>Null when the section has no such prop.</summary>
    public LevelSection.Prop? GetPropFromID(int levelSectionID, int propID) =>
        m_levelSections.ElementAtOrDefault(levelSectionID)?.m_props.Find(prop => prop.m_propID == propID);

    private void LoadProps()
    {
        m_props.Clear();
        m_playerPositionStepped = float.NaN;
        foreach (var section in m_levelSections)
            foreach (var record in section.m_props) LoadProp(section, record);
    }

    private void LoadProp(LevelSection section, LevelSection.Prop record)
    {
        if (World.Templates.Find($"Prop{record.m_type}") is not { } template)
        {
            World.Log(LogKind.Warning, $"No prop found with name Prop{record.m_type}.");
            return;
        }
        var place = PlaceOf(section, record.m_position - record.HandleOffset, isOnGround: false);
        // The body of a plate ignores the road's random bumps. It is seen on top of them, or they would cover half of it.
        float lift = record.m_type == LevelSection.Prop.PropType.SpringMine ? BumpOn(section, place.X) : 0;
        var coins = section.m_coins.Where(coin => coin.m_lockToProp && coin.m_propToLockTo == record.m_propID);
        AddProp(template, record, place, Truck.PlayerType.Player, lift).m_bank?.Fill([.. coins]);
        if (record.IsPlatform || m_preBuildTrack && !record.IsForPlayer)
            AddProp(template, record, place with { Z = Course.k_lane }, Truck.PlayerType.Opponent, lift);
    }

    /// <param name="lift">How much higher it is seen than it is.</param>
    private PropObject AddProp(Template template, LevelSection.Prop record, Vector3 place, Truck.PlayerType side, float lift)
    {
        var prop = AddAsset(template, Pose.At(place, record.m_rotation)).Require<PropObject>();
        prop.Set(record, side);
        if (EnvironmentData.Find(World, m_environmentType.ToString()) is { Track: { } models })
            foreach (var look in prop.Owner.FindAllBelow<WorldLook>(withInactive: true))
            {
                look.Dress(models);
                if (lift > 0) look.Owner.LocalPosition += lift * Vector3.UnitY;
            }
        prop.Owner.SetActive(false);
        m_props.Add(prop);
        return prop;
    }

    private void ResetProps()
    {
        foreach (var prop in m_props) prop.ResetProp();
        m_playerPositionStepped = float.NaN;
    }

    internal void TuneProps(Truck player)
    {
        foreach (var prop in m_props) prop.UpdateTruckType(player.Name);
    }

    private bool HasPropShow()
    {
        foreach (var prop in m_props)
            if (prop.IsShowBehind) return true;
        return false;
    }

    /// <summary>As in <see cref="Course.HasLoadOverhead"/>.</summary>
    internal bool HasLoadOverhead(float x)
    {
        const float Behind = 8, Ahead = 30;
        foreach (var prop in m_props)
            if (prop.IsLoadOverhead && prop.PositionX > x - Behind && prop.PositionX < x + Ahead) return true;
        return false;
    }

    /// <summary>Updates the active props whenever a vehicle has moved on by a few units.</summary>
    private void UpdateProps(float playerPosition, float opponentPosition)
    {
        float player = k_propStep * MathF.Round(playerPosition / k_propStep), opponent = k_propStep * MathF.Round(opponentPosition / k_propStep);
        if (player == m_playerPositionStepped && opponent == m_opponentPositionStepped) return;
        m_playerPositionStepped = player;
        m_opponentPositionStepped = opponent;
        ActivatePropsPreBuild(player - k_behind, player + k_aheadOfPlayer, opponent - k_behind, opponent + k_aheadOfOpponent);
    }

    /// <summary>
    /// Activates the props within the given stretches, and deactivates all others. Only the opponent's own props
    /// are active within the opponent's stretch.
    /// </summary>
    private void ActivatePropsPreBuild(float leftBoundPlayer, float rightBoundPlayer, float leftBoundOpponent, float rightBoundOpponent)
    {
        bool IsThere(float x, bool isOpponents, float longer = 0, float earlier = 0) =>
            x > leftBoundPlayer - longer && x < rightBoundPlayer + earlier || isOpponents && x > leftBoundOpponent - longer && x < rightBoundOpponent;

        foreach (var prop in m_props)
            prop.Owner.SetActive(
                IsThere(prop.PositionX, prop.PlayerType == Truck.PlayerType.Opponent, prop.m_extendDeactivateRange, prop.m_extendActivateRange));
        if (!m_preBuildTrack) return;       // otherwise there are only a few cars, which move along with the player
        foreach (var car in m_carCrushingControllers) car.Owner.SetActive(IsThere(car.Owner.Position.X, car.Owner.Position.Z > 0));
    }
}
