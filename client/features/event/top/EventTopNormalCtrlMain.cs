/*
 * Runs the column in two steps: Init stores the event's row and sets up the buttons, then Show
 * fills the parts from that row and can be repeated. Init has to come first, because Show passes
 * the stored row on. Subclasses add to either step, or replace how the open and closed parts are
 * switched.
 */
using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

/// <summary>How the player stands in an event, and the ways to its story and on stage. Some kinds have more.</summary>
public class EventTopNormalCtrlMain : CommonAnimatorObject
{
    [Authored] EventTopCtrlOpenOrClose m_ctrlOpenOrClose = null!;
    [Authored] EventTopNormalCtrlNormalOrSeason m_ctrlNormalOrSeason = null!;
    [Authored] EventTopCtrlNextReward m_ctrlNextReward = null!;
    /// <summary>
    /// May be null, like the other nullable parts; calls to it are then skipped.
    /// </summary>
    [Authored] EventTopCtrlRankingLabel? m_ctrlRanking;
    [Authored] EventTopButtonRewardList m_btnRewardList = null!;
    [Authored] EventTopButtonHowTo m_btnHowTo = null!;
    [Authored] EventTopButtonRanking? m_btnRanking;
    [Authored] CommonButton m_btnPresent = null!;
    [Authored] EventTopCtrlEvStory? m_ctrlEvStory;
    [Authored] EventTopCtrlEvActing? m_ctrlEvActing;

    protected MEventObject m_mEvent { get; private set; } = null!;

    public virtual void Init(MEventObject row, EventTopSubTutorial subTutorial)
    {
        m_mEvent = row;
        m_btnRewardList.Init(row.event_id);
        m_btnHowTo.Init(subTutorial);
        m_btnRanking?.Init(row.event_id);
        m_btnPresent.SetDelegate(static _ => AppSceneEventTop.Leave(ScreenType.Mypage_Pressent_List));
    }

    /// <summary>Also when the event has ended, or the player's points have grown.</summary>
    public virtual void Show(bool open)
    {
        ShowParts(m_ctrlOpenOrClose, open);
        m_ctrlNormalOrSeason.Init(m_mEvent);
        m_ctrlRanking?.Init(open);
        // After the end, the next reward, story and acting parts aren't updated and keep what they
        // last showed.
        if (!open) return;
        m_ctrlNextReward.Init(m_mEvent);
        m_ctrlEvStory?.Init(m_mEvent);
        m_ctrlEvActing?.Init(m_mEvent);
    }

    /// <summary>
    /// Show calls this before it fills the other parts, so an override can choose differently what
    /// is visible.
    /// </summary>
    protected virtual void ShowParts(EventTopCtrlOpenOrClose parts, bool open) => parts.Init(open);
}
