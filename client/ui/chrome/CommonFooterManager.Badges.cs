using Quorel.Features.Departures;

namespace Quorel.Ui.Chrome;

// The marks on the footer's buttons: counts of what is new, kept in the settings, and balloons about running campaigns.
public sealed partial class CommonFooterManager
{
    /// <summary>The settings key for the ids of the scouts that were there when the player last looked.</summary>
    const string SeenScoutsKey = "CommonFooter_SeenScouts";

    const float BalloonMargins = 16;

    static string? GetBadgeKey(ButtonType type) =>
        type is >= ButtonType.Story and <= ButtonType.Scout ? "Footer_" + type : null;

    public void BadgeSetup(ButtonType type, bool enable, int badgeNum)
    {
        // Marks would distract a new player from the tutorial, so they are only saved for later.
        if (SysUser.TutorialClear) ShowBadgeCount(getButton(type), enable ? badgeNum : 0);
        if (GetBadgeKey(type) is not { } key) return;
        int markCount = enable ? 1 : 0;
        AppSaveDataManager.SetInt(key, type == ButtonType.Arbeit ? badgeNum : markCount);
        AppSaveDataManager.Save();
    }

    static void ShowBadgeCount(Button? button, int count)
    {
        if (button?.pop != null) button.pop.Active = count > 0;
        if (button?.labelNum != null) button.labelNum.Text = count.ToString();
    }

    public void BadgeCheckStory(bool forceBadge)
    {
        var user = SysUser.User;
        bool hasUnreadStory = user.u_story_episode?.Any(static row => row.read_flag != 1) == true
            || user.u_story_backstage_episode?.Any(static row => row.read_flag != 1) == true
            || user.u_story_camp_backstage?.Any(static row => row.read_flag != 1) == true
            || user.u_story_cross_backstage?.Any(static row => row.read_flag == 0
                && (row.cross_card1_get_flag == 1 || row.cross_card2_get_flag == 1)) == true
            || user.u_story_event_episode?.Any(static row => row.read_flag != 1) == true;
        BadgeSetup(ButtonType.Story, forceBadge || hasUnreadStory, badgeNum: 1);
    }

    /// <summary>
    /// Marks the departures' button when there is a new program that the player can enter. A mark for any other program
    /// would stay whatever the player does.
    /// </summary>
    public void BadgeCheckActing()
    {
        if (SysUser.User.u_program is { Length: > 0 } rows)
            BadgeSetup(ButtonType.Acting, rows.Any(static row => ActingUtil.IsNew(row.program_id)), badgeNum: 1);
    }

    public void BadgeCheckArbeit()
    {
        if (SysUser.User.u_workspot is not { Length: > 0 } rows) return;
        int freeSpotCount = rows.Count(static row => row.new_flag == 1 || string.IsNullOrEmpty(row.limited_date)
            || SysRequest.StringToDate(row.limited_date) < AppUser.Date);
        BadgeSetup(ButtonType.Arbeit, freeSpotCount > 0, freeSpotCount);
    }

    public void BadgeCheckScout()
    {
        string[] seenScoutIds = AppSaveDataManager.GetString(SeenScoutsKey, "").Split(' ');
        if (SysMaster.Instance.m_scout?.Any(row => !seenScoutIds.Contains($"{row.scout_id}")) == true)
            BadgeSetup(ButtonType.Scout, enable: true, badgeNum: 1);
    }

    /// <summary>
    /// Removes the scouts' mark, now that the player has seen them. A scout that leaves and comes again counts as new.
    /// </summary>
    public void FooterBadgeScoutDone()
    {
        BadgeSetup(ButtonType.Scout, enable: false, badgeNum: 1);
        if (SysMaster.Instance.m_scout is not { Length: > 0 } scouts) return;
        AppSaveDataManager.SetString(SeenScoutsKey, string.Join(' ', scouts.Select(static row => row.scout_id)));
        AppSaveDataManager.Save();
    }

