namespace Quorel.Net;

/// <summary>Compares the player's state before a call with the state after its success.</summary>
public interface IRequestHook
{
    void BeforeRequest(enApiType call);
    void AfterRequest(enApiType call);
}

/// <summary>The classes with a hook, in the order in which the hooks run.</summary>
public enum RequestHook { StaticMenu, AppUser, PushServiceManager }
