namespace Quorel.Ui.Core;

/// <summary>Shows its object as long as a caller holds it.</summary>
public class SmartPointerObject : Component
{
    public int Count { get; private set; }
    public bool IsOn => Count > 0;

    public virtual void On()
    {
        Count++;
        Object.Active = true;
    }

    /// <summary>Releases a number of holds. More than there are is no error.</summary>
    public virtual void Off(int count)
    {
        Count = Math.Max(0, Count - count);
        if (Count == 0) Object.Active = false;
    }

    public virtual void ForceOff() => Off(Count);
}
