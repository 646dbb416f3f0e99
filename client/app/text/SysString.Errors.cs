/*
 * Chooses the text and title shown for a failed server call, and the text for a failed resource.
 * GetErrorNetWork prefers the server's own words during maintenance and otherwise turns the status
 * code into a text id through MessageOf, which it then looks up with GetD_Error. The title is
 * chosen apart from the text, so a code that needs a special title has to be entered in both
 * places. Nothing is stored here.
 */
using Code = Comm.Api.enStatusCode;

namespace Quorel.Text;

public static partial class SysString
{
    /// <summary>Returns what the player reads about a call that failed.</summary>
    /// <remarks>During maintenance the text is the server's own last message, if there was one.</remarks>
    public static string? GetErrorNetWork(Code statusCode_)
    {
        // The manager is only touched for ServiceUnavailable, because && stops at the first false
        // operand. A null or empty server message falls through to the table, which gives
        // Error_024 for this code.
        if (statusCode_ == Code.ServiceUnavailable
            && ApiCommManager.Instance!.DataStoreReader.LatestDialogMessage is { Length: > 0 } serverMessage)
            return serverMessage;
        // A code without an entry in MessageOf yields an empty string rather than null, so null
        // can only come from GetD_Error itself.
        return MessageOf(statusCode_) is { } id ? GetD_Error(id) : "";
    }

    /// <summary>
    /// Codes without a title of their own share the general error title. A missing text is passed
    /// on as null here, not turned into an empty string.
    /// </summary>
    public static string? GetErrorNetWorkTitle(Code statusCode_) => statusCode_ switch
    {
        Code.DateChanged => GetCommon(Common.DayUpdate),
        Code.ServiceUnavailable => GetCommon(Common.MaintenanceInfo),
        _ => SysString.Error,
    };

    /// <summary>
    /// The range arm goes by the numeric order of the enum. A new member between None and NoObject
    /// gets Error_068 without an arm of its own, while one placed after NoObject gets the empty
    /// text, as None does.
    /// </summary>
    public static string? GetErrorResource(AppResource.ErrorType type_) => type_ switch
    {
        AppResource.ErrorType.Storage or AppResource.ErrorType.Write => GetD_Error(Error_028),
        AppResource.ErrorType.Hash => GetD_Error(Error_029),
        > AppResource.ErrorType.None and <= AppResource.ErrorType.NoObject => GetD_Error(Error_068),
        _ => "",
    };

    /// <summary>
    /// The numbers of the ids follow neither the values nor the order of the codes, so a new code
    /// needs its own arm. GetNewRevision and DeniedDebugUserAccess share Error_041. The result is
    /// nullable so that "no entry" can't be confused with any id.
    /// </summary>
    static FixedStringAppStringD_Error.ID? MessageOf(Code code) => code switch
    {
        Code.Unknown => Error_065,
        Code.OK => Error_001,
        Code.BadRequest => Error_002,
        Code.Forbidden => Error_003,
        Code.NotFound => Error_004,
        Code.Conflict => Error_005,
        Code.ChangeAppleJudgeEnv => Error_006,
        Code.SuspendedAccount => Error_007,
        Code.RequiredNewestVersion => Error_008,
        Code.RequiredPlayerInfo => Error_009,
        Code.GetNewRevision or Code.DeniedDebugUserAccess => Error_041,
        Code.InPreparation => Error_042,
        Code.Closed => Error_043,
        Code.Updated => Error_044,
        Code.Used => Error_045,
        Code.NotEnough => Error_046,
        Code.FullMyFriendList => Error_014,
        Code.FullTargetFriendList => Error_015,
        Code.PlayerNotFound => Error_016,
        Code.AlreadyFriend => Error_017,
        Code.AlreadyFriendRequest => Error_018,
        Code.AlreadyNotFriend => Error_019,
        Code.AlreadyFlagged => Error_020,
        Code.ConsumeLimit => Error_047,
        Code.UpperLimit => Error_048,
        Code.NotEnoughItem => Error_021,
        Code.NotEnoughCoin => Error_049,
        Code.ContainedNgword => Error_050,
        Code.NotEnoughDiamond => Error_051,
        Code.NotEnoughFriendPoint => Error_052,
        Code.InvalidReceipt => Error_062,
        Code.InvalidSignature => Error_063,
        Code.DateChanged => Error_064,
        Code.InternalServerError => Error_022,
        Code.GatewayTimeout => Error_023,
        Code.ServiceUnavailable => Error_024,
        Code.CDNWrong => Error_400,
        Code.PhysicalError => Error_033,
        Code.PhysicalError_RequestProcessingSuccessButError => Error_034,
        Code.PhysicalError_UnexpectedError => Error_035,
        Code.PhysicalError_RequestAborted => Error_036,
        Code.PhysicalError_ConnectionTimedOut => Error_037,
        Code.PhysicalError_RequestProcessingTimedOut => Error_038,
        Code.PhysicalError_RequestAbortedForced => Error_069,
        Code.PhysicalError_RequestIdDifferenceSmall => Error_070,
        Code.ResponseBodyUncompressError => Error_039,
        Code.ClientParseError => Error_061,
        Code.CanNotConnectNetwork => Error_040,
        _ => null,
    };
}
