using Code = Comm.Api.enStatusCode;
using Message = Quorel.Text.FixedStringAppStringD_Error.ID;

namespace Quorel.Text;

public static partial class SysString
{
    /// <summary>What the player reads about a call that failed.</summary>
    /// <remarks>During maintenance that is the server's own last message.</remarks>
    public static string? GetErrorNetWork(Code statusCode_) => statusCode_ == Code.ServiceUnavailable
        ? ApiCommManager.Instance!.DataStoreReader.LatestDialogMessage
        : MessageOf(statusCode_) is { } id ? GetD_Error(id) : "";

    public static string? GetErrorNetWorkTitle(Code statusCode_) => statusCode_ switch
    {
        Code.DateChanged => GetCommon(Common.DayUpdate),
        Code.ServiceUnavailable => GetCommon(Common.MaintenanceInfo),
        _ => SysString.Error,
    };

    public static string? GetErrorResource(AppResource.ErrorType type_) => type_ switch
    {
        AppResource.ErrorType.Storage or AppResource.ErrorType.Write => GetD_Error(Message.Error_028),
        AppResource.ErrorType.Hash => GetD_Error(Message.Error_029),
        > AppResource.ErrorType.None and <= AppResource.ErrorType.NoObject => GetD_Error(Message.Error_068),
        _ => "",
    };

    static Message? MessageOf(Code code) => code switch
    {
        Code.Unknown => Message.Error_065,
        Code.OK => Message.Error_001,
        Code.BadRequest => Message.Error_002,
        Code.Forbidden => Message.Error_003,
        Code.NotFound => Message.Error_004,
        Code.Conflict => Message.Error_005,
        Code.ChangeAppleJudgeEnv => Message.Error_006,
        Code.SuspendedAccount => Message.Error_007,
        Code.RequiredNewestVersion => Message.Error_008,
        Code.RequiredPlayerInfo => Message.Error_009,
        Code.GetNewRevision or Code.DeniedDebugUserAccess => Message.Error_041,
        Code.InPreparation => Message.Error_042,
        Code.Closed => Message.Error_043,
        Code.Updated => Message.Error_044,
        Code.Used => Message.Error_045,
        Code.NotEnough => Message.Error_046,
        Code.FullMyFriendList => Message.Error_014,
        Code.FullTargetFriendList => Message.Error_015,
        Code.PlayerNotFound => Message.Error_016,
        Code.AlreadyFriend => Message.Error_017,
        Code.AlreadyFriendRequest => Message.Error_018,
        Code.AlreadyNotFriend => Message.Error_019,
        Code.AlreadyFlagged => Message.Error_020,
        Code.ConsumeLimit => Message.Error_047,
        Code.UpperLimit => Message.Error_048,
        Code.NotEnoughItem => Message.Error_021,
        Code.NotEnoughCoin => Message.Error_049,
        Code.ContainedNgword => Message.Error_050,
        Code.NotEnoughDiamond => Message.Error_051,
        Code.NotEnoughFriendPoint => Message.Error_052,
        Code.InvalidReceipt => Message.Error_062,
        Code.InvalidSignature => Message.Error_063,
        Code.DateChanged => Message.Error_064,
        Code.InternalServerError => Message.Error_022,
        Code.GatewayTimeout => Message.Error_023,
        Code.CDNWrong => Message.Error_400,
        Code.PhysicalError => Message.Error_033,
        Code.PhysicalError_RequestProcessingSuccessButError => Message.Error_034,
        Code.PhysicalError_UnexpectedError => Message.Error_035,
        Code.PhysicalError_RequestAborted => Message.Error_036,
        Code.PhysicalError_ConnectionTimedOut => Message.Error_037,
        Code.PhysicalError_RequestProcessingTimedOut => Message.Error_038,
        Code.PhysicalError_RequestAbortedForced => Message.Error_069,
        Code.PhysicalError_RequestIdDifferenceSmall => Message.Error_070,
        Code.ResponseBodyUncompressError => Message.Error_039,
        Code.ClientParseError => Message.Error_061,
        Code.CanNotConnectNetwork => Message.Error_040,
        _ => null,
    };
}
