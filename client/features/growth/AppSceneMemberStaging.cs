/*
 * Plays one of three growth animations, chosen by m_stagingCategory, and ends in a result dialog.
 * An Open method packs the arguments and changes the screen, and FromNext unpacks them into the
 * properties that all later steps read. DownloadResource fetches the files, Init builds the
 * objects from them, and UpdateStart starts the animation with ShowResult as its callback. The
 * switches in DownloadResource, Init and ShowResult belong together: a prefab that one of them
 * creates has to be downloaded for the same category.
 */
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
    /// <summary>
    /// The value travels between screens as an int, and 0, Evolution, is the fallback. ParamUp is
    /// handled by the default case of each switch.
    /// </summary>
    public enum StagingCategory { Evolution, LevelUp, ParamUp }

    public static readonly Tag TagName = new("MemberStaging");

    StagingCategory m_stagingCategory;
    /// <summary>
    /// Differs from Card.card_id only after a bloom; without the argument, FromNext sets it to the
    /// present id.
    /// </summary>
    int m_rearCardId;
    int CardIdBeforeBloom => m_rearCardId;
    /// <summary>
    /// Set by Init for each category and started by UpdateStart, so Init has to run before.
    /// </summary>
    GrowthStaging m_staging = null!;

    // The parts of the animations. Those of the animation that plays are set; the others are null.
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
    /// <summary>
    /// Looked up on each call by the id that the card has now, which after a bloom is the new one.
    /// </summary>
    public MCardObject MCard => SysMaster.GetCardObject(Card.card_id)!;

    /// <summary>The number of cards that were used up for a level-up.</summary>
    public int SelectCardCount { get; private set; }
    public bool IsGreatSuccess { get; private set; }
    /// <summary>
    /// The levels and experience before a level-up. For the other categories no such arguments are
    /// sent, so these are the card's present values.
    /// </summary>
    public ProductionData LevelsBefore { get; private set; } = null!;

    /// <summary>
    /// The values are sent as int because GetArgument accepts nothing else. That is why Exp, a
    /// uint, is cast here and cast back in FromNext.
    /// </summary>
    public static void OpenLevelUp(long cardNo, int selectCardNumCount,
        int successDecision, ProductionData levelsBefore) =>
        OpenStaging(StagingCategory.LevelUp, cardNo, ("selectCardNumCount", selectCardNumCount),
            ("successDecision", successDecision), // 1 for a great success
            ("baseCardBeforLevel", levelsBefore.Level),
            ("baseCardBeforExp", (int)levelsBefore.Exp),
            ("skillStarLevel", levelsBefore.StarLevel), ("skillStarExp", levelsBefore.StarExp));

    /// <param name="cardIdBeforeBloom">The id of the card before its bloom, which gives it another id.</param>
    public static void OpenEvolution(long cardNo, int cardIdBeforeBloom) =>
        OpenStaging(StagingCategory.Evolution, cardNo, ("rearCardId", cardIdBeforeBloom));
    public static void OpenParamUp(long cardNo) => OpenStaging(StagingCategory.ParamUp, cardNo);

    /// <summary>
    /// The category is cast because a boxed enum isn't an int, and GetArgument would return its
    /// fallback. The card's number stays a long and is read separately in FromNext.
    /// </summary>
    static void OpenStaging(StagingCategory category, long cardNo, params (string, object?)[] moreArguments) =>
        AppSceneManager.Next(ScreenType.Member_Game,
            [("stagingCategory", (int)category), ("baseCardNum", cardNo), .. moreArguments]);

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        m_stagingCategory = (StagingCategory)GetArgument("stagingCategory", fallback: 0);
        // Card must be set before the lines below, which take their fallbacks from it. Unlike the
        // other arguments, baseCardNum has no fallback: if it is missing from the dictionary, the
        // indexer throws.
        Card = SysUser.GetCardObject(Convert.ToInt64(args?["baseCardNum"]))!;
        SelectCardCount = GetArgument("selectCardNumCount", fallback: 0);
        IsGreatSuccess = GetArgument("successDecision", fallback: 0) != 0;
        LevelsBefore = new(GetArgument("baseCardBeforLevel", Card.card_level),
            (uint)GetArgument("baseCardBeforExp", (int)Card.card_exp),
            GetArgument("skillStarLevel", Card.star_level), GetArgument("skillStarExp", Card.star_exp));
        m_rearCardId = GetArgument("rearCardId", Card.card_id);

        // Returns the fallback if there are no arguments, if the key is missing, or if the value
        // is of another type, such as a long.
        int GetArgument(string key, int fallback) => args?.GetValueOrDefault(key) as int? ?? fallback;
    }

    public override IEnumerator DownloadResource()
    {
        // Every category needs the tap area and the pictures of the grown card; the switch adds
        // the rest.
        SysDownload.DownloadAll(TagName, Paths.Path_MemberStaging_TapArea, SysPath.Dialog.Prefab.TouchScreen,
            SysPath.GetAnimatedFigure(Card.card_id), SysPath.GetCard05(Card.card_id));
        foreach (var cueSheet in CueSheets) SysDownload.Download(cueSheet, TagName);
        switch (m_stagingCategory)
        {
            case StagingCategory.Evolution:
                // A bloom changes the card's id, and the animation gets a figure from before and
                // one from after, so the files of the old id are needed too.
                SysDownload.DownloadAll(TagName, Stage.MemberEvolution.Path_MemberEvolution,
                    Paths.Path_DialogContM_ResultEvolution,
                    SysPath.GetAnimatedFigure(CardIdBeforeBloom), SysPath.GetCard05(CardIdBeforeBloom));
                foreach (string sceneryName in MemberStagingEvolutionMain.GetSceneryNames(MCard))
                    Scenery.Download(sceneryName, TagName);
                break;
            case StagingCategory.LevelUp:
                // The mascots' prefabs and pictures are fetched here, so CreateMascot can count on
                // them only during a level-up.
                SysDownload.DownloadAll(TagName,
                    [Paths.Path_DialogContW_ResultLevelUp, .. Stage.MemberLevelUp.Paths, .. MascotPaths]);
                SysDownload.userSkillAsset(TagName);
                break;
            default:
                SysDownload.DownloadAll(TagName, Stage.MemberParamUp.Path_MemberParamUp,
                    Paths.Path_DialogContL_ResultParamUp, StagingParamUpDataAsset.AssetPath);
                // At most four items, and only those of which the training used more than 0.
                SysDownload.Download(TrainingItemIds().Select(static id => SysPath.GetItem(id)), TagName);
                break;
        }
        AppBgmManager.Instance?.MusicDownload();
        yield return null;
    }

    static string[] MascotPaths =>
        [SysPath.SdChr.Prefab.Pebblo, SysPath.SdChr.Prefab.Zigg,
            MascotPicturePath(SealCharaId), MascotPicturePath(CrabCharaId)];

    /// <summary>The numbers of the seal and the crab among the characters.</summary>
    public const int SealCharaId = 47, CrabCharaId = 50;
    /// <summary>
    /// The number is padded to three digits: 47 gives Img/SdChr/SdChr_047_001.png.
    /// </summary>
    static string MascotPicturePath(int charaId) => $"Img/SdChr/SdChr_{charaId:000}_001.png";

    /// <summary>Makes the seal or the crab at a place of the scene.</summary>
    internal static SdMascot CreateMascot(int charaId, SceneObject parent)
    {
        // Any number but the seal's gets the crab's prefab and motion, while the picture still
        // follows charaId. A third mascot would need its own case here and its files in
        // MascotPaths.
        var (path, waitMotion) = charaId == SealCharaId
            ? (SysPath.SdChr.Prefab.Pebblo, SdMascot.SealWaits)
            : (SysPath.SdChr.Prefab.Zigg, SdMascot.CrabWaits);
        var mascot = new SdMascot(path, waitMotion, [], parent, TagName);
        mascot.SetTexture(AppResourceManager.Load<Texture>(MascotPicturePath(charaId), TagName));
        mascot.SetActive(true);
        mascot.AnimeWait();
        return mascot;
    }

    /// <summary>
    /// Built anew from MCard on each call. DownloadResource, Init and UnloadResource must get the
    /// same names, or sheets that were added would not be removed, so Card must stay the same while
    /// the scene is open.
    /// </summary>
    SysSound.CueSheetInfo[] CueSheets =>
        [SysSound.GetCardVoice(MCard.chara_id), SysSound.GetCardSe(), SysSound.GeResultSe()];

    /// <summary>The ids of the items that the last training has used up.</summary>
    public IEnumerable<int> TrainingItemIds() =>
        m_stagingCategory != StagingCategory.ParamUp
            ? []
            : (CardGrowth.TrainingItems(MCard, Card.specialtraining)?.item_event_info ?? [])
                .Where(static item => item.num > 0).Select(static item => item.option_id ?? 0).Take(4);

    public override IEnumerator Init()
    {
        AppBgmManager.Instance?.KeepPlaying();
        foreach (var cueSheet in CueSheets)
            AppCueSheetManager.Instance?.addCueSheetList(cueSheet.cueSheetName,
                androidUseLowLatencyVoicePool: false, cueSheet.cueSheetPath);
        // The tap area goes to App.UI.Fore, whereas the parts of the animations go to App.UI.Main,
        // the default of Create.
        MemberStagingTapArea = Create<MemberStagingTapArea>(Paths.Path_MemberStaging_TapArea, App.UI.Fore);
        switch (m_stagingCategory)
        {
            case StagingCategory.Evolution:
                // Both names refer to one object: m_staging serves UpdateStart for any category,
                // and the property gives access to the members of this animation.
                m_staging = MemberStagingEvolution =
                    Create<MemberStagingEvolutionMain>(Stage.MemberEvolution.Path_MemberEvolution);
                MemberStagingEvolution.Show(MCard, figureBefore: LoadLivePicture(CardIdBeforeBloom),
                    figureAfter: LoadLivePicture(Card.card_id));
                break;
            case StagingCategory.LevelUp:
                MemberStagingLevelUpBg = Create<MemberStagingLevelUpBg>(Stage.MemberLevelUp.Path_MemberLevelUp_Bg);
                MemberStagingLevelUp = Create<MemberStagingLevelUpMain>(Stage.MemberLevelUp.Path_MemberLevelUp);
                // The order of the paths sets the index of each group. The cast gives the
                // collection expression a type, without which Select could not be called on it.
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
                MemberStagingLevelUp.img_Chr.Show(LoadLivePicture(Card.card_id), MCard.chara_id);
                // Here the GrowthStaging is not fetched from the prefab but added to the level-up
                // object. It comes last, when all the properties for the level-up are already set.
                m_staging = MemberStagingLevelUp.Object.Add<MemberStagingLevelUpAnimation>();
                break;
            default:
                m_staging = MemberStagingParamUp =
                    Create<MemberStagingParamUpMain>(Stage.MemberParamUp.Path_MemberParamUp);
                MemberStagingParamUp.img_Chr.Show(LoadLivePicture(Card.card_id), MCard.chara_id);
                break;
        }
        yield return null;

        static T Create<T>(string path, App.UI ui = App.UI.Main) where T : Component =>
            AppUIManager.CreateInstance<T>(path, ui, TagName);
        static Atlas? LoadLivePicture(int cardId) =>
            AppResourceManager.Load<Atlas>(SysPath.GetAnimatedFigure(cardId), TagName);
    }

    public override void UpdateStart()
    {
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic);
        // ShowResult is only handed over here; the dialog opens when the animation calls it.
        m_staging.OnStart(ShowResult);
    }

    public override void UnloadResource()
    {
        // Removes the sheets that Init added, under the same names.
        foreach (var cueSheet in CueSheets) AppCueSheetManager.Instance?.removeCueSheet(cueSheet.cueSheetName);
        base.UnloadResource();
    }

    /// <summary>
    /// Opens a dialog that tells how the card has changed. From there the player goes back, or grows the same card once
    /// more while that is possible.
    /// </summary>
    void ShowResult()
    {
        var card = Card;
        var masterCard = MCard;
        // The buttons' actions keep this number, so growing again leads to the same card whatever
        // the scene's properties hold by then.
        long cardNo = card.card_no;
        switch (m_stagingCategory)
        {
            case StagingCategory.LevelUp:
                var levelUpResult = CreateContent<MemberStagingResultLevelUp>(Paths.Path_DialogContW_ResultLevelUp);
                levelUpResult.Init(card, LevelsBefore);
                // One of the two is enough: a card at its highest level can still be chosen again
                // while its star skill is below the maximum, and the other way round.
                bool canLevelUpAgain = card.card_level < SysMaster.GetCardMaxLevel(card.card_id)
                    || card.star_level < MemberManager.StarSkillLevelMax(masterCard.skill_star_id);
                var levelUpDialog = OpenResult(Mb_Dialog_Title18, levelUpResult, AppSceneMember.JumpLevelUpBaseScreen,
                    () => AppSceneMember.JumpLevelUpPartnerScreen(cardNo), canLevelUpAgain);
                levelUpDialog.FinishIn += levelUpResult.OnInFInish;
                break;
            case StagingCategory.Evolution:
                var bloomResult = CreateContent<MemberStagingResultEvolution>(Paths.Path_DialogContM_ResultEvolution);
                bloomResult.OnStart(card, CardIdBeforeBloom);
                // Both conditions must hold. The check of the card's group runs only if the bloom
                // count is below the maximum.
                bool canBloomAgain = masterCard.bloom < Sys.BloomCountMax
                    && MemberStagingEvolutionMain.checkSumBloomGroupCard(card);
                var bloomDialog = OpenResult(Mb_Dialog_Title13, bloomResult, AppSceneMember.JumpEvolutionBaseScreen,
                    () => AppSceneMember.JumpEvolutionPartnerScreen(cardNo), canBloomAgain);
                bloomDialog.FinishIn += bloomResult.OnInFInish;
                break;
            default:
                var trainingResult = CreateContent<MemberStagingResultParamUp>(Paths.Path_DialogContL_ResultParamUp);
                trainingResult.OnStart(card);
                // Training uses one method for both ways: without a number for Close, and with the
                // card's number to train it again.
                OpenResult(Mb_Dialog_Title09, trainingResult, AppSceneMember.JumpParamUpScreen,
                    () => AppSceneMember.JumpParamUpScreen(cardNo), card.specialtraining < Sys.SpecialtrainingMax);
                break;
        }
    }

    static T CreateContent<T>(string path) where T : Component => UIDialogManager.CreateContent<T>(path, TagName);

    /// <summary>
    /// The first button closes and the second grows the card again. The second is passed in every
    /// case, with canGrowAgain as its last argument, so callers decide only whether it can be used.
    /// </summary>
    static UIDialog OpenResult(Words title, Component content, Action onClose, Action onGrowAgain, bool canGrowAgain) =>
        UIDialogManager.Open(UIDialog.Icon.Info, SysString.GetMember(title), content, UIDialog.Button.L_Ne_Po,
            [new(SysString.Close, onClose), new(Mb_Again.Text(), onGrowAgain, canGrowAgain)]);
}
