using Comm.Core.Api.GenericObjects.Master;
using Quorel.Features.Cards;
using Words = Quorel.Text.FixedStringAppStringShowUnitSel.ID;

namespace Quorel.Features.Theater.Casting.Dialogs;

/// <summary>Everybody who could play a role.</summary>
public sealed class PerformanceUnitSelDialogMember(Action<int> clickEvent)
{
    UIDialogSelectActorPerformance? m_dialog;

    /// <param name="boosts">Cards that an event favours are marked.</param>
    /// <param name="role">Half of the joke is who gets which.</param>
    public void In(List<MEventBoostCardObject> boosts, string role)
    {
        m_dialog ??= UIDialogManager.CreateSelectActorPerformance(clickEvent, null, App.UI.Front, AppScenePerformanceUnitSel.TagName);
        m_dialog.SetTitleText(Words.Sh_WhoPlays.Text(role));
        m_dialog.In(boosts);
    }
}
