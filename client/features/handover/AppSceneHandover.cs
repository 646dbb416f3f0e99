/*
 * Loads the handover page and its dialog parts, creates the page and then starts it on the
 * requested screen. FromNext or FromJump stores that screen, and UpdateStart passes it on, so it
 * has to be set by then. DownloadResource must come before Init, which uses the page's prefab and
 * the help prepared there.
 */
namespace Quorel.Features.Handover;

/// <summary>Makes the player's account ready to be taken to another device.</summary>
[ScreenOf(AppSceneType.SceneType.MenuHandover)]
public sealed class AppSceneHandover() : AppScene<AppSceneHandover>(TagName, Texts.Handover)
{
    public static readonly Tag TagName = new("Handover");
    public const string MainPath = "Prefab/UI/Menu/Menu_Handover";

    static readonly string[] s_dialogParts =
        ["Base_L", "Base_S", "BtnS_Mi", "BtnS_Po", "BtnS_Ne_Po", "ContL_Text", "ContS_Text", "Title_Icon"];

    HandoverMain m_handOverMain = null!;
    TutorialSubManager? m_subTutorialBackup;
    ScreenType m_currentScreen;

    static bool NeedsHelp => SysRequestTutorial.IsHelpUnseen((int)TutorialSubDef.ScreenType.DataBackup);

    protected override void onAwake() => Object.Add<HandoverDialogManager>();

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args) => m_currentScreen = screen;
    public override void FromJump(ScreenType screen) => m_currentScreen = screen;

    public override IEnumerator DownloadResource()
    {
        // When the help has been seen already, the field stays null, and the later calls on it do
        // nothing.
        if (NeedsHelp)
        {
            m_subTutorialBackup = new(TutorialSubDef.ScreenType.DataBackup, TagName);
            m_subTutorialBackup.DownloadResource();
        }
        // Each part becomes a path such as Prefab/UI/Dialog/DialogBase_L.prefab, and the page's
        // own path goes in front.
        SysDownload.Download(s_dialogParts.Select(static part => $"Prefab/UI/Dialog/Dialog{part}.prefab")
            .Prepend(MainPath),
            TagName);
        yield return null;
    }

    public override IEnumerator Init()
    {
        StaticMenu.Instance?.AddBack();
        m_subTutorialBackup?.Init();
        m_handOverMain = AppUIManager.CreateInstance<HandoverMain>(MainPath, App.UI.Main, TagName);
        m_handOverMain.Init();
        yield break;
    }

    public override void UpdateStart() => m_handOverMain.Play(m_currentScreen);

    /// <summary>Opens the help about linked accounts, until the player has seen it.</summary>
    public static void SubTutorialBackUpIn()
    {
        // Asks again, because the help may have been seen since the download; without a scene
        // instance or prepared help nothing opens.
        if (NeedsHelp) Instance?.m_subTutorialBackup?.In(finishDel: null, reportsAsSeen: true);
    }
}
