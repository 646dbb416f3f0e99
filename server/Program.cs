namespace Quorel.Server;

/// <summary>The server alone: <c>--port N --content FOLDER --data FOLDER --profile NAME</c>, each with a default.</summary>
public static class Program
{
    const int DefaultPort = 8044;

    public static async Task<int> Main(string[] arguments)
    {
        var given = arguments.Chunk(2).Where(pair => pair.Length == 2).ToDictionary(pair => pair[0], pair => pair[1]);
        if (given.Keys.Except(["--port", "--content", "--data", "--profile"]).Any() || arguments.Length % 2 == 1)
        {
            Console.Error.WriteLine("usage: server [--port N] [--content FOLDER] [--data FOLDER] [--profile new|fresh|middle|full]");
            return 2;
        }
        await using var server = await GameServer.Start(new()
        {
            Port = given.TryGetValue("--port", out var port) ? int.Parse(port) : DefaultPort,
            ContentFolder = given.GetValueOrDefault("--content", Path.Combine(".build", "content")),
            DataFolder = given.GetValueOrDefault("--data", Path.Combine(".build", "players")),
            Profile = given.GetValueOrDefault("--profile", "new"),
        });
        Console.WriteLine($"Serving at {server.Address}, Ctrl+C ends");
        var end = new TaskCompletionSource();
        Console.CancelKeyPress += (_, press) =>
        {
            press.Cancel = true;
            end.TrySetResult();
        };
        await end.Task;
        return 0;
    }
}
