using Quorel.Features.Member;
using Paths = Quorel.Assets.SysPath.Prefab.UI.MemberStaging;
using ProductionData = Quorel.Features.Growth.MemberLevelUpInfo.ProductionData;
using Stage = Quorel.Assets.SysPath.Prefab._3D;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Features.Growth;

/// <summary>
/// Plays an animation after a card was levelled up, trained or bloomed, and then shows what has changed. The server has
/// answered before, so the player's data already has the grown card.
/// </summary>
[ScreenOf(AppSceneType.SceneType.MemberStaging)]
public sealed class AppSceneMemberStaging() : AppScene<AppSceneMemberStaging>(TagName, Texts.Member)
{
    public enum StagingCategory { Evolution, LevelUp, ParamUp }

    public static readonly Tag TagName = new("MemberStaging");

    StagingCategory m_stagingCategory;
    int m_rearCardId;
    GrowthStaging m_staging = null!;

    // The parts of the animation that plays. All parts of the other two are null.
    public MemberStagingTapArea MemberStagingTapArea { get; private set; } = null!;
    public MemberStagingEvolutionMain? MemberStagingEvolution { get; private set; }
    public MemberStagingParamUpMain? MemberStagingParamUp { get; private set; }
    public MemberStagingLevelUpMain? MemberStagingLevelUp { get; private set; }
    public MemberStagingLevelUpBg? MemberStagingLevelUpBg { get; private set; }

    /// <summary>The cards that were used up, in four groups of up to five.</summary>
    public MemberStagingLevelUpCard[] MemberStagingLevelUpCard { get; private set; } = [];
    public MemberStagingLevelUpExcellent? MemberStagingLevelUpExcellent { get; private set; }
    public MemberStagingLevelUpSkillUp? MemberStagingLevelUpSkillUp { get; private set; }
    public MemberStagingLevelUpSuccess? MemberStagingLevelUpSuccess { get; private set; }

    /// <summary>The card that has grown.</summary>
    public UCardObject Card { get; private set; } = null!;
    public MCardObject MCard => SysMaster.GetCardObject(Card.card_id)!;

    /// <summary>The number of cards that were used up for a level-up.</summary>
    public int SelectCardCount { get; private set; }
    public bool IsGreat { get; private set; }
    public ProductionData Before { get; private set; } = null!;

    public static void OpenLevelUp(long cardNum, int selectCardNumCount, int successDecision, ProductionData before) =>
        Open(StagingCategory.LevelUp, cardNum, ("selectCardNumCount", selectCardNumCount),
            ("successDecision", successDecision), ("baseCardBeforLevel", before.Level),
            ("baseCardBeforExp", (int)before.Exp), ("skillStarLevel", before.StarLevel),
            ("skillStarExp", before.StarExp));

    /// <param name="rearCardId">The id of the card before its bloom, which gives it another id.</param>
    public static void OpenEvolution(long cardNum, int rearCardId) =>
        Open(StagingCategory.Evolution, cardNum, ("rearCardId", rearCardId));
    public static void OpenParamUp(long cardNum) => Open(StagingCategory.ParamUp, cardNum);

    static void Open(StagingCategory category, long cardNum, params (string, object?)[] more) =>
        AppSceneManager.Next(ScreenType.Member_Game,
            [("stagingCategory", (int)category), ("baseCardNum", cardNum), .. more]);

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        m_stagingCategory = (StagingCategory)Told("stagingCategory", 0);
        Card = SysUser.GetCardObject(Convert.ToInt64(args?["baseCardNum"]))!;
        SelectCardCount = Told("selectCardNumCount", 0);
        IsGreat = Told("successDecision", 0) != 0;
        Before = new(Told("baseCardBeforLevel", Card.card_level), (uint)Told("baseCardBeforExp", (int)Card.card_exp),
            Told("skillStarLevel", Card.star_level), Told("skillStarExp", Card.star_exp));
        m_rearCardId = Told("rearCardId", Card.card_id);

