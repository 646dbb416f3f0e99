/*
 * Moves a player's data between devices, by a code or by a linked SNS account. TransferChange
 * gives out codes, TransferCheck and TransferRegister use them, and the Sns methods send calls
 * without parameters.
 */
namespace Quorel.Net.Requests;

public static class SysRequestHandover
{
    /// <summary>Asks for the player's first handover code, which counts for a mission.</summary>
    public static void Confirmation(Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.TransferChange, callback, new() { task_rookie_flag = 1 });

    /// <summary>Asks for another handover code.</summary>
    public static void Publication(Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.TransferChange, callback, new()); // asks for a new code

    /// <summary>
    /// Sends the same two values as Register but through TransferCheck. A code belongs to a public
    /// id, so both are needed.
    /// </summary>
    public static void Check(uint publicId, string transferCode, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.TransferCheck, callback, new() { public_id = publicId, transfer_code = transferCode });

    public static void SnsChange(Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.TransferSnschange, callback);

    public static void SnsCancel(Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.TransferSnscancel, callback);

    /// <summary>
    /// Sends the code through TransferRegister, the call that carries out the handover rather than
    /// checking it.
    /// </summary>
    public static void Register(uint publicId, string transferCode, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.TransferRegister, callback,
            new() { public_id = publicId, transfer_code = transferCode });

    public static void SnsRegister(Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.TransferSnsregister, callback);
}
