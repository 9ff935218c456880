using System.Diagnostics;

namespace BobbleRally.Tests;

/// <summary>
/// A real PostgreSQL server with a temporary folder, and a socket in it. A free port would be taken by one of the many connections of other tests
/// before the server is ready for it.
/// </summary>
internal sealed class PostgresServer : IDisposable
{
    public const string k_absence = "There is no PostgreSQL on this machine. \"./test --database\" installs it.";

    private const int k_patience = 300;         // seconds: on a busy machine, a start takes long

    private readonly string m_folder = Directory.CreateTempSubdirectory("bobble-rally-db-").FullName, m_programs;

    public PostgresServer()
    {
        m_programs = FindPrograms() ?? throw new InvalidOperationException("There is no PostgreSQL.");
        // PostgreSQL refuses to run as root, so it runs as the user that its package has created.
        if (Environment.IsPrivilegedProcess) Run("chown", $"postgres \"{m_folder}\"");
        Run("initdb", $"-D \"{m_folder}/data\" -U rally --auth=trust --no-sync");
        Start();
    }

    public static bool IsInstalled => FindPrograms() != null;

    public string Connection => $"Host={m_folder};Username=rally;Database=postgres";

    public void Start() =>
        Run("pg_ctl", $"-D \"{m_folder}/data\" -w -t {k_patience} -l \"{m_folder}/log\" -o \"-h '' -k '{m_folder}' -c fsync=off\" start");

    public void Stop() => Run("pg_ctl", $"-D \"{m_folder}/data\" -t {k_patience} -m immediate stop");

    /// <summary>Creates another database.</summary>
    /// <returns>The connection string.</returns>
    public string MakeDatabase(string name)
    {
        Run("createdb", $"-h \"{m_folder}\" -U rally {name}");
        return Connection.Replace("Database=postgres", $"Database={name}", StringComparison.Ordinal);
    }

    public void Dispose()
    {
        Stop();
        Directory.Delete(m_folder, recursive: true);
    }

    private static string? FindPrograms() => !Directory.Exists("/usr/lib/postgresql") ? null
        : Directory.GetDirectories("/usr/lib/postgresql").Select(version => Path.Combine(version, "bin"))
            .LastOrDefault(folder => File.Exists(Path.Combine(folder, "initdb")));

    private void Run(string program, string arguments)
    {
        bool isDatabase = program != "chown";
        if (isDatabase) program = Path.Combine(m_programs, program);
        if (isDatabase && Environment.IsPrivilegedProcess)
        {
            arguments = $"-u postgres -- {program} {arguments}";
            program = "runuser";
        }
        // Into a file: reading it from here would block, because the server keeps it open.
        string output = m_folder + ".txt";
        using var process = Process.Start(new ProcessStartInfo("sh", ["-c", $"{program} {arguments} >'{output}' 2>&1"]) { WorkingDirectory = "/" })!;
        process.WaitForExit();
        string said = File.ReadAllText(output);
        File.Delete(output);
        if (process.ExitCode != 0) throw new InvalidOperationException($"{program} {arguments} has failed: {said}");
    }
}
