namespace Quorel.Server;

public sealed record GameServerOptions
{
    /// <summary>The folder of packed content.</summary>
    public required string ContentFolder { get; init; }

    /// <summary>Where players are kept; without a folder they live as long as the server.</summary>
    public string? DataFolder { get; init; }

    /// <summary>0 takes any free port.</summary>
    public int Port { get; init; }

    /// <summary>How a player whom the server doesn't know starts: <c>new</c> has to register, <c>fresh</c>,
    /// <c>middle</c> and <c>full</c> are there at once.</summary>
    public string Profile { get; init; } = "new";

    /// <summary>
    /// The time at the first start, on whose day the calendar begins. Kept players find the time that has passed since.
    /// </summary>
    public DateTime Start { get; init; } = Noon;

    /// <summary>This computer's clock and time zone.</summary>
    public TimeProvider Computer { get; init; } = TimeProvider.System;

    /// <summary>Noon of the day for which the calendar is written, for tests and plays.</summary>
    public static DateTime Noon => WorldData.Start.AddHours(12);

    /// <summary>Makes chance repeatable.</summary>
    public int? Seed { get; init; }
}
