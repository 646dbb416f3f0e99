/*
 * Creates the backgrounds in Init and shows the one that fits the scene, which ChangeScene picks:
 * harbour, drapes or an event's stage. Init has to run first, since Tick and the switching methods
 * use the instances unguarded. BgOn, BgOff, BgChange and SetBgQuality store their state in fields,
 * from which SwitchBackgrounds derives what is visible apart from the event stages. When the team
 * changes while the moving harbour is visible, BgChange only starts a load; Tick then swaps the
 * scenery and slides it in.
 */
namespace Quorel.Ui.Chrome;

/// <summary>
/// The background of the screens: the harbour in the season of the player's favourite troupe, or the stage of an event.
/// </summary>
public sealed partial class CommonBgManager : Component
{
    /// <summary>The background's quality: a still picture, or moving scenery.</summary>
    public enum BgQuality { Low, High }

    public const string PathHome = "Prefab/3D/Mypage/Mypage_Bg";
    const string SaveKey = "BgType", PathSimple = "Prefab/3D/Mypage/Mypage_Bg_Simple",
        PathDrapes = "Prefab/3D/Mypage/Mypage_Drapes", PathEvent = "Prefab/3D/Event/Event_Bg",
        PathVote = "Prefab/3D/Event/Event_Vote_Bg", PathPetit = "Prefab/3D/Event/Event_Petit_Bg";
    const int TeamCount = 4;
    static readonly string[] s_seasonNames = ["", "spring", "summer", "autumn", "winter"];

    /// <summary>
    /// Indexed by team number, 1 to TeamCount; element 0 stays null, so loops start at 1.
    /// </summary>
    readonly SceneObject[] m_effects = new SceneObject[TeamCount + 1];
    SceneObject m_homeBackground = null!, m_stillBackground = null!, m_drapesBackground = null!;
    SceneObject m_event = null!, m_voteBackground = null!, m_petitBackground = null!;
    BgQuality m_currentBgQuality;
    /// <summary>
    /// m_currentBgType is 0 until Init and a team from 1 to 4 afterwards. m_partOfDay is set only
    /// while the harbour is active, and counts from 1.
    /// </summary>
    int m_currentBgType, m_event_id, m_partOfDay;
    bool m_isOn, m_isHomePage;

    static string PathEffect(int team) => $"Prefab/Effect/Mypage/Eff_Mypage_Bg0{team}";
    static string GetTeamPicturePath(int team) => $"Img/MypageBg/MypageBg_0{team}.png";
    public static string GetPetitPicturePath(int resource_no) => $"Img/PetitBg/PetitBg_0{resource_no}.png";

    public static void Download(Tag tagName)
    {
        foreach (string path in (string[])[PathHome, PathSimple, PathDrapes, PathEvent, PathVote, PathPetit])
            AppResourceManager.Download(path, tagName);
        for (int team = 1; team <= TeamCount; team++)
        {
            AppResourceManager.Download(PathEffect(team), tagName);
            AppResourceManager.Download(GetTeamPicturePath(team), tagName);
            foreach (string partOfDay in s_partOfDayNames)
                Scenery.Download($"home-{s_seasonNames[team]}-{partOfDay}", tagName);
        }
        foreach (string stage in (string[])["stage-day", "stage-night"]) Scenery.Download(stage, tagName);
    }

    static readonly string[] s_partOfDayNames = ["morning", "noon", "evening", "night"];

    /// <summary>Changes the harbour's light with the hour, and slides in a new season.</summary>
    protected override void Tick(float step)
    {
        if (m_homeBackground.Active && TimeOfDay.Of(AppUser.Date) != m_partOfDay) SwitchBackgrounds();
        // SwitchBackgrounds clears m_sceneryLoading, so this branch runs once for a load. It also
        // puts the new season into the harbour before StartSlide moves that to the left.
        if (m_sceneryLoading is { IsCompleted: true })
        {
            SwitchBackgrounds();
            StartSlide();
        }
        else if (m_frontPanel != null) UpdateSlide(Time.StepWithoutHitches);
    }

