namespace Quorel.Engine.Devices;

/// <summary>Real time, or in tests a time that is moved by hand.</summary>
public interface IClock
{
    /// <summary>Seconds since the program began; never goes back.</summary>
    double Seconds { get; }

    /// <summary>The device's date and time, which a player may set at will.</summary>
    DateTimeOffset Now { get; }
}
