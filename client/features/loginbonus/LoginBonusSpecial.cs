using Comm.Core.Api.Mypage.Mypage.Response.MLoginbonusLimited;

namespace Quorel.Features.LoginBonus;

/// <summary>
/// A limited login bonus, which lasts for some days: its title, today's gift and its ticket, one after another.
/// </summary>
public sealed class LoginBonusSpecial : Component
{
    public enum State { Title, Present, Main }

    [Authored] LoginBonusSpecialTitle m_title = null!;
    [Authored] LoginBonusSpecialPresent m_present = null!;
    [Authored] LoginBonusSpecialMain m_main = null!;

    public State CurrentState { get; private set; }
    public Action? NextSceneCallBack { get; set; }

    /// <summary>
    /// Fills the title, the gift and the ticket of a limited bonus. Called again when the player gets another one.
    /// </summary>
    /// <param name="finish">Called when the ticket waits for a tap.</param>
    public void Init(Action finish)
    {
        var scene = AppSceneLoginBonus.Instance!;
        var progress = AppSceneLoginBonus.Response.u_loginbonus_limited![scene.CurrentSpecialArrayNum];
        var days = SysMaster.GetLoginbonusLimitedObject(progress.loginbonus_limited_id) ?? [];
        var today = days.LastOrDefault(row => row.login_limited_count == progress.login_count);
        if (today == null)
            App.LogError($"limited bonus {progress.loginbonus_limited_id} has no day {progress.login_count}");
        m_title.Init(today);
        m_present.Init(today);
        m_main.Init(days, today, progress.login_count, finish);
    }

    public void In()
    {
        CurrentState = State.Title;
        m_title.In(() =>
        {
            CurrentState = State.Present;
            m_present.In(() =>
            {
                CurrentState = State.Main;
                m_main.In(() => NextSceneCallBack?.Invoke());
            });
        });
    }

    public void Tap()
    {
        if (CurrentState == State.Title) m_title.Tap();
        else if (CurrentState == State.Present) m_present.Tap();
        else m_main.Tap();
    }
}

/// <summary>The title of a limited bonus, and until when it lasts.</summary>
public sealed class LoginBonusSpecialTitle : LoginBonusSpecialCard
{
    public void Init(MLoginbonusLimitedObject? today)
    {
        Object.Active = false;
        if (today == null) return;
        m_texture.Texture = AppResourceManager.Load<Texture>(AppSceneLoginBonus.TitlePictureOf(today),
            AppSceneLoginBonus.TagName);
        m_label.Text = Sys.GetFixedString(m_label, today.op_date, today.ed_date) ?? m_label.Text;
    }
}

/// <summary>Today's gift of a limited bonus.</summary>
public sealed class LoginBonusSpecialPresent : LoginBonusSpecialCard
{
    public void Init(MLoginbonusLimitedObject? today)
    {
        Object.Active = false;
        if (today == null) return;
        var gift = new LoginBonusReward(today.type, today.num, today.option_id);
        m_texture.Texture = AppResourceManager.Load<Texture>(gift.Icon, AppSceneLoginBonus.TagName);
        m_label.Text = Sys.GetFixedString(m_label, gift.Text) ?? gift.Text;
    }
}

/// <summary>The ticket of a limited bonus, with the actor who presents it.</summary>
public sealed class LoginBonusSpecialMain : LoginBonusPage
{
    [Authored, Plays("In", "On", "Off")] Animator m_animeMain = null!;
    [Authored] Picture m_texture = null!;
    [Authored] UITextureAlphaTransition m_alphaTexture = null!;
    [Authored] Label m_labelComment = null!;

    public void Init(List<MLoginbonusLimitedObject> days,
        MLoginbonusLimitedObject? today, int loginCount, Action finish)
    {
        OnCallBack = finish;
        Object.Active = false;
        ShowPicture(m_texture, today == null ? "" : AppSceneLoginBonus.TicketPictureOf(today));
        string actorPicture = today == null ? "" : SysPath.GetCard20(today.pre_filename, today.post_filename);
        ShowPicture(m_alphaTexture, actorPicture);
        m_labelComment.Text = today?.serif ?? "";
        m_itemList.Init(
            [.. days.Select(static row => new LoginBonusReward(row.type, row.num, row.option_id))], loginCount);
    }

    public void In(Action onClosed)
    {
        Object.Active = true;
        NextSceneCallBack = onClosed;
        In();
    }

    protected override void Enter(Action onEntered) => m_animeMain.Restart("In", onEntered);
    protected override void ShowWaitingState() => m_animeMain.Restart("On");
    protected override void Leave(Action onGone) => m_animeMain.Restart("Off", onGone);
}
