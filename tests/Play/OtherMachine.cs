using System.Diagnostics;

namespace BobbleRally.Play;

/// <summary>Machines that aren't at hand. <c>studio/machines</c> makes them up.</summary>
internal static class OtherMachine
{
    /// <summary>They are libraries for Linux that have to be compiled.</summary>
    public static bool IsPossible => OperatingSystem.IsLinux() && File.Exists("/usr/bin/cc");

    /// <summary>The variables with which the game runs as on this machine.</summary>
    public static Dictionary<string, string> Like(string machine)
    {
        string[] values = Run("like", $"{machine} printenv LD_PRELOAD MACHINE").Split('\n');
        return new() { ["LD_PRELOAD"] = values[0], ["MACHINE"] = values[1] };
    }

    /// <summary>Returns what the script prints.</summary>
    /// <param name="pad">The folder of a made-up gamepad.</param>
    public static string Run(string script, string arguments, string pad = "")
    {
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "machines", script), arguments) { RedirectStandardOutput = true };
        if (pad != "") start.Environment["PAD"] = pad;
        using var process = Process.Start(start)!;
        string answer = process.StandardOutput.ReadToEnd().Trim();
        process.WaitForExit();
        Assert.Equal(0, process.ExitCode);
        return answer;
    }
}
