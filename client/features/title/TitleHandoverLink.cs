namespace Quorel.Features.Title;

/// <summary>For who has no player on this device yet, but one elsewhere.</summary>
public sealed class TitleHandoverLink : Component
{
    [Authored] TouchArea m_btnHandover = null!;
    TitleHandoverMain? m_dialogHandover;

    protected override void Begin() => AppClickSoundEventClick.Get(m_btnHandover.Object).Click += _ =>
    {
        if (m_dialogHandover != null) m_dialogHandover.Dialog!.In();
        else TitleHandoverMain.CreateIn(made => m_dialogHandover = made, null);
    };
}
