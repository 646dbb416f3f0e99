namespace Quorel.Net.Requests;

public static class SysRequestHandover
{
    public static void Confirmation(Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.TransferChange, callback,
            new Api.Transfer.Change.Request.Main { task_rookie_flag = 1 });

    public static void Publication(Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.TransferChange, callback, new Api.Transfer.Change.Request.Main());

    public static void Check(uint publicId, string transferCode, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.TransferCheck, callback,
            new Api.Transfer.Check.Request.Main { public_id = publicId, transfer_code = transferCode });

    public static void SnsChange(Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.TransferSnschange, callback);

    public static void SnsCancel(Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.TransferSnscancel, callback);

    public static void Register(uint publicId, string transferCode, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.TransferRegister, callback,
            new Api.Transfer.Register.Request.Main { public_id = publicId, transfer_code = transferCode });

    public static void SnsRegister(Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.TransferSnsregister, callback);
}
