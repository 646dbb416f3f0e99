namespace Quorel.Features.LoginBonus;

/// <summary>The login bonus page of an ordinary day: two actors, the ticket, and the number of days so far.</summary>
public sealed class LoginBonusNormal : LoginBonusPage
{
    const string GreetingCue = "1";

    [Authored, Plays("In1", "In2", "On2", "Off")] Animator m_anime = null!;
    [Authored] Picture m_chrL = null!, m_chrR = null!;
    [Authored] LoginBonusNormalTotal m_total = null!;
    AppCueSheet? m_voice01, m_voice02;

    AppCueSheet? LeftVoice { get => m_voice01; set => m_voice01 = value; }
    AppCueSheet? RightVoice { get => m_voice02; set => m_voice02 = value; }

    public void Init()
    {
        var scene = AppSceneLoginBonus.Instance!;
        var answer = AppSceneLoginBonus.Response;
        ShowPicture(m_chrL, scene.normalCharaID_L == 0 ? "" : SysPath.GetCard10(scene.normalCardID_L));
        ShowPicture(m_chrR, scene.normalCharaID_R == 0 ? "" : SysPath.GetCard10(scene.normalCardID_R));
        m_total.Init();
        m_itemList.Init([.. (answer.m_loginbonus ?? [])
            .Select(static row => new LoginBonusReward(row.type, row.num, row.option_id))],
            answer.u_loginbonus?.login_count ?? 0);
    }

    public void Refresh() => m_total.Refresh();

    protected override void Enter(Action onEntered) => m_anime.Restart("In1", () => m_anime.Restart("In2", onEntered));
    protected override void StampToday(LoginBonusItem today, Action onStamped) => today.InCircle(onStamped);

    protected override void ShowWaitingState()
    {
        LeftVoice = LoadVoice(AppSceneLoginBonus.Instance!.normalCharaID_L);
        LeftVoice?.playVoice(GreetingCue, () =>
        {
            // The actor at the right answers the greeting, unless the player has left the page meanwhile.
            if (CurrentState != State.On) return;
            RightVoice = LoadVoice(AppSceneLoginBonus.Instance!.normalCharaID_R);
            RightVoice?.playVoice(GreetingCue);
        });
        m_anime.Restart("On2");
    }

    protected override void Leave(Action onGone)
    {
        LeftVoice?.stop(GreetingCue, atOnce: true);
        RightVoice?.stop(GreetingCue, atOnce: true);
        m_anime.Restart("Off", onGone);
    }
}

/// <summary>The number of days since the first login, and how many are left to the next large gift.</summary>
public sealed class LoginBonusNormalTotal : Component
{
    [Authored] Label m_labelTotal = null!, m_labelNextBonus = null!, m_rest = null!;

    /// <summary>The words after the number of days that are left.</summary>
    Label DaysLeftCaption => m_rest;
    [Authored] Picture m_textureNextPresent = null!;

    /// <summary>The part about the next large gift, which is hidden when no such gift is left.</summary>
    [Authored] SceneObject m_next = null!;
    int m_currentCount, m_daysLeft;

    public void Init()
    {
        m_currentCount = SysUser.GetTotalLoginCount();
        m_labelTotal.Text = m_currentCount.ToString();
        setTotal(m_currentCount);
    }

    /// <summary>Shows the next large gift, once today's was given.</summary>
    public void Refresh()
    {
        if (m_daysLeft == 0) setTotal(m_currentCount + 1); // the gift after today's
    }

    void setTotal(int loginCount)
    {
        var nextMilestone = SysMaster.GetJustNearestMoreThan(loginCount);
        m_next.Active = nextMilestone != null;
        if (nextMilestone == null) return;
        m_daysLeft = nextMilestone.just_num - m_currentCount;
        m_labelNextBonus.Text = m_daysLeft.ToString();
        DaysLeftCaption.Text = (m_daysLeft == 1 ? Lb_Next03 : Lb_Next02).Text();
        m_textureNextPresent.Texture = AppResourceManager.Load<Texture>(
            SysPath.GetIcon(nextMilestone.type, nextMilestone.option_id), AppSceneLoginBonus.TagName);
    }
}