    public void Init()
    {
        m_homeBackground = CreateBackground(PathHome);
        for (int team = 1; team <= TeamCount; team++) m_effects[team] = CreateBackground(PathEffect(team));
        m_event = CreateBackground(PathEvent);
        m_voteBackground = CreateBackground(PathVote);
        m_petitBackground = CreateBackground(PathPetit);
        m_stillBackground = CreateBackground(PathSimple);
        m_drapesBackground = CreateBackground(PathDrapes);
        m_currentBgQuality = (BgQuality)SysOption.GetOptionProduction();
        // BgChange needs all backgrounds created and the quality set. m_currentBgType is still 0
        // here, so the saved team never counts as unchanged and its still picture gets loaded.
        BgChange((Sys.TeamType)AppSaveDataManager.GetInt(SaveKey, 1), switchOn: false);
        BgOff();
    }

    SceneObject CreateBackground(string path) => AppUIManager.CreateInstance(path, Object, StaticMenu.TagName);

    public void ChangeScene()
    {
        var oldScene = AppScreen.GetScene(AppSceneManager.CurrentScreen);
        var newScene = AppScreen.GetScene(AppSceneManager.NextScreen);
        // The login bonus shows the home page's background before the home page itself is there.
        m_isHomePage = newScene is AppSceneType.SceneType.Mypage or AppSceneType.SceneType.LoginBonus;
        if (StaticMenu.Instance!.FooterState == CommonFooterManager.CurrentFooter.Off)
        {
            BgOff();
            return;
        }
        if (oldScene == AppSceneType.SceneType.EventTop && newScene == AppSceneType.SceneType.Digest) return;
        // Moving between two event scenes changes nothing, unless the new one is EventTop or
        // EventTopCamp, which set the stage anew.
        if (!AppSceneType.IsEventScene(newScene))
        {
            BgOffEvent();
            BgOn();
        }
        else if (!AppSceneType.IsEventScene(oldScene)
            || newScene is AppSceneType.SceneType.EventTop or AppSceneType.SceneType.EventTopCamp)
            BgOnEvent();
    }

    public void BgOn()
    {
        m_isOn = true;
        SwitchBackgrounds();
    }

    /// <summary>
    /// Switches the backgrounds: the harbour on the home page, drapes on other screens, where there are texts to read.
    /// </summary>
    void SwitchBackgrounds()
    {
        // Any switch cancels a slide that still waits for its scenery; if the harbour stays, the
        // code below shows the new season at once.
        m_sceneryLoading = null;
        bool showsHarbour = m_isOn && m_isHomePage, isHighQuality = m_currentBgQuality == BgQuality.High;
        m_drapesBackground.Active = m_isOn && !m_isHomePage;
        m_homeBackground.Active = showsHarbour && isHighQuality;
        m_stillBackground.Active = showsHarbour && !isHighQuality;
        for (int team = 1; team <= TeamCount; team++)
            m_effects[team].Active = showsHarbour && isHighQuality && team == m_currentBgType;
        // Hiding the harbour also ends a running slide, so that it lies at its usual position when
        // it returns. Without a slide EndSlide does nothing.
        if (!m_homeBackground.Active)
        {
            EndSlide();
            return;
        }
        m_partOfDay = TimeOfDay.Of(AppUser.Date);
        m_homeBackground.FindFirst<Scenery>()?.Show(GetSceneryName(m_currentBgType), StaticMenu.TagName);
    }

    /// <summary>
    /// Team 2 in part of day 4 gives "home-summer-night". The part has to be set before this call,
    /// since 0 would index before the array.
    /// </summary>
    string GetSceneryName(int team) => $"home-{s_seasonNames[team]}-{s_partOfDayNames[m_partOfDay - 1]}";

    public void BgOff()
    {
        m_isOn = false;
        SwitchBackgrounds();
        BgOffEvent();
    }

