namespace Quorel.Messages;

/// <summary>
/// A player's progress in a mission of any list. The generator implements this for every record with a clear_count and
/// a receipt_flag.
/// </summary>
public interface IMission
{
    int Id { get; set; }
    int Count { get; set; }
    bool IsDone { get; set; }
    bool IsReceived { get; set; }
}
