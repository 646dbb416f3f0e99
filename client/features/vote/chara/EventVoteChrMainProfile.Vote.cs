namespace Quorel.Features.Vote.Chara;

// The steps of voting, from the button to the candidate's thanks.
public sealed partial class EventVoteChrMainProfile
{
    UIDialog? m_dialogInputPt;
    EventVoteInputPt? m_eventVoteInputPt;
    EventVoteCutin? m_eventVoteCutin;
    TouchScreen? m_touchScreen;
    EventCueSheetInfo? m_eventCueSheetInfo;
    uint m_cheerPoint;
    bool m_isVoting;

    void inInputPtUnowned() =>
        Tell(UIDialog.Icon.Caution, Words.DialogInputPtUnownedTitle, Words.DialogInputPtUnownedText, App.UI.Front);

    void inInputPt()
    {
        if (m_dialogInputPt == null)
        {
            m_dialogInputPt = UIDialogManager.Create(UIDialog.Window.Large, UIDialog.Icon.None,
                Words.DialogInputPtTitle, EventVoteInputPt.Path, UIDialog.Button.L_Ne_Po,
                [new(SysString.Cancel), new(Words.DialogInputPtButton, _ => inConfirmDialog(m_cheerPoint))],
                App.UI.Front, Tag);
            m_eventVoteInputPt = m_dialogInputPt.ui!.FindFirst<EventVoteInputPt>()!;
            m_eventVoteInputPt.Init(m_dialogInputPt.button.EnableRight, setCheerPoint);
        }
        m_dialogInputPt.In();
    }

    void setCheerPoint(uint? amount) => m_cheerPoint = amount ?? 0;

    void inConfirmDialog(uint points) =>
        UIDialogManager.Ask(UIDialog.Icon.Caution, Words.DialogConfirmDialogTitle,
            Words.DialogConfirmDialogText(points), new(SysString.No),
            new(SysString.Yes, dialog =>
                GiveCheers(onClosed => dialog.Out(_ => m_dialogInputPt!.Out(_ => onClosed())))),
            Tag, App.UI.Fore);

    /// <summary>Gives the cheers once, however often the button is tapped.</summary>
    /// <param name="closeDialogs">Closes the dialogs, then runs the given action.</param>
    void GiveCheers(Action<Action> closeDialogs)
    {
        if (m_isVoting) return;
        m_isVoting = true;
        SysRequestCheer.Vote(AppSceneEventVoteChrMain.Instance!.SceneData.EventId, CharaId, m_cheerPoint, status =>
        {
            m_isVoting = false;
            closeDialogs(status switch
            {
                enStatusCode.OK => download,
                enStatusCode.NotEnoughCheerPoint => inDialogError,
                enStatusCode.Closed => TellVoteHasEnded,
                _ => () => DialogNetworkError.OpenTop(status),
            });
        });
    }

    [ForPatches] void api(Action<Action> closeDialogs) => GiveCheers(closeDialogs);

    /// <summary>Tells the player that the vote ended before the server had the cheers. The page stays.</summary>
    static void TellVoteHasEnded() => Tell(UIDialog.Icon.Info, Ev_VoteOver.Text(),
        Ev_Title03_FlowText02.Text(), App.UI.Front);

    /// <summary>Tells the player that the server knows of fewer cheers, then loads everything again.</summary>
    static void inDialogError() =>
        Tell(UIDialog.Icon.Caution, Words.DialogErrorTitle,
            Words.DialogErrorText, App.UI.Fore, AppSceneManager.JumpTop);

    /// <summary>Downloads the sounds, and goes on even if that fails. The pictures have come with the page.</summary>
    void download()
    {
        m_eventCueSheetInfo ??= new(CharaId);
        SysDownload.DownloadThen(this, Tag, m_eventCueSheetInfo.DownloadPaths, startCutin, startCutin);
    }

    void startCutin()
    {
        Data.Ballots++;
        m_eventVoteCutin ??= AppUIManager.CreateInstance<EventVoteCutin>(EventVoteCutin.Path, App.UI.Front, Tag);
        m_touchScreen ??= UIDialogManager.CreateTouchScreen(App.UI.Front, Tag);
        m_touchScreen.SetActive(true);
        m_touchScreen.Off();
        m_eventCueSheetInfo!.AddCueSheet();
        m_eventVoteCutin.Init(m_eventCueSheetInfo);
        m_touchScreen.SetDelegate(() =>
        {
            AppBasicCueSheet.ClickPlay();
            cutinOn(isTap: true);
        });
        m_eventVoteCutin.In(() => cutinOn(isTap: false));
    }

    /// <param name="isTap">Whether the player has tapped to go on. Even then the candidate's face and line are
    /// shown.</param>
    void cutinOn(bool isTap)
    {
        m_touchScreen!.SetDelegate(() =>
        {
            AppBasicCueSheet.ClickPlay();
            cutinOut();
        });
        m_eventVoteCutin!.On(isTap);
        m_touchScreen.In();
    }

    void cutinOut()
    {
        m_touchScreen!.SetDelegate(onClick: null);
        m_touchScreen.Out();
        Data.ChangeEventStatus(AppSceneEventVoteChrMain.EventData.EnumEventStatus.VoteAfter);
        DisplayUpdateAnime();
        m_eventVoteCutin!.Out(() =>
        {
            m_eventCueSheetInfo!.RemoveCueSheet();
            m_touchScreen.SetActive(false);
            inYellPtResult();
        });
    }

    void inYellPtResult()
    {
        var content = UIDialogManager.CreateContent<EventVoteYellPtResult>(EventVoteYellPtResult.Path, Tag);
        content.Init();
        UIDialogManager.Open(UIDialog.Icon.Info, Words.DialogYellPtResultTitle,
            content, UIDialog.Button.L_Mi, [new(SysString.Close, DisplayUpdate)]);
    }

    protected override void Gone() => m_eventCueSheetInfo?.RemoveCueSheet();
}