    public void BgSetEvent(int event_id) => m_event_id = event_id;
    public void BgOffEvent() => m_event.Active = m_voteBackground.Active = m_petitBackground.Active = false;

    public void BgOnEvent()
    {
        // Hides harbour, drapes and any earlier stage, so the branches below leave at most one
        // background visible.
        BgOff();
        var row = SysMaster.GetEventObjectPassEventId(m_event_id);
        switch ((Sys.EventType?)row?.event_type)
        {
            case Sys.EventType.Vote:
                m_voteBackground.Active = true;
                m_voteBackground.FindFirst<Scenery>()?.Show("stage-day", StaticMenu.TagName);
                return;
            case Sys.EventType.Petit:
                m_petitBackground.Active = true;
                ShowPicture(m_petitBackground, GetPetitPicturePath(row!.event_resource_no));
                return;
        }
        int? programId = row != null && Sys.IsRevivalEvent(row.event_type)
            ? SysMaster.GetEventRevivalObject(row.event_id)?.original_program_id
            : row?.program_id;
        // Only a row without a program id ends here, with no background. Without a row the stage
        // still appears, with the team of program 0 or else Spring.
        if (row != null && programId == null)
        {
            App.Assert(
                "イベントシーンへ遷移しましたが、イベントに対するprogram_idが"
                    + "nullのため、イベント背景を決定できません.");
            return;
        }
        m_event.Active = true;
        m_event.FindFirst<Scenery>()?.Show("stage-night", StaticMenu.TagName);
        int team = SysMaster.GetProgramObject(programId ?? 0)?.team_type ?? (int)Sys.TeamType.Spring;
        if (m_event.FindFirst<TesselLib.WidgetColorContainerMaster>() is { } curtain)
        {
            // The colours count from 0: team 3 takes index 2, and a team outside 1 to 4 takes
            // index 0, like team 1.
            bool hasTeamColour = team is >= 1 and <= TeamCount;
            curtain.ApplyColorIndex = hasTeamColour ? team - 1 : 0;
        }
    }

    /// <param name="switchOn">Whether to switch the background on.</param>
    public void BgChange(Sys.TeamType teamType, bool switchOn)
    {
        var season = Sys.ConvertTeam(teamType);
        bool isSeason = season is >= Sys.TeamType.Spring and <= Sys.TeamType.Winter;
        int team = (int)(isSeason ? season : Sys.TeamType.Spring);
        if (team == m_currentBgType) return;
        // Behind a page cover or a fade the player wouldn't see the new season slide in.
        bool slidesIn = m_isOn && m_homeBackground.Active && !PageCover.IsOn && !AppFade.IsFade;
        // The name has to be taken before m_currentBgType changes, and only when no load is
        // pending. If summer is visible and autumn gives way to winter before it has loaded, the
        // slide must still start from summer, not from autumn, which never appeared.
        if (slidesIn && m_sceneryLoading == null) m_previousSceneryName = GetSceneryName(m_currentBgType);
        m_currentBgType = team;
        AppSaveDataManager.SetInt(SaveKey, team);
        AppSaveDataManager.Save();
        // The still picture follows the team even while hidden, because SetBgQuality only switches
        // to it and doesn't load it.
        ShowPicture(m_stillBackground, GetTeamPicturePath(team));
        // The old scenery stays visible until Tick finds the load completed. switchOn doesn't
        // matter in this case, since a slide requires m_isOn already.
        if (slidesIn) m_sceneryLoading = Scenery.Preload(GetSceneryName(team), StaticMenu.TagName);
        else if (switchOn) BgOn();
        else SwitchBackgrounds();
    }

    public void SetBgQuality(BgQuality bgQuality)
    {
        m_currentBgQuality = bgQuality;
        SwitchBackgrounds();
    }

    static void ShowPicture(SceneObject background, string path)
    {
        if (background.FindFirst<Picture>() is { } picture)
            picture.Texture = AppResourceManager.Load<Texture>(path, StaticMenu.TagName);
    }
}
