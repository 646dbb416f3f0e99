using System.Diagnostics.CodeAnalysis;

namespace Quorel.Engine.Scenes;

/// <summary>Something that can be discarded while other code still refers to it.</summary>
public interface IMortal
{
    bool IsDiscarded { get; }
}

public static class Alive
{
    /// <summary>The object, or null once it was discarded: <c>m_dialog.LiveOrNull()?.Close()</c>.</summary>
    public static T? LiveOrNull<T>(this T? thing) where T : class, IMortal =>
        thing is { IsDiscarded: false } ? thing : null;

    public static bool IsLive([NotNullWhen(true)] this IMortal? thing) => thing is { IsDiscarded: false };
}
