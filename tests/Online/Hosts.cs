using BobbleRally.Desktop;
using BobbleRally.Server;

namespace BobbleRally.Tests;

/// <summary>A place where the service runs, and the way in which games connect to it.</summary>
internal abstract class Host : IAsyncDisposable
{
    protected string Folder { get; } = Directory.CreateTempSubdirectory("bobble-rally-").FullName;

    public abstract OnlinePlayer Enter(string name);

    public virtual ValueTask DisposeAsync()
    {
        Directory.Delete(Folder, recursive: true);
        return ValueTask.CompletedTask;
    }

    /// <summary>The service inside each game. All games on a machine share its file.</summary>
    public sealed class Embedded : Host
    {
        public override OnlinePlayer Enter(string name)
        {
            var service = new EmbeddedService(Folder, Path.Combine(AppContext.BaseDirectory, "content"),
                (_, text) => Assert.Fail(text)) { HasTestAccounts = true };
            return new OnlinePlayer(name, service, new EmbeddedWeb(service));
        }
    }

    /// <summary>Separate programs with a common database. The players connect to them in turn.</summary>
    public sealed class Programs : Host
    {
        private readonly PostgresServer? m_database;
        private readonly List<ServiceHost> m_programs = [];
        private int m_players;

        private Programs(PostgresServer? database) => m_database = database;

        /// <summary>The options for commands that use the same database.</summary>
        public Server.Options Options => Server.Options.Read(["--data", Folder]) with { Database = m_database?.Connection };

        public static async Task<Programs> Start(int count, PostgresServer? database = null, params string[] options)
        {
            var host = new Programs(database);
            for (int i = 0; i < count; i++)
            {
                var program = new ServiceHost(Server.Options.Read(["--port", "0", "--data", host.Folder, .. options]) with { Database = database?.Connection });
                await program.Start();
                host.m_programs.Add(program);
            }
            return host;
        }

        public Uri Address => AddressOf(0);

        public override OnlinePlayer Enter(string name) => new(name, new RemoteService(AddressOf(m_players++), (_, _) => { }));

        public override async ValueTask DisposeAsync()
        {
            foreach (var program in m_programs) await program.DisposeAsync();
            m_database?.Dispose();
            await base.DisposeAsync();
        }

        public Uri AddressOf(int player) => new(m_programs[player % m_programs.Count].Address.Replace("http", "ws", StringComparison.Ordinal));
    }
}
