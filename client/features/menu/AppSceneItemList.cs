namespace Quorel.Features.Menu;

/// <summary>The screen with the player's items. Its screen number says which of the four lists opens.</summary>
[ScreenOf(AppSceneType.SceneType.MenuItemList)]
public sealed class AppSceneItemList()
    : PageScene<AppSceneItemList, ItemListMain>(ItemListMain.Path,
        SceneryName, ScreenType.Menu_Top, TagName, Texts.ItemList)
{
    /// <summary>The lists, with the numbers of their tabs and of the item categories.</summary>
    public enum ItemListType { Param, Consume, Training, Other }

    public static readonly Tag TagName = new("ItemList");
    const string SceneryName = "lost-property";

    ItemListType m_firstList;

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args) => FromJump(screen);
    public override void FromJump(ScreenType screen) =>
        m_firstList = (ItemListType)Math.Clamp(screen - ScreenType.Menu_Item_Param,
            (int)ItemListType.Param, (int)ItemListType.Other);

    public override IEnumerator DownloadResource()
    {
        GuidedPage.Download(ItemListMain.Path, SceneryName, TagName);
        SysDownload.DownloadAll(TagName, ItemListItem.Path, ItemListItem2.Path, Shop.UIDialogConfirmJewelMain.Path);
        SysDownload.Download(ItemListParam.ParamCategorys.Select(static item => SysPath.GetItem((int)item)), TagName);
        SysDownload.UserItems(TagName);
        // An item may bring experience, which can raise the rank and counts in the event "Small Talk".
        SysDownload.CreateRankUp(TagName);
        SysDownload.CreateDialogResult_Petit(TagName);
        yield break;
    }

    public override void UnloadResource()
    {
        base.UnloadResource();
        SysDownload.UnloadCreateRankUp();
    }

    protected override void Fill() => Page.Init(m_firstList);
}
