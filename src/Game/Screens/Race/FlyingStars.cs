using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Each star that the player wins flies from the leaderboard to its place in the row.</summary>
internal sealed class FlyingStars(Component screen, StarRow row)
{
    private const float k_size = 62;

    private readonly List<UIStarSpinObject> m_starSpinObjects = [];

    public bool AreMoving => m_starSpinObjects.Count > 0 || row.IsMoving;

    public IEnumerator AwardStar(Vector2 from)
    {
        if (row.FindFree() is not { } slot)
        {
            BraskCore.LogError("[UIEndOfRunScreen] - Trying to award a star during the leaderboard animation when no more stars exist, this shouldn't happen.");
            yield break;
        }
        var star = Kit.Icon("star", "Flying star").In(screen).At(Corner.Middle, 0, 0, k_size, k_size).Owner.Add<UIStarSpinObject>();
        star.Owner.Position = new Vector3(from, 0);
        star.Transition(slot.Owner.Position);
        m_starSpinObjects.Add(star);
        while (star.HasTarget) yield return null;
        m_starSpinObjects.Remove(star);
        star.Owner.Destroy();
        row.Land(slot, isNew: true);
        Game.FrontEndAudio.StarWon.Play();
    }

    public void Remove()
    {
        foreach (var star in m_starSpinObjects) star.Owner.Destroy();
        m_starSpinObjects.Clear();
    }
}
