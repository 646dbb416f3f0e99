/*
 * Gives the parts of the candidate page their shared vote data, a test for the end of the vote,
 * and a way to open web pages.
 */
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Vote.Select;

/// <summary>A part of the page of all candidates.</summary>
public abstract class EventVoteChrSelectMainBase : CommonAnimatorObject
{
    /// <summary>
    /// Null until SetUp has run, so an override calls base.SetUp before it reads IsOver.
    /// </summary>
    protected EventVoteChrSelectData m_data { get; private set; } = null!;

    protected bool IsOver => m_data.Section == Sys.VoteSection.End;

    public virtual void SetUp(EventVoteChrSelectData data) => m_data = data;

    /// <summary>Opens a web page about this vote.</summary>
    protected void ShowPage(string? url, Words title)
    {
        var page = UIDialogManager.CreateWebViewParameter(animeFinishDel: null,
            UIDialog.ParameterType.EventVote, url ?? "", m_data.EventId, AppSceneEventVoteChrSelect.TagName);
        page.SetTitleText(title.Text().Replace("\n", ""));
        page.InOnce();
    }
}
