/*
 * Requests what the profile page shows before it opens, from the player's titles to the art of the
 * cards in his line-up, and then has the page fill itself.
 */
namespace Quorel.Features.Menu;

/// <summary>The player's page, as friends see it, and his logbook.</summary>
[ScreenOf(AppSceneType.SceneType.MenuProfile)]
public sealed class AppSceneMenuProfile()
    : PageScene<AppSceneMenuProfile, MenuProfileMain>(MenuProfileMain.Path, SceneryName, ScreenType.Menu_Top, TagName,
        Texts.Profile, Texts.D_StoryMain)
{
    public static readonly Tag TagName = new("Profile");
    const string SceneryName = "ferry-deck";

    public override IEnumerator DownloadResource()
    {
        SysDownload.DownloadAll(TagName, MenuProfileMain.Path, MenuProfileDialogManager.Path,
            SysPath.GetTitle(SysUser.Instance.title_id));
        if (SysUser.Instance.title_id2 is { } secondTitle) SysDownload.Download(SysPath.GetTitle(secondTitle), TagName);
        // An empty place, or a number for which no owned card is found, becomes 0 and stays in the
        // array, so both requests below get one id for each place.
        int[] cards = [.. MenuProfileMain.LineUp.Select(static card => card is { } cardNo
            ? SysUser.GetCardObject(cardNo)?.card_id ?? 0
            : 0)];
        SysDownload.DialogCardDetail(cards, TagName);
        SysDownload.Download(cards.Select(static card => SysPath.GetCard05(card)), TagName);
        SysDownload.CreateBirthDay(TagName); // the dialog that asks for the birthday
        Scenery.Download(SceneryName, TagName);
        yield break;
    }

    protected override void Fill() => Page.Init();
}
