/*
 * Runs the game server as a process of its own. Main checks the options, starts a GameServer with
 * them, reports a players' file that had to be restored, then waits for Ctrl+C. It returns 0 after
 * that stop, 1 when the start fails with an expected exception and 2 for wrong arguments.
 */
using System.Net.Sockets;

namespace Quorel.Server;

/// <summary>
/// The server alone: <c>--port N --content FOLDER --data FOLDER --profile NAME</c>, each with a default.
/// </summary>
public static class Program
{
    const int DefaultPort = 8044;
    const int FailureExitCode = 1, WrongArgumentsExitCode = 2;

    public static async Task<int> Main(string[] arguments)
    {
        // A lookup accepts repeated names and yields nothing for a missing one: of "--port 1
        // --port 2" the last value, 2, counts, and without the option the default does.
        var options = arguments.Chunk(2).Where(pair => pair.Length == 2).ToLookup(pair => pair[0], pair => pair[1]);
        string ReadOption(string name, string defaultValue) => options[name].LastOrDefault(defaultValue);
        var profile = ReadOption("--profile", "new");
        // The pairing above drops a last name that has no value, so the odd length has to reveal
        // it. Parsing as ushort limits the port to 0 to 65535.
        if (options.Select(pair => pair.Key).Except(["--port", "--content", "--data", "--profile"]).Any()
            || arguments.Length % 2 == 1 || !ushort.TryParse(ReadOption("--port", $"{DefaultPort}"), out ushort port)
            || !Profiles.IsKnown(profile))
        {
            Console.Error.WriteLine("usage: server [--port N] [--content FOLDER] [--data FOLDER] [--profile NAME]\n"
                + $"A new player starts as one of these: {Profiles.Names}");
            return WrongArgumentsExitCode;
        }
        GameServer server;
        try
        {
            server = await GameServer.Start(new()
            {
                Port = port,
                ContentFolder = ReadOption("--content", Path.Combine(".build", "content")),
                DataFolder = ReadOption("--data", Path.Combine(".build", "players")),
                Profile = profile,
                StartTime = DateTime.Now,
            });
        }
        // A port that is taken or kept for others, content that isn't packed, a folder that can't be written.
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or SocketException)
        {
            Console.Error.WriteLine(e.Message);
            return FailureExitCode;
        }
        // Disposal is awaited when Main returns, so it follows the stop signal.
        await using var runningServer = server;
        if (server.PlayersFileRestoration is { } restoredFile)
        {
            string whatPlayersHave = restoredFile.CopyTime is { } copyTime
                ? $"They go on from {copyTime:d MMMM, H:mm}."
                : "There was no copy, so all begin anew.";
            Console.Error.WriteLine(
                $"The players' file was damaged and is kept as {restoredFile.DamagedPath}. {whatPlayersHave}");
        }
        Console.WriteLine($"Serving at {server.Address}, Ctrl+C ends");
        var stopSignal = new TaskCompletionSource();
        Console.CancelKeyPress += (_, keyPress) =>
        {
            // Without this, Ctrl+C would end the process before Main could go on and dispose of
            // the server.
            keyPress.Cancel = true;
            // A second Ctrl+C may come during disposal, and SetResult would then throw.
            stopSignal.TrySetResult();
        };
        await stopSignal.Task;
        return 0;
    }
}
