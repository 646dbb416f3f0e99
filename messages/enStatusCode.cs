/*
 * Puts the server's answers and the client's own failures into one type, so that a caller can
 * branch on a single value.
 */
namespace Comm.Api;

/// <summary>
/// The outcome of a call: the server's own answers, and from 900 what went wrong on the way. The values are fixed.
/// </summary>
public enum enStatusCode
{
    /// <summary>
    /// Zero is what a field of this type holds until it is set, so an unset status reads as Unknown
    /// and not as OK.
    /// </summary>
    Unknown = 0,
    OK = 200,
    BadRequest = 400, Forbidden = 403, NotFound = 404, Conflict = 409,
    /// <summary>
    /// Take the numbers from here and not from HTTP, where Service Unavailable is 503.
    /// </summary>
    InternalServerError = 500, GatewayTimeout = 504, ServiceUnavailable = 530,

    ChangeAppleJudgeEnv = 430, SuspendedAccount = 431, RequiredNewestVersion = 432, RequiredPlayerInfo = 433,
    GetNewRevision = 438, DeniedDebugUserAccess = 439,
    InPreparation = 459, Closed = 461, Updated = 462, Used = 463, NotEnough = 464,
    FullMyFriendList = 465, FullTargetFriendList = 466, PlayerNotFound = 467, AlreadyFriend = 468,
    AlreadyFriendRequest = 469,
    AlreadyNotFriend = 470, AlreadyFlagged = 471, ConsumeLimit = 472, UpperLimit = 473,
    NotEnoughItem = 474, NotEnoughCoin = 475, ContainedNgword = 476, NotEnoughDiamond = 477, NotEnoughFriendPoint = 478,
    InvalidReceipt = 479, InvalidSignature = 480, DateChanged = 481, TimeOver = 482, NotEnoughOhineriPoint = 483,
    PurchaseLimit = 484, CDNWrong = 564, NotEnoughCheerPoint = 485,

    /// <summary>
    /// PhysicalError is the single value 900, so a test for equality misses 901 to 999; a test for
    /// 900 or more covers the group.
    /// </summary>
    PhysicalError = 900, PhysicalError_RequestProcessingSuccessButError = 901, PhysicalError_UnexpectedError = 902,
    PhysicalError_RequestAborted = 903, PhysicalError_ConnectionTimedOut = 904,
    PhysicalError_RequestProcessingTimedOut = 905,
    PhysicalError_RequestAbortedForced = 906, PhysicalError_RequestIdDifferenceSmall = 907,
    ResponseBodyUncompressError = 990, ClientParseError = 991, CanNotConnectNetwork = 999,
}