        int Told(string key, int otherwise) => args?.GetValueOrDefault(key) as int? ?? otherwise;
    }

    public override IEnumerator DownloadResource()
    {
        SysDownload.Several(TagName, Paths.Path_MemberStaging_TapArea, SysPath.Dialog.Prefab.TouchScreen,
            SysPath.GetLive(Card.card_id), SysPath.GetCard05(Card.card_id));
        foreach (var sheet in Sheets) SysDownload.Download(sheet, TagName);
        switch (m_stagingCategory)
        {
            case StagingCategory.Evolution:
                SysDownload.Several(TagName, Stage.MemberEvolution.Path_MemberEvolution,
                    Paths.Path_DialogContM_ResultEvolution, SysPath.GetLive(m_rearCardId),
                    SysPath.GetCard05(m_rearCardId));
                foreach (string place in MemberStagingEvolutionMain.PlacesOf(MCard)) Scenery.Download(place, TagName);
                break;
            case StagingCategory.LevelUp:
                SysDownload.Several(TagName,
                    [Paths.Path_DialogContW_ResultLevelUp, .. Stage.MemberLevelUp.Paths, .. Mascots]);
                SysDownload.userSkillAsset(TagName);
                break;
            default:
                SysDownload.Several(TagName, Stage.MemberParamUp.Path_MemberParamUp,
                    Paths.Path_DialogContL_ResultParamUp, StagingParamUpDataAsset.AssetPath);
                SysDownload.Download(MCardThings().Select(static id => SysPath.GetItem(id)), TagName);
                break;
        }
        AppBgmManager.Instance?.MusicDownload();
        yield return null;
    }

    static string[] Mascots =>
        [SysPath.SdChr.Prefab.Pebblo, SysPath.SdChr.Prefab.Zigg, MascotPicture(Seal), MascotPicture(Crab)];

    /// <summary>The numbers of the seal and the crab among the characters.</summary>
    public const int Seal = 47, Crab = 50;
    static string MascotPicture(int chara) => $"Img/SdChr/SdChr_{chara:000}_001.png";

    /// <summary>Makes the seal or the crab at a place of the scene.</summary>
    internal static SdMascot Mascot(int chara, SceneObject place)
    {
        var (path, wait) = chara == Seal
            ? (SysPath.SdChr.Prefab.Pebblo, "Act_Pebblo_Wait_001")
            : (SysPath.SdChr.Prefab.Zigg, "Act_Zigga_Wait_001");
        var made = new SdMascot(path, wait, [], place, TagName);
        made.SetTexture(AppResourceManager.Load<Texture>(MascotPicture(chara), TagName));
        made.SetActive(true);
        made.AnimeWait();
        return made;
    }

    SysSound.CueSheetInfo[] Sheets =>
        [SysSound.GetCardVoice(MCard.chara_id), SysSound.GetCardSe(), SysSound.GeResultSe()];

    /// <summary>The things that the last training has used up.</summary>
    public IEnumerable<int> MCardThings() =>
        m_stagingCategory != StagingCategory.ParamUp
            ? []
            : (CardGrowth.TrainingThings(MCard, Card.specialtraining)?.item_event_info ?? [])
                .Where(static one => one.num > 0).Select(static one => one.option_id ?? 0).Take(4);

    public override IEnumerator Init()
    {
        AppBgmManager.Instance?.Stay();
        foreach (var sheet in Sheets)
            AppCueSheetManager.Instance?.addCueSheetList(sheet.cueSheetName, false, sheet.cueSheetPath);
        MemberStagingTapArea = Create<MemberStagingTapArea>(Paths.Path_MemberStaging_TapArea, App.UI.Fore);
        switch (m_stagingCategory)
        {
            case StagingCategory.Evolution:
                m_staging = MemberStagingEvolution =
                    Create<MemberStagingEvolutionMain>(Stage.MemberEvolution.Path_MemberEvolution);
                MemberStagingEvolution.Show(MCard, LiveOf(m_rearCardId), LiveOf(Card.card_id));
                break;
            case StagingCategory.LevelUp:
                MemberStagingLevelUpBg = Create<MemberStagingLevelUpBg>(Stage.MemberLevelUp.Path_MemberLevelUp_Bg);
                MemberStagingLevelUp = Create<MemberStagingLevelUpMain>(Stage.MemberLevelUp.Path_MemberLevelUp);
                MemberStagingLevelUpCard = [.. ((string[])[Stage.MemberLevelUp.Path_MemberLevelUp_Card01,
                    Stage.MemberLevelUp.Path_MemberLevelUp_Card02, Stage.MemberLevelUp.Path_MemberLevelUp_Card03,
                    Stage.MemberLevelUp.Path_MemberLevelUp_Card04])
                    .Select(static path => Create<MemberStagingLevelUpCard>(path))];
                MemberStagingLevelUpExcellent =
                    Create<MemberStagingLevelUpExcellent>(Stage.MemberLevelUp.Path_MemberLevelUp_Excellent);
                MemberStagingLevelUpSkillUp =
                    Create<MemberStagingLevelUpSkillUp>(Stage.MemberLevelUp.Path_MemberLevelUp_SkillUp);
                MemberStagingLevelUpSuccess =
                    Create<MemberStagingLevelUpSuccess>(Stage.MemberLevelUp.Path_MemberLevelUp_Success);
                MemberStagingLevelUp.img_Chr.Show(LiveOf(Card.card_id), MCard.chara_id);
                m_staging = MemberStagingLevelUp.Object.Add<MemberStagingLevelUpAnimation>();
                break;
            default:
                m_staging = MemberStagingParamUp =
                    Create<MemberStagingParamUpMain>(Stage.MemberParamUp.Path_MemberParamUp);
                MemberStagingParamUp.img_Chr.Show(LiveOf(Card.card_id), MCard.chara_id);
                break;
        }
        yield return null;

        static T Create<T>(string path, App.UI ui = App.UI.Main) where T : Component =>
            AppUIManager.CreateInstance<T>(path, ui, TagName);
        static Atlas? LiveOf(int card) => AppResourceManager.Load<Atlas>(SysPath.GetLive(card), TagName);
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

    /// <summary>
    /// Opens the dialog with what has changed. From there the player goes back, or grows the same card once more while
    /// that is possible.
    /// </summary>
    void ShowResult()
    {
        var (card, m_card) = (Card, MCard);
        long number = card.card_no;
        switch (m_stagingCategory)
        {
            case StagingCategory.LevelUp:
                var level = Content<MemberStagingResultLevelUp>(Paths.Path_DialogContW_ResultLevelUp);
                level.Init(card, Before);
                Result(Mb_Dialog_Title18, level, AppSceneMember.JumpLevelUpBaseScreen,
                    () => AppSceneMember.JumpLevelUpPartnerScreen(number),
                    card.card_level < SysMaster.GetCardMaxLevel(card.card_id)
                        || card.star_level < MemberManager.StarSkillLevelMax(m_card.skill_star_id)).FinishIn +=
                            level.OnInFInish;
                break;
            case StagingCategory.Evolution:
                var bloom = Content<MemberStagingResultEvolution>(Paths.Path_DialogContM_ResultEvolution);
                bloom.OnStart(card, m_rearCardId);
                Result(Mb_Dialog_Title13, bloom, AppSceneMember.JumpEvolutionBaseScreen,
                    () => AppSceneMember.JumpEvolutionPartnerScreen(number),
                    m_card.bloom < Sys.BloomCountMax
                        && MemberStagingEvolutionMain.checkSumBloomGroupCard(card)).FinishIn += bloom.OnInFInish;
                break;
            default:
                var training = Content<MemberStagingResultParamUp>(Paths.Path_DialogContL_ResultParamUp);
                training.OnStart(card);
                Result(Mb_Dialog_Title09, training, AppSceneMember.JumpParamUpScreen,
                    () => AppSceneMember.JumpParamUpScreen(number), card.specialtraining < Sys.SpecialtrainingMax);
                break;
        }
    }

    static T Content<T>(string path) where T : Component => UIDialogManager.Content<T>(path, TagName);

    static UIDialog Result(Words title, Component content, Action close, Action again, bool canAgain) =>
        UIDialogManager.Open(UIDialog.Icon.Info, SysString.GetMember(title), content, UIDialog.Button.L_Ne_Po,
            [new(SysString.Close, close), new(Mb_Again.Text(), again, canAgain)]);
}
