/*
 * Joins two numbers with a slash, so 3 and 10 give "3/10".
 */
namespace Quorel.Features.Event.Top;

public sealed class EventTopLabelCurrentAndMax : CommonLabelObject
{
    public void Init(int current, int max) => SetLabel($"{current}/{max}");
}
