using Quorel.Features.Shop;

namespace Quorel.Assets;

/// <summary>
/// Downloads what screens and dialogs need before they open, under the caller's tag. The change of screens waits until
/// all of that is there. Paths at which there is no file are left out.
/// </summary>
public static class SysDownload
{
    /// <summary>The tag of what all screens share.</summary>
    public static readonly Tag TagName = new("SysDownload");

    static readonly string[] s_pathsForAllScreens =
    [
        SysPath.Card.Prefab.Icon, SysPath.SdChr.Prefab.SdChr, SysPath.SdChr.Prefab.Pebblo, SysPath.SdChr.Prefab.Zigg,
        SysPath.SdChr.Anime.SdChr, SysPath.SdChr.Effect.PebbloSR, SysPath.SdChr.Effect.PebbloR,
        SysPath.SdChr.Effect.EmoIcon04, SysPath.SdChr.Effect.EmoIcon07, SysPath.SdChr.Effect.EmoIcon10,
        SysPath.SdChr.Effect.EmoIcon11, SysPath.SdChr.Effect.EmoIcon12, SysPath.SdChr.Asset.CardDetailSdChr,
    ];

    static readonly string[] s_skillPaths = ["DataAsset/Skill/SkillStar.asset", "DataAsset/Skill/SkillAdlib.asset"];

    const string PartnerDialogPath = SysPath.Prefab.UI.OutingSpotSel.Path_DialogContL_LessonPartner;

    /// <param name="path">The asset's path. That of a template may lack its ending.</param>
    public static void Download(string path, Tag tagName) => AppResourceManager.Download(path, tagName);

    public static void Download(IEnumerable<string> paths, Tag tagName)
    {
        foreach (string path in paths)
            if (!string.IsNullOrWhiteSpace(path)) Download(path, tagName);
    }

    /// <summary>
    /// Downloads files, then calls <paramref name="onLoaded"/>, or <paramref name="onMissing"/> when one of them can't
    /// be had. Calls neither when the owner or the tag goes first.
    /// </summary>
    public static void DownloadThen(
        Component owner, Tag tagName, IEnumerable<string> paths, Action onLoaded, Action? onMissing = null)
    {
        var requests = paths.Select(path => (Path: AppResourceManager.WithExtension(path),
            Request: AppResourceManager.Download(path, tagName))).ToList();
        owner.Run(Wait());

        IEnumerator Wait()
        {
            while (requests.Exists(static entry => entry.Request is { IsDone: false })) yield return null;
            if (requests.Exists(static entry => entry.Request is { errorType: AppResource.ErrorType.Abort }))
                yield break;
            bool areAllLoaded = requests.TrueForAll(static entry =>
                entry.Request is { } request ? !request.IsError : AppResourceManager.IsDelivered(entry.Path));
            (areAllLoaded ? onLoaded : onMissing)?.Invoke();
        }
    }

    public static void DownloadAll(Tag tagName, params string[] paths) => Download(paths, tagName);
    public static void Download(ItemEventInfoObject info, Tag tagName) =>
        Download(SysPath.GetIcon(info.type, info.option_id), tagName);

    /// <summary>Downloads the icons of rewards. A list from the server may contain null.</summary>
    public static void Download(ItemEventInfoObject?[]? infoArray, Tag tagName)
    {
        foreach (var info in infoArray ?? [])
            if (info != null) Download(info, tagName);
    }

    /// <summary>
    /// Downloads the pictures of what the player has just won, and waits for them. Screens only download the cards that
    /// the player has when they open, so without this a new card's details couldn't be shown.
    /// </summary>
    public static IEnumerator DownloadGained(IEnumerable<ItemEventInfoObject?>? rewards, Tag tagName)
    {
        ItemEventInfoObject[] rewardItems = [.. (rewards ?? []).OfType<ItemEventInfoObject>()];
        Download(rewardItems, tagName);
        DialogCardDetail(rewardItems.Where(static reward => reward.type == (int)Sys.ItemType.Card)
            .Select(static reward => reward.option_id ?? 0), tagName);
        while (AppResourceManager.IsDownload) yield return null;
    }

    public static void Download(SysSound.CueSheetInfo sheet, Tag tagName) =>
        DownloadAll(tagName, sheet.cueSheetBankDownloadPath, sheet.cueSheetStreamDownloadPath);

