// Pictures of the screen, for the player's album and for friends.
using System.Collections;
using System.Globalization;
using Engine;

namespace BobbleRally;

public sealed partial class BraskCore
{
    /// <summary>
    /// Into the pictures folder, in place of an older one. It is made smaller until it has at most as many bytes, 0 for any
    /// number. Then tells the file, or none when there is no picture.
    /// </summary>
    public static void TakeScreenshot(string fileName, long maxImageSize = 0, Action<string?>? onComplete = null) =>
        Get.Run(TakePicture(Path.Combine(GetPictureStorageDirectory(), fileName), maxImageSize, onComplete));

    /// <summary>The same as the bytes of a PNG file.</summary>
    [ForPhones] public static void TakeScreenshotBytes(Action<byte[]?> onComplete, long maxImageSize = 0)
    {
        string file = GetGameStorageDirectory() + Path.GetRandomFileName() + ".png";
        Get.Run(TakePicture(file, maxImageSize, taken =>
        {
            byte[]? bytes = taken == null ? null : File.ReadAllBytes(taken);
            File.Delete(file);
            onComplete(bytes);
        }));
    }

    /// <summary>Beside those that are there: shot0001.png, shot0002.png.</summary>
    [ForPhones] public static void SaveScreenshotToPhotoAlbum(string fileName, long maxImageSize = 0, Action<string?>? onComplete = null) =>
        TakeScreenshot(CreateNumberedFilenameInPhotoStorage(fileName), maxImageSize, onComplete);

    /// <summary>One more than the highest number behind the same name.</summary>
    public static string CreateNumberedFilenameInPhotoStorage(string fileName)
    {
        string name = Path.GetFileNameWithoutExtension(fileName), ending = Path.GetExtension(fileName);
        int highest = 0;
        foreach (string file in Directory.EnumerateFiles(GetPictureStorageDirectory(), $"{name}*{ending}"))
        {
            string behind = Path.GetFileNameWithoutExtension(file)[name.Length..];
            if (int.TryParse(behind, NumberStyles.None, CultureInfo.InvariantCulture, out int number)) highest = Math.Max(highest, number);
        }
        return $"{name}{highest + 1:0000}{ending}";
    }

    /// <summary>The size that the file has in the end; 0 for one that isn't there.</summary>
    public static long RestrictImageFileSize(string file, long maxImageSize)
    {
        if (!File.Exists(file))
        {
            LogError($"Image file not found at {file}", k_sSystemChannel);
            return 0;
        }
        while (new FileInfo(file).Length > maxImageSize && PngFile.Halve(file)) { }
        return new FileInfo(file).Length;
    }

    private static IEnumerator TakePicture(string file, long maxImageSize, Action<string?>? onComplete)
    {
        var screenshot = World.Current.Screen.SaveScreenshot(file + ".new.png");
        yield return screenshot;
        if (screenshot.IsSaved && maxImageSize > 0) RestrictImageFileSize(screenshot.File, maxImageSize);
        bool isTaken = screenshot.IsSaved && PutInPlace(screenshot.File, file);
        Log(isTaken ? $"BraskCore.TakeScreenshot: Screenshot taken {file}" : "BraskCore.TakeScreenshot: Failed to take screenshot.", k_sSystemChannel);
        onComplete?.Invoke(isTaken ? file : null);
    }

    // Taken beside and moved over: a failure leaves the older picture alone.
    private static bool PutInPlace(string taken, string file)
    {
        try
        {
            File.Move(taken, file, overwrite: true);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            LogException(error);
            return false;
        }
    }
}
