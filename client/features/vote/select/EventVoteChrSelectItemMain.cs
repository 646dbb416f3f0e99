/*
 * Fills one row of the candidate list from the vote data that the scene holds, using the index
 * that the scroll view passes in. A tap goes to the EventVoteChrSelectMainList found above the
 * row, which closes the page and opens the candidate's own.
 */
using Quorel.Features.Lesson;

namespace Quorel.Features.Vote.Select;

/// <summary>A candidate in the list.</summary>
public sealed class EventVoteChrSelectItemMain : CommonCamScrollViewItem
{
    [Authored] Picture m_texture = null!;
    [Authored] Sprite m_strip = null!;
    [Authored] Label m_name = null!;
    [Authored] SceneObject m_markUp = null!, m_markTitle = null!;
    [Authored] CommonButton m_button = null!;

    public override void InsideCallBack(int index)
    {
        var vote = AppSceneEventVoteChrSelect.Instance!.Data;
        if (vote.GetChara(index) is not { } candidate) return;
        m_texture.Texture = EventVoteChrSelectData.GetIcon(candidate.charaId);
        LessonMainDataAsset.TintPlate(m_strip, candidate.charaId, AppSceneEventVoteChrSelect.TagName);
        m_name.Text = SysString.GetCharaFirstName(candidate.charaId);
        // A rise stays in the data after the vote, so rankUp 1 shows the mark while it runs but
        // not in section End.
        m_markUp.Active = candidate.rankUp > 0 && vote.Section != Sys.VoteSection.End;
        m_markTitle.Active = candidate.getTitle;
        m_button.SetDelegate(_ => Object.FindAbove<EventVoteChrSelectMainList>()!.Choose(candidate));
    }
}