    public static void Card01(int cardId, Tag tagName) => Download(SysPath.GetCardIcon(cardId), tagName);
    public static void userDefaultCardIcon(Tag tagName) => Card01(cardId: 0, tagName);
    public static void userSkillAsset(Tag tagName) => Download(s_skillPaths, tagName);

    public static void DialogCardDetail(int card_id, Tag tagName) => DialogCardDetail([card_id], tagName);

    public static void DialogCardDetail(IEnumerable<int> cardIDList, Tag tagName)
    {
        userSkillAsset(tagName);
        userDefaultCardIcon(tagName);
        foreach (int id in cardIDList)
            DownloadAll(tagName, SysPath.GetCardIcon(id), SysPath.GetCard02(id),
                SysPath.GetCard03(id), SysPath.GetSdChr(id));
    }

    /// <summary>Returns the paths of the files without which a card's details can't be shown.</summary>
    public static string[] PathsOfCardDetail(int card_id) =>
        [.. s_skillPaths, SysPath.GetCard02(card_id), SysPath.GetCard03(card_id), SysPath.GetSdChr(card_id)];

    public static void UserCards(Tag tagName) =>
        DialogCardDetail(SysUser.Instance.u_card?.Select(static card => card.card_id) ?? [], tagName);

    public static void UserAlbum(Tag tagName)
    {
        if (SysUser.Instance.u_card_album is { Length: > 0 } album)
            DialogCardDetail(album.Select(static card => card.card_id), tagName);
    }

    public static void UserMaterialCards(Tag tagName) =>
        DialogCardDetail(SysUser.Instance.u_card_material?.Select(static card => card.card_id) ?? [], tagName);
    public static void UserStorageCards(IEnumerable<UCardObject> storageUCardObjList_, Tag tagName_) =>
        DialogCardDetail(storageUCardObjList_.Select(static card => card.card_id), tagName_);
    public static void DialogMemberChange(Tag tagName) => UserCards(tagName);
    public static void DialogMemberChangeAlbum(Tag tagName) => UserAlbum(tagName);

    /// <summary>
    /// Downloads the icons of the player's items and, if there are any, those of the counters. The icon of votes is
    /// kept for all screens.
    /// </summary>
    public static void UserItems(Tag tagName)
    {
        Download(SysPath.GetItem01_Default(), tagName);
        if (SysUser.Instance.u_item is not { Length: > 0 } items) return;
        int[] counters = [(int)Sys.ItemID.Diamond, (int)Sys.ItemID.Coin, (int)Sys.ItemID.FriendPt];
        foreach (int id in items.Select(static item => item.item_id).Concat(counters))
            Download(SysPath.GetItem(id), tagName);
        Download(SysPath.GetItem((int)Sys.ItemID.VoteID), SysDownload.TagName);
    }

    public static void CreateBuy(Tag tagName)
    {
        DownloadAll(tagName, UIDialogBuy.Path, UIDialogBuyItemMain.Path, UIDialogResultJewelMain.Path);
        if (string.IsNullOrEmpty(SysUser.Instance.birthday)) CreateBirthDay(tagName);
        foreach (var product in SysMaster.Instance.m_product ?? [])
            Download(SysPath.GetItem(product.icon_file_name ?? ""), tagName);
    }

    public static void DialogLPSPEXP(Tag tagName)
    {
        DownloadAll(tagName, UIDialogRecoverBase.PathGauge, UIDialogRecoverBase.PathRank);
        UserItems(tagName);
        CreateBuy(tagName);
    }

    public static void DialogCommon(Tag tagName) => Download(SysPath.Prefab.UI.Dialog.Paths, tagName);

    public static void Scene()
    {
        if (AppResourceManager.IsLocalOnly) return;
        DialogCommon(TagName);
        Download(s_pathsForAllScreens, TagName);
    }

    [ForPatches] public static void CreateReward(int item_type, int num, int? option_id, Tag tagName) =>
        Download(SysPath.GetIcon(item_type, option_id), tagName);

    public static void CreateRankUp(Tag tagName)
    {
        Download(SysPath.Prefab.UI.RankUp.Path_RankUp, tagName);
        Download(SysSound.GetRankUpSe(), tagName);
    }

    public static void UnloadCreateRankUp() =>
        AppCueSheetManager.Instance?.removeCueSheet(SysSound.GetRankUpSe().cueSheetName);

    public static void CreateBirthDay(Tag tagName) =>
        DownloadAll(tagName, SysPath.Dialog.Prefab.DialogContL_InputBirthday,
            SysPath.Dialog.Prefab.DialogContL_InputBirthday_Item);

