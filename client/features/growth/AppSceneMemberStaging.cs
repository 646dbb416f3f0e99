using System.Collections;
using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Features.Member;
using Paths = Quorel.Assets.SysPath.Prefab.UI.MemberStaging;
using Stage = Quorel.Assets.SysPath.Prefab._3D;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Features.Growth;

/// <summary>Shows how somebody became better, and then what it brought. The server has decided it all: the player's data is that of the one who has grown.</summary>
[ScreenOf(AppSceneType.SceneType.MemberStaging)]
public sealed class AppSceneMemberStaging() : AppScene<AppSceneMemberStaging>(TagName, FixedStringAppCategory.ID.Member)
{
    public enum StagingCategory { Evolution, LevelUp, ParamUp }

    public const string TagName = "MemberStaging";

    StagingCategory m_stagingCategory;
    int m_rearCardId;
    GrowthStaging m_staging = null!;

    /// <summary>The card that has grown.</summary>
    public UCardObject Card { get; private set; } = null!;
    public MCardObject MCard => SysMaster.GetCardObject(Card.card_id)!;

    /// <summary>How many cards were used up for it.</summary>
    public int SelectCardCount { get; private set; }
    public bool IsGreat { get; private set; }
    public GrowthBefore? Before { get; private set; }

    public static void OpenLevelUp(long cardNum, int selectCardNumCount, bool isGreat, GrowthBefore before) =>
        Open(StagingCategory.LevelUp, cardNum, ("selectCardNumCount", selectCardNumCount), ("successDecision", isGreat), ("before", before));

    /// <param name="rearCardId">The card as it was: in bloom it has another id.</param>
    public static void OpenEvolution(long cardNum, int rearCardId) => Open(StagingCategory.Evolution, cardNum, ("rearCardId", rearCardId));
    public static void OpenParamUp(long cardNum) => Open(StagingCategory.ParamUp, cardNum);

