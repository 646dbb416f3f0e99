namespace Quorel.Features.Event.Ranking;

/// <summary>Has a second line below its caption: what for, and that there are rewards.</summary>
public sealed class EventRankingCommonButton : CommonButton
{
    [Authored] Label m_label2 = null!;

    public void SetLabel2(string text) => m_label2.Text = text;
}
