namespace Quorel.Server;

public sealed record GameServerOptions
{
    /// <summary>The folder of packed content.</summary>
    public required string ContentFolder { get; init; }

    /// <summary>Where players are kept; without a folder they live as long as the server.</summary>
    public string? DataFolder { get; init; }

    /// <summary>The port to listen on; 0 takes any free one.</summary>
    public int Port { get; init; }

    /// <summary>
    /// The profile with which unknown players start: <c>new</c> has to register, <c>fresh</c>, <c>middle</c> and
    /// <c>full</c> are there at once.
    /// </summary>
    public string Profile { get; init; } = "new";

    /// <summary>
    /// The server's time at its first start, on whose day the calendar begins. Later starts go on from there.
    /// </summary>
    public DateTime StartTime { get; init; } = FirstNoon;

    /// <summary>This computer's clock and time zone.</summary>
    public TimeProvider ComputerClock { get; init; } = TimeProvider.System;

    /// <summary>Noon of the day on which the calendar begins in the tables, for tests and plays.</summary>
    public static DateTime FirstNoon => WorldData.CalendarStart.AddHours(12);

    /// <summary>The seed that makes random numbers repeatable; null for real chance.</summary>
    public int? Seed { get; init; }
}
