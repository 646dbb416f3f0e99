/*
 * Lists the candidates by index and leads from a tapped row to that candidate's page. ClickItem
 * stores the action that closes the page, and Choose hands it the scene change to run afterwards.
 */
using Quorel.Features.Vote.Chara;

namespace Quorel.Features.Vote.Select;

/// <summary>The list of all candidates.</summary>
public sealed class EventVoteChrSelectMainList : EventVoteChrSelectMainBase
{
    [Authored] Label m_title = null!;
    [Authored] CommonCamScrollView m_camera = null!;

    Action<Action>? m_moveDel;
    Action<Action>? ClosePage => m_moveDel;

    /// <param name="closePage">Closes the page, then runs the given action.</param>
    public void ClickItem(Action<Action> closePage) => m_moveDel = closePage;

    public override void SetUp(EventVoteChrSelectData data)
    {
        base.SetUp(data);
        m_title.Text = (IsOver ? Ev_Vo_Heading02 : Ev_Vo_Heading01).Text();
        // Rows get only indexes: 3 candidates give 0, 1 and 2, which each row looks up with
        // GetChara.
        m_camera.OnStart(EventVoteChrSelectData.PathListItem,
            [.. Enumerable.Range(0, data.CharaLength)], AppSceneEventVoteChrSelect.TagName);
    }

    public void Choose(EventVoteChrSelectData.CharaData candidate) =>
        ClosePage?.Invoke(() => AppSceneEventVoteChrMain.SceneNext(m_data.EventId, candidate.charaId));
}
