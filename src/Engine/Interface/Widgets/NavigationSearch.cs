using System.Numerics;

namespace Engine;

internal static class NavigationSearch
{
    /// <summary>The usable element that lies best in a direction: in the same outermost canvas, or in another where a pointer could press it.</summary>
    public static Selectable? FindNearest(Selectable from, MoveDirection direction)
    {
        var ahead = Ahead(direction);
        var start = from.Box.AreaOnCanvas;
        var canvas = OutermostCanvas(from);
        Selectable? best = null;
        float bestScore = 0;
        var all = from.World.FindAll<Selectable>();
        for (int i = 0; i < all.Count; i++)
        {
            var candidate = (Selectable)all[i];
            if (candidate == from || candidate.Navigation.Mode == NavigationMode.None || !candidate.IsUsable) continue;
            float score = Score(start, candidate.Box.AreaOnCanvas, ahead);
            if (score <= bestScore || IsHidden(candidate) || OutermostCanvas(candidate) != canvas && IsCovered(candidate)) continue;
            best = candidate;
            bestScore = score;
        }
        return best;
    }

    // From the edge one leaves to the nearest point of the other's middle line: near and straight ahead wins. What lies above or below a
    // wide button isn't beside it, though its middle may be further right.
    private static float Score(Rect start, Rect other, Vector2 ahead)
    {
        var edge = start.Center + ahead * start.Size / 2;
        var way = other.Center - edge;
        if (Vector2.Dot(other.Center - start.Center, ahead) <= 1) return 0;
        float along = Vector2.Dot(way, ahead);
        var aside = new Vector2(ahead.Y, ahead.X);
        float gap = MathF.Abs(Vector2.Dot(way, aside)) - MathF.Abs(Vector2.Dot(other.Size, aside)) / 2;
        if (along < 0 && gap > MathF.Abs(Vector2.Dot(start.Size, aside)) / 2) return 0;
        along = MathF.Max(along, 1);
        float sideways = MathF.Max(gap, 0) * 3 + MathF.Abs(Vector2.Dot(way, aside)) * 0.2f;
        return 1 / (along + sideways);
    }

    private static Vector2 Ahead(MoveDirection direction) => direction switch
    {
        MoveDirection.Left => -Vector2.UnitX,
        MoveDirection.Right => Vector2.UnitX,
        MoveDirection.Up => Vector2.UnitY,
        MoveDirection.Down => -Vector2.UnitY,
        _ => Vector2.Zero,
    };

    private static SceneObject? OutermostCanvas(Selectable selectable)
    {
        SceneObject? outermost = null;
        for (var above = selectable.Owner; above != null; above = above.Parent)
            if (above.Get<Canvas>() != null) outermost = above;
        return outermost;
    }

    /// <summary>By a popup, for instance. Beside the window nothing lies above it, but no pointer gets there.</summary>
    private static bool IsCovered(Selectable selectable)
    {
        var place = selectable.Box.AreaOnCanvas.Center;
        if (OutermostCanvas(selectable)?.Require<Canvas>().Box.AreaOnCanvas.Contains(place) == false) return true;
        var hits = new List<Graphic>();
        EventSystem.Current?.FindHits(place, hits);
        for (var above = hits.FirstOrDefault()?.Owner; above != null; above = above.Parent)
            if (above == selectable.Owner) return false;
        return true;
    }

    private static bool IsHidden(Selectable selectable)
    {
        for (var above = selectable.Owner; above != null; above = above.Parent)
            if (above.Get<Canvas>() is { IsRunning: false }) return true;
        return false;
    }
}
