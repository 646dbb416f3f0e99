namespace Quorel.Messages;

/// <summary>
/// How far a player is with a mission of any list. The generator gives this to every record with a clear_count and a
/// receipt_flag.
/// </summary>
public interface IMission
{
    int Id { get; set; }
    int Count { get; set; }
    bool IsDone { get; set; }
    bool IsReceived { get; set; }
}