    /// <summary>Shows the saved marks, and the balloons about running campaigns.</summary>
    public void initPop()
    {
        bool isInTutorial = IsInTutorial;
        foreach (var button in m_buttons)
        {
            ShowBadgeCount(button, !isInTutorial && GetBadgeKey(button.buttonType) is { } key
                ? AppSaveDataManager.GetInt(key, 0) : 0);
            ShowCampaigns(button);
        }
    }

    public void CampaignCheckMenu()
    {
        if (getButton(ButtonType.Menu) is { } menu) ShowCampaigns(menu);
    }

    /// <summary>Whether the tutorial still guides the player. Until its end no marks or campaigns show.</summary>
    static bool IsInTutorial => SysUser.User.u_status != null && !SysUser.TutorialClear;

    void ShowCampaigns(Button button)
    {
        if (button.popInfo is not { } balloon) return;
        var texts = IsInTutorial ? [] : getCampaignString(button.buttonType);
        // The balloon already shows these texts, and its animation goes on.
        if (texts.SequenceEqual(button.Campaigns) && balloon.Active == texts.Count > 0) return;
        button.Campaigns = texts;
        balloon.Active = texts.Count > 0;
        if (texts.Count > 0) ShowBalloonTexts(button, balloon, texts);
        PlaceBalloonAndMark(button);
    }

    static void ShowBalloonTexts(Button button, SceneObject balloon, List<string> texts)
    {
        // The balloon is as wide as its longest text, so that neighbouring balloons stay apart.
        float width = 0;
        foreach (string text in texts)
        {
            button.labelInfo!.Text = text;
            width = Math.Max(width, button.labelInfo.Width);
        }
        balloon.Get<Sprite>()!.Width = width + BalloonMargins;
        button.labelInfo!.Text = texts[0];
        FooterAnimation.Get(balloon).PlayReserve(texts.Count == 1 ? "On" : "Loop");
        int nextIndex = 1;
        if (texts.Count > 1) balloon.GetOrAdd<AnimationEventHelper>().Event = _ =>
        {
            button.labelInfo.Text = texts[nextIndex % texts.Count];
            nextIndex++;
        };
    }

    /// <summary>Places a button's balloon and mark so that both are seen.</summary>
    void PlaceBalloonAndMark(Button button)
    {
        bool isLit = button == m_currentOnButton;
        if (button.popInfo != null) button.popInfo.Position = isLit ? s_litBalloonPlace : s_balloonPlace;
        if (button.pop != null) button.pop.Position = GetMarkPlace(isLit, button.popInfo is { Active: true });
    }

    static Vector3 GetMarkPlace(bool isLit, bool hasBalloon)
    {
        if (hasBalloon) return isLit ? s_litLowMarkPlace : s_lowMarkPlace;
        return isLit ? LitMarkPlace : MarkPlace;
    }

    static List<string> getCampaignString(ButtonType buttonType)
    {
        Sys.CampaignTarget? target = buttonType switch
        {
            ButtonType.Member => Sys.CampaignTarget.Member,
            ButtonType.Acting => Sys.CampaignTarget.Acting,
            ButtonType.Arbeit => Sys.CampaignTarget.Arbeit,
            ButtonType.Scout => Sys.CampaignTarget.Scout,
            ButtonType.Menu => Sys.CampaignTarget.Menu,
            _ => null,
        };
        if (target == null) return [];
        // A player who has already used the free draw isn't told of it.
        bool hasFreeDraw = SysMaster.Instance.m_scout?.Any(static row =>
            ScoutRules.IsFree(row, SysUser.User.u_scout_limited, AppUser.Date)) == true;
        var texts = SysMaster.GetCampaignInfo(target.Value, typeList: null)
            .Where(row => hasFreeDraw || row.campaign_name_id != (int)Common.Campaign_Scout01)
            .Select(static row => row.campaign_name_id is { } name ? SysString.GetCommon(name) : null)
            .OfType<string>().ToList();
        if (buttonType != ButtonType.Menu || texts.Count == 0) return texts;
        if (texts.Count > 1)
            App.Assert("メニューのキャンペーンは2つ以上開催出来ません。管理ツールより1つのみに変更してください。");
        return texts.Count > 1 || SysUser.IsAllGetProductBonusObject() ? [] : texts;
    }
}
