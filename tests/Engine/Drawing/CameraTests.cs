using System.Numerics;

namespace Engine.Tests.Drawing;

public sealed class CameraTests
{
    // The camera is at z = -10 and looks towards greater z. The window has 1280 x 720 pixels.
    [Theory]
    [InlineData(0, 0, 0, 640, 360)]         // straight ahead
    [InlineData(10, 0, 0, 1000, 360)]       // right of it, at 45 degrees
    [InlineData(0, 10, 0, 640, 0)]          // above it, at the picture's edge
    [InlineData(10, 0, 10, 820, 360)]       // twice as far away
    public void A_point_of_the_world_has_its_place_on_the_screen(float x, float y, float z, float screenX, float screenY)
    {
        using var world = new World(new WorldSetup());
        var camera = world.Create("Camera", camera => camera.Add<Camera>().FieldOfView = 90);
        camera.Pose = Pose.Looking(new Vector3(0, 0, -10), Vector3.Zero);

        var place = camera.Require<Camera>().ToScreen(new Vector3(x, y, z));

        Assert.Equal(new Vector2(screenX, screenY), new Vector2(MathF.Round(place.X), MathF.Round(place.Y)));
        Assert.Equal(z + 10, place.Z, 0.001f);
        var back = camera.Require<Camera>().FromScreen(new Vector2(place.X, place.Y), place.Z);
        Assert.InRange(Vector3.Distance(new Vector3(x, y, z), back), 0, 0.01f);
    }

    [Theory]
    [InlineData(0, 0, 10, true)]
    [InlineData(0, 0, -10, false)]          // behind the camera
    [InlineData(19.7f, 0, 10, true)]        // the edge of the ball is still in the picture
    [InlineData(19.9f, 0, 10, false)]
    [InlineData(0, -11.2f, 10, true)]
    [InlineData(0, -11.6f, 10, false)]
    [InlineData(0, 0, 902, false)]          // too far away
    public void Only_what_reaches_into_the_picture_is_drawn(float x, float y, float z, bool isSeen)
    {
        var view = new View(Pose.Identity, new Vector2(1280, 720), fieldOfView: 90, near: 0.5f, far: 900, isFlipped: false);

        Assert.Equal(isSeen, view.Shows(new Vector3(x, y, z), radius: 1, out _));
    }

    [Theory]
    [InlineData(0, 0, 10, true)]
    [InlineData(28, 0, 10, true)]           // one end is in the picture
    [InlineData(30, 0, 10, false)]          // outside, although its bounding sphere isn't
    [InlineData(-30, 0, 10, false)]
    [InlineData(0, 12, 10, false)]
    [InlineData(0, -12, 10, false)]
    [InlineData(0, 0, 0, true)]             // the camera is inside
    public void What_is_long_is_drawn_only_where_it_reaches_into_the_picture_itself(float x, float y, float z, bool isSeen)
    {
        var view = new View(Pose.Identity, new Vector2(1280, 720), fieldOfView: 90, near: 0.5f, far: 900, isFlipped: false);

        Assert.Equal(isSeen, view.Shows(new Vector3(x, y, z), Vector3.UnitX * 10, Vector3.UnitY / 2, Vector3.UnitZ / 2));
    }
}
