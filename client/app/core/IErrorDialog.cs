namespace Quorel.Core;

/// <summary>
/// A dialog that holds back screen changes while it is open. It stands as a component beside the screen manager.
/// </summary>
public interface IErrorDialog
{
    bool IsActive { get; }
}
