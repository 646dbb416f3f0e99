/*
 * Opens the voice page and readies what it needs. Next hands a character's id over as a screen
 * argument, FromNext keeps it in m_charaId, DownloadResource uses it to decide on a card, and Fill
 * passes it to MenuVoiceMain.Init. FromNext therefore has to run before the other two.
 */
namespace Quorel.Features.Voices;

/// <summary>The screen on which the player hears the characters' voice lines again.</summary>
[ScreenOf(AppSceneType.SceneType.MenuVoice)]
public sealed class AppSceneMenuVoice()
    : PageScene<AppSceneMenuVoice, MenuVoiceMain>(MenuVoiceMain.Path, SceneryName, ScreenType.Menu_Top, TagName,
        Texts.Voice, Texts.Exchange)
{
    public static readonly Tag TagName = new("MenuVoice");
    const string SceneryName = "lamp-store", KeyCharaId = "chara_id";

    int m_charaId = -1;

    /// <param name="charaId">The character whose lines open at once; below 0 to begin with the choice of a
    /// character.</param>
    [ForPatches]
    public static void Next(int charaId) => AppSceneManager.Next(ScreenType.Menu_Voice_Chara, (KeyCharaId, charaId));

    /// <summary>
    /// Missing arguments, a missing key or a value that isn't an int all give -1, which leads to
    /// the choice of a character.
    /// </summary>
    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args) =>
        m_charaId = args?.GetValueOrDefault(KeyCharaId) as int? ?? -1;

    public override IEnumerator DownloadResource()
    {
        GuidedPage.Download(MenuVoiceMain.Path, SceneryName, TagName);
        SysDownload.DownloadAll(TagName, MenuVoiceSelectItemMain.Path,
            MenuVoiceListItemMain.Path, DialogMenuVoiceFilterMain.Path);
        SysDownload.Download(MenuVoiceMainSelect.CharaIds.Select(MenuVoiceSelectItemMain.GetPicturePath), TagName);
        // Without a character no card is fetched here; MenuVoiceMain.Open fetches it once the
        // player has chosen.
        if (m_charaId > 0) SysDownload.Download(SysPath.GetCard20(m_charaId, variationID: 1), TagName);
        AppBgmManager.Instance?.MusicDownload();
        yield break;
    }

    protected override void Fill()
    {
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic);
        Page.Init(m_charaId);
    }
}
