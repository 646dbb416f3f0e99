/*
 * Tells how a transfer stands; PageView uses the body only of a Finished one.
 */
namespace Quorel.Engine.Net;

public enum TransferState { Running, Finished, Failed, Aborted, ConnectionTimedOut, TimedOut }
