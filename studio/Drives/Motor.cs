namespace BobbleRally.Studio;

/// <summary>Six seconds of each motor, alone on a level road: it idles, pulls away, runs at full speed and coasts.</summary>
internal static class Motor
{
    private const float k_idles = 1.2f, k_drives = 4.6f, k_end = 6;

    public static void Record(string vehicle, string folder)
    {
        using var drive = new Drive(vehicle, Drive.Flat);
        drive.Place(5);
        drive.Run(2);
        using var recording = new Recording(drive.World, Path.Combine(Directory.CreateDirectory(folder).FullName, vehicle));
        for (float now = 0; now < k_end; now += Engine.World.FrameSeconds)
        {
            drive.Truck.RightInput = now is > k_idles and < k_drives;
            recording.AddFrame();
        }
    }
}
