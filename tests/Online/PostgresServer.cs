using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace BobbleRally.Tests;

/// <summary>A real PostgreSQL server with a temporary folder.</summary>
internal sealed class PostgresServer : IDisposable
{
    public const string k_absence = "There is no PostgreSQL on this machine. \"./test --database\" installs it.";

    private readonly string m_folder = Directory.CreateTempSubdirectory("bobble-rally-db-").FullName, m_programs;
    private readonly int m_port = FindFreePort();

    public PostgresServer()
    {
        m_programs = FindPrograms() ?? throw new InvalidOperationException("There is no PostgreSQL.");
        // PostgreSQL refuses to run as root, so it runs as the user that its package has created.
        if (Environment.IsPrivilegedProcess) Run("chown", $"postgres \"{m_folder}\"");
        Run("initdb", $"-D \"{m_folder}/data\" -U rally --auth=trust --no-sync");
        Start();
    }

    public static bool IsInstalled => FindPrograms() != null;

    public string Connection => $"Host=127.0.0.1;Port={m_port};Username=rally;Database=postgres";

    public void Start() => Run("pg_ctl", $"-D \"{m_folder}/data\" -w -l \"{m_folder}/log\" -o \"-p {m_port} -h 127.0.0.1 -k '{m_folder}' -c fsync=off\" start");

    public void Stop() => Run("pg_ctl", $"-D \"{m_folder}/data\" -m immediate stop");

    /// <summary>Creates another database.</summary>
    /// <returns>The connection string.</returns>
    public string MakeDatabase(string name)
    {
        Run("createdb", $"-h 127.0.0.1 -p {m_port} -U rally {name}");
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
        // The output is thrown away. Reading it would block, because the server keeps it open.
        using var process = Process.Start(new ProcessStartInfo("sh", ["-c", $"{program} {arguments} >/dev/null 2>&1"]) { WorkingDirectory = "/" })!;
        process.WaitForExit();
        if (process.ExitCode != 0) throw new InvalidOperationException($"{program} has failed.");
    }

    private static int FindFreePort()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }
}
