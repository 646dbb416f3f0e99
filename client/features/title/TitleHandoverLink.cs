namespace Quorel.Features.Title;

/// <summary>A button for players who are new on this device but have an account on another one.</summary>
public sealed class TitleHandoverLink : Component
{
    [Authored] TouchArea m_btnHandover = null!;
    TitleHandoverMain? m_dialogHandover;

    protected override void Begin() => AppClickSoundEventClick.Get(m_btnHandover.Object).Click += _ =>
    {
        if (m_dialogHandover != null) m_dialogHandover.Dialog!.In();
        else TitleHandoverMain.CreateIn(dialog => m_dialogHandover = dialog, finish: null);
    };
}
