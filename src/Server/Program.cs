// The online service as a program of its own, for players on many machines.
using System.Data.Common;
using System.Globalization;
using System.Net.Sockets;
using BobbleRally.Server;

// Set before the options are read, for this thread and later ones, so that numbers and dates don't
// depend on the machine's language.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
try
{
    var options = Options.Read(args);
    if (options.Command.Count > 0) await Commands.Do(options);
    else await Serve(options);
    return 0;
}
catch (Exception error) when (error is OptionException or IOException or UnauthorizedAccessException or SocketException or DbException)
{
    Console.Error.WriteLine(error.Message);
    // Scripts can tell a wrong command line (2) from a failure of files, network or database (1).
    return error is OptionException ? 2 : 1;
}

static async Task Serve(Options options)
{
    await using var host = new ServiceHost(options);
    await host.Start();
    // Only after Start: until the server listens, host has no address to give, nor an invitation
    // made from it.
    Console.WriteLine($"The online service listens at {host.Address}");
    Console.WriteLine(host.Invitation is { } invitation
        ? $"Send this line to your friends. They paste it in the game's options, under \"Friends\":\n\n    {invitation}\n"
        : "Only players on this machine can connect. For your whole network, add --listen 0.0.0.0.");
    await host.WaitForEnd();
}
