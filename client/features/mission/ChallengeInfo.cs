namespace Quorel.Features.Mission;

/// <summary>
/// The line below the list of missions: how many of them are done, and the button that receives all rewards.
/// </summary>
public sealed class ChallengeInfo : CommonAnimatorObject
{
    [Authored] Label m_labelMain = null!, m_labelListNum = null!;
    [Authored] CommonButton m_receive = null!;

    public void OnAwake(Action onClick) => m_receive.SetDelegate(_ => onClick());

    public void Setup(ChallengeType challengeType)
    {
        var tasks = ChallengeTask.All(challengeType);
        m_labelMain.Text = SysString.GetChallenge(challengeType switch
        {
            ChallengeType.Weekly => Ch_Text01_2,
            ChallengeType.Limited => Ch_Text01_4,
            _ => Ch_Text01_1
        }) ?? "";
        m_labelListNum.Text = $"{Ch_Number.Text()} {tasks.Count(static task => task.IsClear)}/{tasks.Count}";
        EnableButton(ChallengeUtil.GetNonReceiveIdList(challengeType).Count > 0);
    }

    void EnableButton(bool isEnabled)
    {
        if (isEnabled) m_receive.Enable();
        else m_receive.Disable();
    }
}

/// <summary>The label that says until when the limited missions last.</summary>
public sealed class ChallengeLimit : Component
{
    [Authored] Label m_label = null!;

    public void Show(ChallengeType type)
    {
        var endDate = type == ChallengeType.Limited ? AppSceneChallenge.Instance!.EndDate : null;
        Object.Active = endDate != null;
        m_label.Text = Ch_InfoSet01.Text(endDate);
    }
}

/// <summary>
/// Shows the person who stands beside the list and speaks: Hester, or the actor who presents the limited missions.
/// </summary>
public sealed class ChallengeChr(GuidedPage page)
{
    const int VoiceCueRuvelId = 1, VoiceCueCharaId = 0;

    static int? FindPresenterId(ChallengeType type) =>
        type == ChallengeType.Limited ? AppSceneChallenge.Instance!.CharaID : null;

    public void SetTexture(ChallengeType type)
    {
        if (FindPresenterId(type) is { } presenterId)
            page.Show(SysString.GetChallenge(AppSceneChallenge.Instance!.WelcomeTextId),
                presenterId, AppSceneChallenge.Instance.PathChara);
        else page.Show(Ch_ManagerText.Text());
    }

    public void PlayVoice(ChallengeType type)
    {
        if (FindPresenterId(type) is { } presenterId and not GuidedPage.HesterId)
            page.Say(SysSound.GetChallengeVoice(presenterId), VoiceCueCharaId);
        else page.Say(VoiceCueRuvelId); // Hester speaks herself
    }
}
