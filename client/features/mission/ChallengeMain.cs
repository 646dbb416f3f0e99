/*
 * Keeps the chosen kind of mission in `m_currentType`, on which the receive button, updates and
 * tab presses rely. The scene calls `OnAwake` first, which creates `m_chr` and fills the page
 * through `Select`, and later `OnStart` for the voice and the dialogs. A tab press goes through
 * `onPressTab`, which calls `Select` only for another list that can be shown.
 */
namespace Quorel.Features.Mission;

/// <summary>
/// The page of the missions: three lists, the person who presents them, and below the list what can be received at
/// once.
/// </summary>
public sealed class ChallengeMain : GuidedPage
{
    public const string Path = "Prefab/UI/Challenge/Challenge";

    [Authored] ChallengeTab m_tab = null!;
    [Authored] ChallengeWindow m_window = null!;
    [Authored] ChallengeInfo m_info = null!;
    [Authored] ChallengeLimit m_limitInfo = null!;

    ChallengeChr m_chr = null!;
    ChallengeType m_currentType;

    public void OnAwake(ChallengeType type)
    {
        m_chr = new(this);
        m_tab.OnAwake(type, onPressTab);
        // The type is read at the press, so the button receives for the list shown then, not for
        // the one that opened first.
        m_info.OnAwake(() => ChallengeUtil.RequestReceive(m_currentType));
        Select(type);
    }

    public void OnStart() => In(() =>
    {
        m_chr.PlayVoice(m_currentType);
        if (AppSceneChallenge.Instance!.SubTutorial is { } helpPages)
            helpPages.In(ChallengeUtil.InClearTask, reportsAsSeen: true);
        else ChallengeUtil.InClearTask();
    });

    /// <summary>
    /// Keeps the chosen list, and leaves the presenter, the end date and the title as they are.
    /// </summary>
    public void Refresh()
    {
        m_tab.Refresh();
        m_info.Setup(m_currentType);
        m_window.OnFilter(m_currentType);
    }

    public void EndScreen(Action finishDel) => Leave(finishDel);

    /// <summary>
    /// Plays no voice: at the opening that waits for `OnStart`, while `onPressTab` does it right
    /// after.
    /// </summary>
    void Select(ChallengeType type)
    {
        m_currentType = type;
        m_window.OnSelect(type);
        m_chr.SetTexture(type);
        m_info.Setup(type);
        m_limitInfo.Show(type);
        ChallengeUtil.SetTitleBar(type);
    }

    /// <summary>
    /// A press on the tab of the current list changes nothing, so the voice doesn't start again.
    /// </summary>
    void onPressTab(ChallengeType challengeType, CommonTabButton.State state)
    {
        if (state == CommonTabButton.State.GreyedOut) ChallengeDialogManager.TellLimitedMissionsAreOver();
        else if (challengeType == ChallengeType.Limited && SysMaster.LimitedTasks.Length == 0)
        {
            // The limited missions have ended while the page was open, so the tab before stays selected.
            m_tab.SelectOneButton((int)m_currentType);
            m_tab.Refresh();
            ChallengeDialogManager.TellLimitedMissionsAreOver();
        }
        else if (challengeType != m_currentType)
        {
            Select(challengeType);
            m_chr.PlayVoice(challengeType);
        }
    }
}
