namespace Quorel.Features.Exchange;

/// <summary>The exchange: the player gives letters, coins and items for cards, voices and other items.</summary>
[ScreenOf(AppSceneType.SceneType.MenuExchange)]
public sealed class AppSceneExchange()
    : PageScene<AppSceneExchange, ExchangeMain>(ExchangeMain.Path, SceneryName, ScreenType.Menu_Top, TagName,
        Texts.Exchange, Texts.D_VoiceText)
{
    /// <summary>The tabs, with the numbers that the table of offers gives them.</summary>
    public enum TabType_Ex { Card = 1, Item, Voice }

    /// <summary>Whether an offer stays for good or ends at a date.</summary>
    public enum LimitType_Ex { Normal = 1, Limited }

    public static readonly Tag TagName = new("MenuExchange");
    const string SceneryName = "market-steps", NextKey = "Key_MenuExchange";

    TabType_Ex m_tab = TabType_Ex.Card;

    /// <summary>Cards that an event favours now.</summary>
    public static List<MEventBoostCardObject> BoostList => SysMaster.GetBoostCardObjectList();

    public static void Next(TabType_Ex tab = TabType_Ex.Card) =>
        AppSceneManager.Next(ScreenType.Menu_Exchange, (NextKey, tab));

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args) =>
        m_tab = args?.GetValueOrDefault(NextKey) as TabType_Ex? ?? TabType_Ex.Card;

    public override IEnumerator DownloadResource()
    {
        GuidedPage.Download(ExchangeMain.Path, SceneryName, TagName);
        SysDownload.DownloadAll(TagName, ExchangeScrollViewItem.Path,
            Menu_DialogContM_CountExchange.Path, Menu_DialogContM_ConfirmExchange.Path,
            Menu_DialogContM_VoiceSet_Scroll.Path, Menu_DialogContM_VoiceSet_Item.Path);
        foreach (var offer in SysMaster.Instance.m_exchange ?? [])
        {
            SysDownload.Download(offer.from?.item_event_info, TagName); // what it costs
            SysDownload.Download(offer.to?.item_event_info, TagName); // what the player gets
            if (offer.to?.item_event_info is [{ type: (int)Sys.ItemType.Card, option_id: { } cardId }, ..])
                SysDownload.DialogCardDetail(cardId, TagName);
        }
        AppBgmManager.Instance?.MusicDownload();
        if (SysUser.Instance.u_exchange != null) yield break;
        enStatusCode? answerStatus = null;
        SysRequestExchange.Get(status => answerStatus = status);
        while (answerStatus == null) yield return null;
        // After an error SysRequest.OnSuccess leads the player back to the title.
        if (answerStatus != enStatusCode.OK) SysRequest.OnSuccess(onSuccess: null)(answerStatus.Value);
    }

    /// <summary>Puts the menu behind this screen, also for a player who was sent here from elsewhere.</summary>
    public override IEnumerator Init()
    {
        StaticMenu.Instance?.AddBack(screenType: ScreenType.Menu_Top);
        return base.Init();
    }

    protected override void Fill()
    {
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic);
        Page.Init(m_tab);
    }

    public override void UpdateStart() => Page.Start();
}
