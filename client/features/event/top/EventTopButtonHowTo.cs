namespace Quorel.Features.Event.Top;

/// <summary>Opens the help pages of this kind of event again.</summary>
public sealed class EventTopButtonHowTo : CommonButton
{
    public void Init(EventTopSubTutorial subTutorial) => SetDelegate(_ => subTutorial.In());
}