    public static void CreateInput(Tag tagName) => Download("DataAsset/Character/Character.asset", tagName);

    public static void CreateGetRewardEventPt(ItemEventInfoObject?[]? itemEventInfoObject, Tag tagName)
    {
        Download(SysPath.Prefab.UI.Event.Path_DialogContS_NextReward, tagName);
        Download(itemEventInfoObject, tagName);
    }

    /// <summary>
    /// Downloads the icons of an event's rewards, only the first one for points and all for ranks, and the dialog that
    /// lists them, which is kept for all screens.
    /// </summary>
    public static void CreateGetEventRewardList(int event_id, Tag tagName)
    {
        DownloadAll(SysDownload.TagName, SysPath.Prefab.UI.Event.Path_DialogContLL_Reward_Scroll,
            SysPath.Prefab.UI.Event.Path_DialogContL_Reward_Scroll,
            SysPath.Prefab.UI.Event.Path_DialogContL_Reward_Item01,
            SysPath.Prefab.UI.Event.Path_DialogContL_Reward_Item02);
        foreach (var row in SysMaster.GetEventPointRewardObjectList(event_id) ?? [])
            DownloadFirst(row.reward, "ポイント報酬をAPIから取得できません"); // no reward for points
        foreach (var row in SysMaster.GetEventPointLoopRewardObjectList(event_id) ?? [])
            DownloadFirst(row.reward, "ループ報酬をAPIから取得できません"); // no repeated reward
        foreach (var row in SysMaster.GetEventRankingRewardObjectList(event_id) ?? [])
        {
            var rewards = row.reward?.item_event_info;
            App.Assert(rewards != null, "ランキング報酬をAPIから取得できません"); // no rewards for ranks
            App.Assert(rewards?.Contains(null) != true, "ランキング報酬のアイテムをAPIから取得できません"); // a reward without an item
            Download(rewards, tagName);
        }

        void DownloadFirst(ItemEventInfoRootObject? reward, string errorMessage)
        {
            var item = reward?.item_event_info?.FirstOrDefault();
            App.Assert(item != null, errorMessage);
            if (item != null) Download(item, tagName);
        }
    }

    public static void CreateDialogResult_Petit(Tag tagName)
    {
        Download(SysSound.GeResultSe(), tagName);
        Download(SysPath.Prefab.UI.Event.Path_DialogContS_NextReward, tagName);
    }

    public static void CreateDialogStopLesson(Tag tagName) =>
        Download(SysPath.Dialog.Prefab.DialogContM_Text, tagName);

    public static void CreateDialogLessonPartnerAll(int program_id, Tag tagName)
    {
        Download(PartnerDialogPath, tagName);
        foreach (var spot in SysMaster.GetProgramLessonSpotObjectList(program_id)) DownloadPartners(spot, tagName);
    }

    [ForPatches] public static void CreateDialogLessonPartner(int program_id, int lesson_id, Tag tagName)
    {
        if (SysMaster.GetProgramLessonSpotObject(program_id, lesson_id) is not { } spot) return;
        Download(PartnerDialogPath, tagName);
        DownloadPartners(spot, tagName);
    }

    [ForPatches] public static void CreatePreBg(Tag tagName) =>
        DownloadAll(tagName, SysPath.Bg.Prefab.PrepBgPath, SysPath.Bg.Img.BgPath,
            SysPath.Bg.Img.EventBgPath, SysPath.Bg.Img.WeekBgPath);

    /// <summary>Checks the card's pictures on the device and deletes broken ones. Any thread may call it.</summary>
    /// <param name="path">The path of the card's icon.</param>
    public static void VerifyCard(MCardObject mCardOject, string path)
    {
        foreach (string picturePath in (string[])[path, SysPath.GetCard02(mCardOject.chara_id, mCardOject.variation_no),
            SysPath.GetCard03(mCardOject.chara_id, mCardOject.variation_no)])
            _ = AppResourceManager.IsDownloaded(picturePath); // deletes a broken picture
    }

    static void DownloadPartners(MProgramLessonSpotObject spot, Tag tagName)
    {
        foreach (var partner in spot.partner_ids ?? [])
            DownloadAll(tagName, SysPath.GetCardIcon(partner.pre_filename, partner.post_filename),
                SysPath.GetCard20(partner.pre_filename, partner.post_filename));
    }
}
