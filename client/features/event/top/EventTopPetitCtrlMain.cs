using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

/// <summary>Leads to the main story and to the board, since all experience counts.</summary>
public sealed class EventTopPetitCtrlMain : EventTopNormalCtrlMain
{
    [Authored] EventTopPetitCtrlMainStory m_ctrlMainStory = null!;
    [Authored] EventTopPetitButtonActing m_btnActing = null!;

    public override void Init(MEventObject row, EventTopSubTutorial subTutorial)
    {
        base.Init(row, subTutorial);
        m_btnActing.Init();
    }

    public override void Show(bool open)
    {
        base.Show(open);
        if (open) m_ctrlMainStory.Init();
    }
}
