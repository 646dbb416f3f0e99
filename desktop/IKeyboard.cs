using Raylib_cs;

namespace Quorel.Desktop;

/// <summary>What the window library knows of the keyboard.</summary>
public interface IKeyboard
{
    /// <summary>
    /// Returns the next key that went down since the last frame, also when it is up again;
    /// <see cref="KeyboardKey.Null"/> after the last.
    /// </summary>
    KeyboardKey Next();
    bool IsDown(KeyboardKey key);

    /// <summary>Whether a key is held, and writes its letter once more.</summary>
    bool Repeats(KeyboardKey key);
}
