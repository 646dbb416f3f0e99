namespace Quorel.Features.Event.Ranking;

/// <summary>A button for rewards, with a second line below its caption.</summary>
public sealed class EventRankingCommonButton : CommonButton
{
    [Authored] Label m_label2 = null!;

    public void SetLabel2(string text) => m_label2.Text = text;
}
