using Quorel.Features.Tutorial;
using System.Collections;
using Cursor = Quorel.Features.Tutorial.TutorialMainDef.CursorType;
using Guide = Quorel.Features.Tutorial.TutorialSubDef.ScreenType;
using Step = Quorel.Features.Tutorial.TutorialMainDef.ID;
using Words = Quorel.Text.FixedStringAppStringArbeitUnitSel.ID;

namespace Quorel.Features.Work;

/// <summary>Sends two to work: who, and where there is something to do.</summary>
[ScreenOf(AppSceneType.SceneType.ArbeitUnitSel)]
public sealed class AppSceneArbeitUnitSel() : AppScene<AppSceneArbeitUnitSel>(TagName, FixedStringAppCategory.ID.ArbeitUnitSel, FixedStringAppCategory.ID.ArbeitMain,
    FixedStringAppCategory.ID.D_ArbeitSpot, FixedStringAppCategory.ID.D_Item, FixedStringAppCategory.ID.D_ItemText, FixedStringAppCategory.ID.Event)
{
    public const string TagName = "ArbeitUnitSel";

    readonly TutorialSubManager m_guide = new(Guide.Arbeit, TagName);

    public ArbeitUnitSelMain Main { get; private set; } = null!;

    static bool IsLed => SysRequestTutorial.GetMainTutorialID() == (int)Step.ArbeitUnitSel_Navi;
    static bool IsGuideDue => SysRequestTutorial.IsSub((int)Guide.Arbeit);

    public static void Open() => AppSceneManager.Next(ScreenType.Arbeit_Top);

    public override IEnumerator DownloadResource()
    {
        SysDownload.Download(TagName, ArbeitUnitSelMain.Path, ArbeitUnitSelItemMain.Path, ArbeitTalkMasterDataAsset.AssetPath);
        SysDownload.Download(ArbeitTalksHeard.Paths, TagName);
        foreach (var own in SysUser.User.u_workspot ?? [])
            if (ArbeitUnitSelData.Place(own) is { } place) SysDownload.Download(ArbeitUnitSelData.FindsOf(place), TagName);
        SysDownload.DialogMemberChange(TagName);
        SysDownload.Download(SysUser.GetMainList().Select(static card => card.card_id).Append(0).Distinct().Select(static id => SysPath.GetCard05(id)), TagName);
        AppBgmManager.Instance?.MusicDownload();
        yield return null;
        if (IsGuideDue) m_guide.DownloadResource();
    }

    public override IEnumerator Init()
    {
        AppUICollider.On();
        var menu = StaticMenu.Instance;
        menu?.SetTitleBarText(WorkText.Of(Words.Ar_Title01), WorkText.Of(Words.Ar_Title01_FlowText01),
            WorkText.Of(Words.Ar_Title01_FlowText02), WorkText.Of(Words.Ar_Title01_FlowText03));
        menu?.SetBeginDelegate(() => Main.UIOut(menu.Finish));
        AppBgmManager.Instance?.PlayStart(AppBgmManager.BgmType.Cue1);
        if (IsGuideDue) m_guide.Init();
        Main = AppUIManager.CreateInstance(ArbeitUnitSelMain.Path, App.UI.Main, TagName).First<ArbeitUnitSelMain>()!;
        yield return null;
        Main.Create();
    }

    public override void UpdateStart()
    {
        if (IsLed) Lead();
        else if (AppUser.Instance is { IsReview: true }) Review();
        else
        {
            Main.AddBtnStartEvent(static () => ArbeitUnitSelMain.GoToWork());
            Main.UIIn(() =>
            {
                AppUICollider.Off();
                if (IsGuideDue) m_guide.In(null, true);
            });
        }
    }

    public override void UnloadResource()
    {
        if (AppSceneManager.NextScreen != ScreenType.Arbeit_Game) Main?.Reset();
        base.UnloadResource();
    }

    /// <summary>The first shift of a new player.</summary>
    void Lead()
    {
        Main.AddBtnStartEvent(static () => ArbeitUnitSelMain.GoToWork(static () =>
        {
            TutorialMainManager.Instance?.OffFilter();
            SysRequestTutorial.SetMainTutorialID((int)Step.ArbeitMain_Navi, null);
        }));
        Main.UIIn(static () =>
        {
            AppUICollider.Off();
            TutorialMainManager.Instance?.InNavi(Step.ArbeitUnitSel_Navi, static () => TutorialMainManager.Instance?.InCursor(Cursor.ArbeitStart, null));
        });
    }

    /// <summary>A tour past the page, which ends at home.</summary>
    void Review()
    {
        Main.AddBtnStartEvent(static () => { });
        Main.UIIn(() => TutorialMainManager.Instance?.InCursor(Cursor.ArbeitMember, () =>
        {
            AppUICollider.Off();
            TutorialMainManager.Instance?.OffCursor();
            TutorialMainManager.Instance?.InNavi(Step.Review_Arbeit_1, () =>
            {
                AppUser.Instance!.IsReview = false;
                TutorialMainManager.Instance?.OffFilter();
                Main.UIOut(static () => AppSceneManager.Next(ScreenType.Mypage_Top));
            });
        }));
    }
}
