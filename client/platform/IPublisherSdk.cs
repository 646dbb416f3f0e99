namespace Quorel.Platform;

/// <summary>
/// The publisher's library outside the program, a component beside the account. Its operations are called by name. It
/// answers later, with messages to <see cref="QxSdkManagerAndroid.NativeMessageHandler"/>.
/// </summary>
public interface IPublisherSdk
{
    /// <param name="bridge">The class that is called; editions of another operator have their own.</param>
    string? Call(string bridge, string method, params object?[] arguments);

    /// <summary>Called when the title is there and waits for the tap that logs in.</summary>
    void OnTitleShown() { }
}
