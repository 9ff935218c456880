/*
 * Replays the flat steps kept by CanvasOrder, working out for each group or clip the combined
 * state that graphics beneath it inherit. Subclasses receive each graphic with that state through
 * Meet.
 */
namespace Engine;

/// <summary>Inherited state: what the groups and clips above a graphic do to it.</summary>
internal readonly record struct Surroundings(float Alpha, bool BlocksPointer, Rect? Clip)
{
    public static readonly Surroundings None = new(1, true, null);

    /// <summary>
    /// Alpha multiplies on the way down: 0.5 outside, a group's 0.8 and a Retreat of 0.25 give 0.3.
    /// </summary>
    public Surroundings Below(Group group) =>
        group.IsRunning ? this with { Alpha = Alpha * group.Alpha * (1 - group.Retreat), BlocksPointer = BlocksPointer && group.BlocksPointer } : this;

    public Surroundings Below(Clip clip)
    {
        if (!clip.IsRunning) return this;
        var area = clip.Box.AreaOnCanvas;
        return this with { Clip = Clip is { } outer ? outer.Intersect(area) : area };
    }
}

/// <summary>Meets every visible graphic in the order in which they are drawn.</summary>
internal abstract class CanvasWalk
{
    private Surroundings[] m_around = [];

    protected void Walk(World world)
    {
        var steps = world.Own<CanvasOrder>().Find(world);
        if (m_around.Length < steps.Length) m_around = new Surroundings[steps.Length * 2];
        for (int i = 0; i < steps.Length; i++)
        {
            ref readonly var step = ref steps[i];
            // Around names an earlier step, so its entry was written in this same walk; leftovers
            // from former walks are never read.
            var around = step.Around < 0 ? Surroundings.None : m_around[step.Around];
            if (step.Graphic != null) Meet(step.Graphic, around);
            else m_around[i] = step.Group != null ? around.Below(step.Group) : around.Below(step.Clip!);
        }
    }

    protected abstract void Meet(Graphic graphic, in Surroundings around);
}
