namespace Quorel.Net.Requests;

public static class SysRequestBox
{
    public static void Get(long[] boxNoList, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.BoxGet, callback, new Api.Box.Get.Request.Main { box_no_list = boxNoList });

    public static void List(Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.BoxList, callback);

    public static void History(Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.BoxHistory, callback);
}
