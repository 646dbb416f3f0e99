namespace Quorel.Net.Requests;

public static class SysRequestActing
{
    public static void SelectProgram(int programId, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.ProgramSelect, callback,
            new Api.Program.Select.Request.Main { program_id = programId });
}
