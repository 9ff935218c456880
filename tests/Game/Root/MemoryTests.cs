using System.Runtime.CompilerServices;
using BobbleRally.Studio;
using Engine;

namespace BobbleRally.Tests;

/// <summary>Whoever plays for a whole evening must not need more and more memory: what has been destroyed is held by nobody.</summary>
public sealed class MemoryTests
{
    private readonly ConditionalWeakTable<SceneObject, object?> m_seen = [];

    [Fact]
    public void No_stage_stays_when_all_have_been_loaded_twice()
    {
        using var game = HeadlessGame.Open();
        game.LetPlayerIn();
        game.Run(0.5);
        foreach (var stage in Game.SetLibrary.Stages.Concat(Game.SetLibrary.Stages))
        {
            Game.LoadStage(stage, saveAsLastLoadedStage: false);
            game.RunUntil(() => Game.Level is { IsInitiated: true } level && level.StageInfo == stage);
            Note(game.World);
        }
        game.World.Frame();
        Assert.Empty(FindRemains());
    }

    /// <summary>Screens keep the camera of the landscape that they showed last. More must not come.</summary>
    [Fact]
    public void No_popup_stays_when_all_have_been_closed()
    {
        using var game = new Day { HasShop = true }.Open();
        Visit(game);
        var remains = FindRemains();
        Assert.InRange(remains.Values.Sum(), 0, 20);
        Visit(game);
        Assert.Equal(remains, FindRemains());
    }

    private void Visit(HeadlessGame game)
    {
        foreach (string name in game.World.Templates.Names.ToArray())
        {
            if (AnyScreen.Show(name, AnyScreen.ContentOf(name)) is not { } shown) continue;
            game.Run(0.5);
            Note(game.World);
            (shown as PopupBase)?.ClosePopup();
            game.Run(0.5);
        }
        game.Run(1);
    }

    private void Note(World world)
    {
        foreach (var root in world.Roots)
            foreach (var it in root.Tree(withInactive: true)) m_seen.AddOrUpdate(it, null);
    }

    /// <summary>The names of all destroyed objects that something still refers to, and how many there are.</summary>
    private Dictionary<string, int> FindRemains()
    {
        GC.Collect();
        return m_seen.Where(static seen => !seen.Key.IsAlive()).CountBy(static seen => seen.Key.Name).ToDictionary();
    }
}
