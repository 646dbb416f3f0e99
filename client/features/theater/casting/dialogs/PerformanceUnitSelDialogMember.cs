using Comm.Core.Api.GenericObjects.Master;
using Quorel.Features.Cards;

namespace Quorel.Features.Theater.Casting.Dialogs;

/// <summary>Everybody who could play a role.</summary>
public sealed class PerformanceUnitSelDialogMember(Action<int> clickEvent)
{
    UIDialogSelectActorPerformance? m_dialog;

    /// <param name="boosts">Cards that an event favours are marked.</param>
    public void In(List<MEventBoostCardObject> boosts)
    {
        m_dialog ??= UIDialogManager.CreateSelectActorPerformance(clickEvent, null, App.UI.Front, AppScenePerformanceUnitSel.TagName);
        m_dialog.In(boosts);
    }
}
