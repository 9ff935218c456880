using System.Numerics;

namespace Engine.Tests;

/// <summary>A canvas with an event system. Clicks and keys take the same way as those from real devices.</summary>
internal sealed class Stage : IDisposable
{
    public Stage()
    {
        World = new World(new WorldSetup { Log = (_, text) => Log.Add(text) });
        using var visit = World.Enter();
        Canvas = Interface.New<Canvas>("Canvas");
        Events = World.Create("Events", owner =>
        {
            owner.Add<EventSystem>();
            owner.Add<InputModule>();
        }).Require<EventSystem>();
    }

    public World World { get; }
    public Canvas Canvas { get; }
    public EventSystem Events { get; }
    public List<string> Log { get; } = [];

    /// <summary>Adds an element with a picture of 100 by 50 units, so that it can be clicked.</summary>
    public T Add<T>(string name, float x, float y) where T : Component, new()
    {
        var picture = Interface.New<Picture>(name).In(Canvas).At(Corner.BottomLeft, x - 50, y - 25, 100, 50);
        return picture.Owner.Add<T>();
    }

    public void Click(float x, float y)
    {
        Press(x, y);
        Release();
    }

    public void Press(float x, float y)
    {
        MoveTo(x, y);
        World.Input.Feed(Key.MouseLeft, true);
        World.Frame();
    }

    public void Release()
    {
        World.Input.Feed(Key.MouseLeft, false);
        World.Frame();
    }

    public void MoveTo(float x, float y)
    {
        World.Input.FeedPointer(new Vector2(x, 720 - y));
        World.Frame();
    }

    public void Tap(Key key)
    {
        World.Input.Feed(key, true);
        World.Input.Feed(key, false);
        World.Frame();
        World.Frame();
    }

    public void Dispose() => World.Dispose();
}
