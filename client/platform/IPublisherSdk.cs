namespace Quorel.Platform;

/// <summary>
/// The publisher's library, which lies outside the program: named operations with plain arguments. It answers later,
/// with messages to
/// <see cref="QxSdkManagerAndroid.NativeMessageHandler"/>. It stands as a component beside the account.
/// </summary>
public interface IPublisherSdk
{
    /// <param name="bridge">The class that is called; editions of another operator have their own.</param>
    string? Call(string bridge, string method, params object?[] arguments);

    /// <summary>The title is there, and waits for a tap that logs in.</summary>
    void AtTitle() { }
}