    static void Open(StagingCategory category, long cardNum, params (string, object?)[] more) =>
        AppSceneManager.Next(ScreenType.Member_Game, [("stagingCategory", category), ("baseCardNum", cardNum), .. more]);

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        m_stagingCategory = args?["stagingCategory"] as StagingCategory? ?? default;
        Card = SysUser.GetCardObject(args?["baseCardNum"] as long? ?? 0)!;
        SelectCardCount = args?.GetValueOrDefault("selectCardNumCount") as int? ?? 0;
        IsGreat = args?.GetValueOrDefault("successDecision") as bool? ?? false;
        Before = args?.GetValueOrDefault("before") as GrowthBefore;
        m_rearCardId = args?.GetValueOrDefault("rearCardId") as int? ?? 0;
    }

    string StagePath => m_stagingCategory switch
    {
        StagingCategory.Evolution => Stage.MemberEvolution.Path_MemberEvolution,
        StagingCategory.LevelUp => Stage.MemberLevelUp.Path_MemberLevelUp,
        _ => Stage.MemberParamUp.Path_MemberParamUp,
    };

    public override IEnumerator DownloadResource()
    {
        SysDownload.Download(TagName, StagePath, Paths.Path_DialogContW_ResultLevelUp, Paths.Path_DialogContM_ResultEvolution, Paths.Path_DialogContL_ResultParamUp,
            SysPath.Dialog.Prefab.TouchScreen, SysPath.GetCard20(Card.card_id), SysPath.GetCard05(Card.card_id));
        if (m_rearCardId > 0) SysDownload.Download(TagName, SysPath.GetCard20(m_rearCardId), SysPath.GetCard05(m_rearCardId));
        foreach (var sheet in Sheets) SysDownload.Download(sheet, TagName);
        SysDownload.userSkillAsset(TagName);
        SysDownload.Download(TagName, StagingParamUpDataAsset.AssetPath, SysPath.SdChr.Prefab.Pebblo, SysPath.SdChr.Prefab.Zigg, "Img/SdChr/SdChr_047_001.png", "Img/SdChr/SdChr_050_001.png");
        SysDownload.Download((MCardThings()).Select(static id => SysPath.GetItem(id)), TagName);
        AppBgmManager.Instance?.MusicDownload();
        yield return null;
    }

    SysSound.CueSheetInfo[] Sheets => [SysSound.GetCardVoice(MCard.chara_id), SysSound.GetCardSe(), SysSound.GeResultSe()];

    /// <summary>The things that the last training has used up.</summary>
    public IEnumerable<int> MCardThings() => m_stagingCategory != StagingCategory.ParamUp ? []
        : (CardGrowth.TrainingThings(MCard, Card.specialtraining)?.item_event_info ?? []).Where(static one => one.num > 0).Select(static one => one.option_id ?? 0).Take(4);

    public override IEnumerator Init()
    {
        foreach (var sheet in Sheets) AppCueSheetManager.Instance?.addCueSheetList(sheet.cueSheetName, false, sheet.cueSheetPath);
        m_staging = AppUIManager.CreateInstance(StagePath, App.UI.Main, TagName).First<GrowthStaging>()!;
        m_staging.SetTexture(AppResourceManager.Load<Texture>(SysPath.GetCard20(Card.card_id), TagName),
            m_rearCardId > 0 ? AppResourceManager.Load<Texture>(SysPath.GetCard20(m_rearCardId), TagName) : null);
        yield return null;
    }

    public override void UpdateStart()
    {
        AppBgmManager.Instance?.PlayStart(AppBgmManager.BgmType.Cue11);
        m_staging.OnStart(ShowResult);
    }

    public override void UnloadResource()
    {
        foreach (var sheet in Sheets) AppCueSheetManager.Instance?.removeCueSheet(sheet.cueSheetName);
        base.UnloadResource();
    }

    /// <summary>What has changed, and two ways on: back, or the same once more while that makes sense.</summary>
    void ShowResult()
    {
        var (card, m_card) = (Card, MCard);
        long number = card.card_no;
        switch (m_stagingCategory)
        {
            case StagingCategory.LevelUp:
                var level = Result<MemberStagingResultLevelUp>(UIDialog.Window.Wide, Words.Mb_Dialog_Title18, Paths.Path_DialogContW_ResultLevelUp, AppSceneMember.JumpLevelUpBaseScreen,
                    () => AppSceneMember.JumpLevelUpPartnerScreen(number),
                    card.card_level < SysMaster.GetCardMaxLevel(card.card_id) || card.star_level < MemberManager.StarSkillLevelMax(m_card.skill_star_id), static content => content.OnInFInish());
                level.Init(card, Before!);
                break;
            case StagingCategory.Evolution:
                bool partner = (SysUser.User.u_card ?? []).Any(other => other.card_no != number && SysMaster.GetCardObject(other.card_id)?.bloom_group_id == m_card.bloom_group_id);
                Result<MemberStagingResultEvolution>(UIDialog.Window.Middle, Words.Mb_Dialog_Title13, Paths.Path_DialogContM_ResultEvolution, AppSceneMember.JumpEvolutionBaseScreen,
                    () => AppSceneMember.JumpEvolutionPartnerScreen(number), partner && m_card.bloom < Sys.BloomCountMax).OnStart(card, m_rearCardId);
                break;
            default:
                Result<MemberStagingResultParamUp>(UIDialog.Window.Large, Words.Mb_Dialog_Title09, Paths.Path_DialogContL_ResultParamUp, AppSceneMember.JumpParamUpScreen,
                    () => AppSceneMember.JumpParamUpScreen(number), card.specialtraining < Sys.SpecialtrainingMax).OnStart(card);
                break;
        }
    }

    static T Result<T>(UIDialog.Window window, Words title, string path, Action close, Action again, bool canAgain, Action<T>? come = null) where T : Component
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.Create(window, UIDialog.Icon.Info, SysString.GetMember(title), path, UIDialog.Button.L_Ne_Po, SysString.Close, _ => dialog.Out(_ => close()),
            SysString.GetMember(Words.Mb_Again), _ => dialog.Out(_ => again()), App.UI.Front, TagName);
        dialog.button.EnableRight(canAgain);
        var content = dialog.ui!.First<T>()!;
        dialog.In(_ => come?.Invoke(content));
        return content;
    }
}
