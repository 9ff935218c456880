// Messages by channels, which can be switched off one by one. Listeners hear every message, printed or not.
using System.Diagnostics;
using System.Text;
using Engine;

namespace BobbleRally;

public delegate void LogHandler(string message, string[] channels, bool willPrint);
public delegate void LogExceptionHandler(Exception exception, string[] channels, bool willPrint);

public sealed partial class BraskCore
{
    public const string k_sDefaultChannel = "Default";
    public const string k_sSystemChannel = "System";

    private readonly Dictionary<string, bool> m_dictLogChannels = [];

    [ForPhones] public static event LogHandler? LogEvent
    {
        add => Listeners.Message += value;
        remove => Listeners.Message -= value;
    }

    [ForPhones] public static event LogHandler? LogWarningEvent
    {
        add => Listeners.Warning += value;
        remove => Listeners.Warning -= value;
    }

    [ForPhones] public static event LogHandler? LogErrorEvent
    {
        add => Listeners.Error += value;
        remove => Listeners.Error -= value;
    }

    [ForPhones] public static event LogExceptionHandler? LogExceptionEvent
    {
        add => Listeners.Exception += value;
        remove => Listeners.Exception -= value;
    }

    // Older than the core: others may listen and log before it is there.
    private static LogListeners Listeners => World.Current.Own<LogListeners>();

    /// <summary>Without channels it goes to the default one.</summary>
    public static void Log(string message, params string[] channels) => Log(LogKind.Plain, Listeners.Message, message, channels);

    public static void LogWarning(string message, params string[] channels) => Log(LogKind.Warning, Listeners.Warning, message, channels);

    public static void LogError(string message, params string[] channels) => Log(LogKind.Error, Listeners.Error, message, channels);

    /// <summary>For errors that were caught: logs where they came from, and the calls that have led to this report.</summary>
    public static void LogException(Exception exception, params string[] channels)
    {
        bool willPrint = IsAnyLogChannelActive(channels);
        foreach (var listener in Delegate.EnumerateInvocationList(Listeners.Exception))
        {
            try { listener(exception, channels, willPrint); }
            catch (Exception error) { ReportListener(error); }
        }
        if (willPrint) World.Current.Log(LogKind.Exception, GetStackTrace(exception.ToString(), newLines: true));
    }

    /// <summary>For developers who hunt a fault. Without DEBUG_LOG nothing is built of it, not even the text.</summary>
    [Conditional("DEBUG_LOG")]
    public static void DebugLog(string message, params string[] channels) => Log(message, channels);

    public static void LogStackTrace(string title, params string[] channels) => LogWarning(GetStackTrace(title, newLines: true), channels);

    [ForPhones] public static void Assert(bool condition, string message)
    {
        if (condition) return;
        LogError($"ASSERT failed: {message}");
        LogStackTrace("Stack Trace:");
    }

    /// <summary>How much the game holds at this moment, on every channel.</summary>
    /// <param name="verbose">With all pictures and sounds, the largest first.</param>
    [ForPhones] public static void MemLog(string message, bool verbose = false)
    {
        World.Current.Log(LogKind.Plain, $"MEMLOG {message} mem={GetProcessMemUsed() / 1024}kb");
        if (verbose) LogAssets();
    }

    /// <summary>The calls that led here, innermost first.</summary>
    public static string GetStackTrace(string title, bool newLines)
    {
        string ending = newLines ? "\n" : ":::";
        var text = new StringBuilder(title);
        if (newLines && title != "") text.Append('\n');
        foreach (var frame in new StackTrace().GetFrames())
            if (DiagnosticMethodInfo.Create(frame) is { } method) text.Append(method.DeclaringTypeName).Append('.').Append(method.Name).Append(ending);
        return text.ToString();
    }

    /// <summary>Before the core exists everything prints. A channel that isn't known yet is switched on.</summary>
    public static bool IsAnyLogChannelActive(params string[] channels)
    {
        if (!Exists) return true;
        if (channels.Length == 0) return IsLogChannelActive(k_sDefaultChannel);
        foreach (string channel in channels)
            if (IsLogChannelActive(channel)) return true;
        return false;
    }

    /// <summary>Does nothing before the core exists.</summary>
    [ForPhones] public static void SetLogChannelStatus(string channel, bool isActive)
    {
        if (Exists) Get.m_dictLogChannels[channel] = isActive;
    }

    private static void LogAssets()
    {
        var assets = World.Current.Resources.Held.Select(static held => (held.Path, Picture: PictureIn(held.Asset), Sound: held.Asset as AudioClip))
            .Select(static held => (held.Path, held.Picture, Bytes: held.Picture?.Bytes ?? held.Sound?.Bytes ?? 0))
            .Where(static held => held.Bytes > 0).OrderByDescending(static held => held.Bytes).ToList();
        Log($"MEMLOG objects={assets.Count}");
        foreach (var (i, (path, picture, bytes)) in assets.Index())
            Log(picture == null ? $"MEMLOG object {i} name={path} mem={bytes}"
                : $"MEMLOG tex2d {i} name={path} dim={picture.Width}x{picture.Height} mem={bytes}");
        Log($"MEMLOG mem={assets.Sum(static asset => asset.Bytes)}");
    }

    private static Texture? PictureIn(object asset) => asset as Texture ?? (asset as Sprite)?.Texture;

    private static bool IsLogChannelActive(string channel)
    {
        var channels = Get.m_dictLogChannels;
        if (!channels.TryGetValue(channel, out bool isActive)) channels[channel] = isActive = true;
        return isActive;
    }

    private static void Log(LogKind kind, LogHandler? listeners, string message, string[] channels)
    {
        bool willPrint = IsAnyLogChannelActive(channels);
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(message, channels, willPrint); }
            catch (Exception error) { ReportListener(error); }
        }
        if (willPrint) World.Current.Log(kind, message);
    }

    // The code that logs mustn't fail because a listener does.
    private static void ReportListener(Exception error) =>
        World.Current.ReportFailure("BraskCore: a log listener", error);

    private sealed class LogListeners
    {
        public LogHandler? Message { get; set; }
        public LogHandler? Warning { get; set; }
        public LogHandler? Error { get; set; }
        public LogExceptionHandler? Exception { get; set; }
    }
}
