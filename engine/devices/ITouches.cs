namespace Quorel.Engine.Devices;

public enum TouchPhase { Began, Held, Ended }

/// <summary>One finger, or the mouse's left button, in window pixels from the lower left.</summary>
public readonly record struct Touch(int Id, Vector2 Place, TouchPhase Phase);

/// <summary>Keys that the game knows besides typed letters.</summary>
public enum Key { Escape, Enter, Backspace, Delete, Left, Right, Home, End, Tab, Paste }

/// <summary>What the player's hands do, read once a frame.</summary>
public interface ITouches
{
    /// <summary>Fingers on the screen in this frame, those that have just left included.</summary>
    ReadOnlySpan<Touch> Fingers { get; }

    /// <summary>Where the mouse points, also without a button; null where there is none.</summary>
    Vector2? Pointer { get; }
    float Wheel { get; }

    /// <summary>Shows whether the mouse is over something that can be pressed.</summary>
    void SetPointer(bool isOverButton) { }

    /// <summary>Letters typed since the last frame.</summary>
    ReadOnlySpan<char> TypedLetters { get; }

    /// <summary>Returns how often a key was pressed since the last frame.</summary>
    int CountPresses(Key key);
    bool IsPressed(Key key) => CountPresses(key) > 0;

    /// <summary>Reads the devices; called at the start of a frame.</summary>
    void Read();
}
