/*
 * Sends the chosen program's id to the server through the ProgramSelect call.
 */
namespace Quorel.Net.Requests;

public static class SysRequestActing
{
    public static void SelectProgram(int programId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.ProgramSelect, callback, new() { program_id = programId });
}
