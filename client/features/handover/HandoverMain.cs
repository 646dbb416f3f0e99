namespace Quorel.Features.Handover;

/// <summary>
/// The page of the transfer screen, with two tabs: the linked account, and the code for another device.
/// </summary>
public sealed class HandoverMain : Component
{
    const int BackupTab = 0, CodeTab = 1;

    /// <summary>The number of the beginners' task that is done when the player opens this page.</summary>
    const int RookieTaskNumber = 11;

    [Authored] CommonTab m_tab = null!;
    [Authored] HandoverBackup m_backup = null!;
    [Authored] HandoverCodeIssue m_codeIssue = null!;

    public void Init()
    {
        StaticMenu.Instance?.SetTitleBarText(Ho_Title01.Text(), Ho_Title01_FlowText01.Text(),
            Ho_Title01_FlowText02.Text(), Ho_Title01_FlowText03.Text());
        m_backup.Init(); // the link with an outside account
        m_codeIssue.Init();
        m_tab.SetDelegate(BackupTab, _ => SwitchPanel(m_backup, m_codeIssue));
        m_tab.SetDelegate(CodeTab, _ => SwitchPanel(m_codeIssue, m_backup));
    }

    public void Play(ScreenType screen)
    {
        if (SysMaster.GetTaskRookieObject_02(RookieTaskNumber) is not { } task
            || SysUser.GetTaskRookieObject(task.task_rookie_id) is { clear_flag: not 0 })
        {
            In(screen);
            return;
        }
        SysRequestHandover.Confirmation(SysRequest.OnSuccess(() => In(screen))); // brings the player's first code
    }

    void In(ScreenType screen)
    {
        bool isCodeTab = screen == ScreenType.Menu_Migration_Code;
        CommonAnimatorObject openPanel = isCodeTab ? m_codeIssue : m_backup;
        CommonAnimatorObject hiddenPanel = isCodeTab ? m_backup : m_codeIssue;
        m_tab.SelectOneButton(isCodeTab ? CodeTab : BackupTab);
        m_tab.In(finishDel: null, thenAllowsTouches: true);
        HidePanel(hiddenPanel);
        openPanel.In(finishDel: null, thenAllowsTouches: true);
        OnPanelOpened(openPanel);
    }

    void SwitchPanel(CommonAnimatorObject openPanel, CommonAnimatorObject hiddenPanel)
    {
        HidePanel(hiddenPanel);
        openPanel.On(finishDel: null, thenAllowsTouches: true);
        OnPanelOpened(openPanel);
    }

    void OnPanelOpened(CommonAnimatorObject panel)
    {
        SetupTitleBar(panel);
        if (panel == m_backup) AppSceneHandover.SubTutorialBackUpIn();
    }

    // The hidden panel is switched off, so that its buttons take no taps.
    static void HidePanel(CommonAnimatorObject panel) =>
        panel.Off(() => panel.SetActive(false), thenAllowsTouches: true);

    void SetupTitleBar(CommonAnimatorObject panel)
    {
        if (StaticMenu.Instance is not { } menu) return;
        menu.SetBeginDelegate(() => Leave(menu.Finish));
        menu.SetPageTop(() => Leave(static () => AppSceneManager.Next(ScreenType.Menu_Top)));

        void Leave(Action onGone)
        {
            m_tab.Out(finishDel: null, thenAllowsTouches: true);
            panel.Out(onGone, thenAllowsTouches: true);
        }
    }
}
