using Quorel.Ui.List;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using Type = Quorel.Core.Sys.MypageVoiceType;
using Words = Quorel.Text.FixedStringAppStringVoice.ID;

namespace Quorel.Features.Voices;

/// <summary>First everybody, troupe by troupe; then one person with all lines that there are.</summary>
public sealed class MenuVoiceMain : SingletonComponent<MenuVoiceMain>
{
    public const string Path = "Prefab/UI/Menu/Menu_Voice";
    const int Troupes = 4;

    /// <summary>A year of the game; any other number stands for itself.</summary>
    public enum Year { All }

    public enum Kind { All, Season, Birthday, Other }

    /// <summary>How somebody's lines were last listed, while the page stands.</summary>
    sealed class Choice
    {
        public Year Year;
        public Kind Kind;
        public bool OwnedOnly, LatestFirst;
    }

    [Authored] GuidedPage m_page = null!;
    [Authored] SceneObject m_people = null!, m_lines = null!;
    [Authored] CommonTab m_tab = null!;
    [Authored] CommonCamScrollView m_persons = null!, m_list = null!;
    [Authored] CommonSortButtonSet m_sort = null!;
    [Authored] CommonButton m_owned = null!, m_back = null!;
    [Authored] Sprite m_tick = null!;
    [Authored] Label m_blank = null!;

    readonly Dictionary<int, Choice> m_choices = [];
    readonly HashSet<int> m_heard = [];
    readonly HashSet<string> m_sheets = [];
    ILookup<int, VoiceData> m_voices = null!;
    AppCueSheet? m_sheet;
    int m_chara;

    /// <summary>The line that is being said.</summary>
    public int Playing { get; private set; }

    public static IEnumerable<int> People => (SysMaster.Instance.m_chara ?? []).Where(static row => row.chara_type == (int)Sys.CharaType.Main && row.team_type is >= 1 and <= Troupes).Select(static row => row.chara_id);

    Choice Current => m_choices.TryGetValue(m_chara, out var choice) ? choice : m_choices[m_chara] = new();

    public bool IsNew(VoiceData voice) => voice.IsNew && !m_heard.Contains(voice.Id);
    public int News(int chara) => m_voices[chara].Count(IsNew);
    public VoiceData Line(int id) => m_voices[m_chara].First(voice => voice.Id == id);

    public void Init(int chara)
    {
        m_voices = VoiceData.ByPerson();
        m_page.Before = Report;
        for (int i = 0; i < Troupes; i++)
        {
            int troupe = i + 1;
            m_tab.SetDelegate(i, _ => ShowTroupe(troupe));
        }
        m_back.SetDelegate(_ => ShowPeople());
        m_sort.SetDelegateMain(AskFilter);
        m_sort.SetDelegateSub(arrow =>
        {
            Current.LatestFirst = arrow == CommonSortButtonSet.ArrowType.Down;
            Fill();
        });
        m_owned.SetDelegate(_ =>
        {
            Current.OwnedOnly = !Current.OwnedOnly;
            Fill();
        });
        if (chara > 0) Open(chara);
        else ShowPeople();
    }

    public void Start() => m_page.In();

    void ShowPeople()
    {
        Hush();
        int troupe = SysMaster.GetCharaObject(m_chara)?.team_type ?? 1;
        m_chara = 0;
        (m_people.Active, m_lines.Active) = (true, false);
        StaticMenu.Instance?.SetTitleBarText(Text(Words.Vo_Title01), Text(Words.Vo_Title01_FlowText01), Text(Words.Vo_Title01_FlowText02));
        m_page.Show(Text(Words.Vo_Title01_FlowText01));
        m_tab.SelectOneButton(troupe - 1);
        ShowTroupe(troupe);
    }

    void ShowTroupe(int troupe)
    {
        m_persons.OnStart(MenuVoiceSelectItemMain.Path, [.. People.Where(id => SysMaster.GetCharaObject(id)?.team_type == troupe)], AppSceneMenuVoice.TagName);
        for (int i = 0; i < Troupes; i++)
        {
            int news = People.Where(id => SysMaster.GetCharaObject(id)?.team_type == i + 1).Sum(News);
            m_tab.PopSetActive(i, news > 0);
            m_tab.PopSetNum(i, news);
        }
    }

    public void Open(int chara) => SysDownload.Then(this, AppSceneMenuVoice.TagName, [SysPath.GetCard20(chara, 1)], () =>
    {
        m_chara = chara;
        (m_people.Active, m_lines.Active) = (false, true);
        StaticMenu.Instance?.SetTitleBarText(Text(Words.Vo_Title01), Text(Words.Vo_Title01_FlowText03), Text(Words.Vo_Title01_FlowText02));
        m_page.Show("...", chara);
        Fill();
    });

    void Fill()
    {
        var choice = Current;
        List<int> lines = [.. m_voices[m_chara].Where(voice => (!choice.OwnedOnly || voice.IsOwned) && (choice.Year == Year.All || voice.Year == (int)choice.Year)
            && (choice.Kind == Kind.All || choice.Kind == KindOf(voice.Type))).Select(static voice => voice.Id)];
        if (choice.LatestFirst) lines.Reverse();
        m_list.OnStart(MenuVoiceListItemMain.Path, lines, AppSceneMenuVoice.TagName);
        m_blank.Text = lines.Count > 0 ? "" : Text(Words.Vo_BlankText01);
        m_tick.Name = choice.OwnedOnly ? "Check_1" : "Check_0";
        m_sort.SetLabel((choice is { Year: Year.All, Kind: Kind.All } ? SysString.All : SysString.Mix) ?? "");
        m_sort.SetArrow(choice.LatestFirst ? CommonSortButtonSet.ArrowType.Down : CommonSortButtonSet.ArrowType.Up);
    }

    static Kind KindOf(Type type) => type switch { Type.Season => Kind.Season, Type.CharacterBirthday or Type.UserBirthday => Kind.Birthday, _ => Kind.Other };

    void AskFilter()
    {
        var years = new UIDialogFilterScroll.State.Item(SysString.GetCommon(Common.ReleaseYear) ?? "", 1, false, false,
            [.. m_voices[m_chara].Select(static voice => (Year)voice.Year).Distinct().Prepend(Year.All)
                .Select(static year => new UIDialogFilterScroll.State.Item.Button(year, year == Year.All ? SysString.All ?? "" : YearName((int)year)))]);
        var kinds = new UIDialogFilterScroll.State.Item(Text(Words.Vo_Heading02), 1, false, false, [.. Enum.GetValues<Kind>().Select(static kind => new UIDialogFilterScroll.State.Item.Button(kind, kind switch
        {
            Kind.Season => Text(Words.Vo_Mypage_Season), Kind.Birthday => Text(Words.Vo_Mypage_Bday), Kind.Other => SysString.GetCommon(Common.Other), _ => SysString.All,
        } ?? ""))]);
        var dialog = UIDialogManager.CreateFilterScroll(UIDialog.Window.Large, Text(Words.Vo_Dialog_Title01), new(years, kinds), chosen =>
        {
            (Current.Year, Current.Kind) = (chosen.OfType<Year>().FirstOrDefault(), chosen.OfType<Kind>().FirstOrDefault());
            Fill();
        }, App.UI.Front, AppSceneMenuVoice.TagName);
        dialog.SetEnumList([Current.Year, Current.Kind]);
        dialog.InOnce();
    }

    public static string YearName(int year) => string.Format(SysString.GetCommon(Common.Year0) ?? "{0}", year);

    /// <summary>The whole line stands in the balloon as long as it is heard.</summary>
    public void Play(VoiceData voice)
    {
        // Few sheets have both files.
        SysDownload.Then(this, AppSceneMenuVoice.TagName, [voice.Sheet.cueSheetBankDownloadPath, voice.Sheet.cueSheetStreamDownloadPath], () => Speak(voice), () => Speak(voice));
    }

    void Speak(VoiceData voice)
    {
        Hush();
        m_sheet = AppCueSheetManager.Instance?.addCueSheetList(voice.Sheet.cueSheetName, false, voice.Sheet.cueSheetPath);
        if (m_sheet == null || m_chara != voice.Row.chara_id) return;
        m_sheets.Add(voice.Sheet.cueSheetName);
        Playing = voice.Id;
        if (voice.IsNew) m_heard.Add(voice.Id);
        m_page.Show(voice.Row.serif, m_chara);
        m_sheet.playVoice(voice.Row.queue_name.ToString(), () =>
        {
            if (Playing != voice.Id) return;
            Playing = 0;
            if (m_list.IsLive()) m_list.OnRefresh();
        });
        m_list.OnRefresh();
    }

    public void Hush()
    {
        bool spoke = Playing != 0;
        Playing = 0;
        m_sheet.Live()?.stop();
        if (spoke && m_chara > 0) m_list.OnRefresh();
    }

    /// <summary>Leads to where the line can be had.</summary>
    public void Missing()
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_Mi_Po(UIDialog.Icon.Info, Text(Words.Vo_Dialog_Title02), Text(Words.Vo_Dialog_Text01), SysString.Close, _ => dialog.Out(),
            Text(Words.Vo_ToExchange), _ => dialog.Out(_ => m_page.Leave(() => Exchange.AppSceneExchange.Open(Exchange.AppSceneExchange.TabType_Ex.Voice))), App.UI.Front, AppSceneMenuVoice.TagName);
        dialog.InOnce();
    }

    void Report(Action then)
    {
        Hush();
        if (m_heard.Count == 0) then();
        else SysRequestVoice.Read([.. m_heard], SysRequest.Then(then));
    }

    protected override void onDestroy()
    {
        foreach (string sheet in m_sheets) AppCueSheetManager.Instance?.removeCueSheet(sheet);
    }

    static string Text(Words id) => SysString.GetVoice(id) ?? "";
}

/// <summary>Somebody to listen to.</summary>
public sealed class MenuVoiceSelectItemMain : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/Menu/Menu_Voice_Item_Chr";

    [Authored] Picture m_img = null!;
    [Authored] Label m_name = null!, m_num = null!;
    [Authored] SceneObject m_pop = null!;
    [Authored] TouchArea m_panel = null!;

    public static string PictureOf(int chara) => $"Img/StoryPanel02/StoryPanel02_{chara:000}.png";

    public override void InsideCallBack(int chara)
    {
        int news = MenuVoiceMain.Instance!.News(chara);
        m_img.Texture = AppResourceManager.Load<Texture>(PictureOf(chara), AppSceneMenuVoice.TagName);
        (m_name.Text, m_num.Text) = (SysString.GetCharaFirstName(chara), news.ToString());
        m_pop.Active = news > 0;
        TouchEvents.Of(m_panel).Click = _ => MenuVoiceMain.Instance!.Open(chara);
    }

    public override void OutsideCallBack(int chara) { }
}

/// <summary>A line: to be heard, or still at the exchange.</summary>
public sealed class MenuVoiceListItemMain : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/Menu/Menu_Voice_Item_Voice";

    /// <summary>So much of a line is seen before it is heard.</summary>
    const int Letters = 10;

    [Authored] Sprite m_kind = null!, m_audio = null!;
    [Authored] Label m_title = null!, m_text = null!;
    [Authored] SceneObject m_lit = null!, m_grey = null!, m_new = null!, m_lock = null!;
    [Authored] CommonButton m_play = null!;
    [Authored] TouchArea m_row = null!;

    public override void InsideCallBack(int id)
    {
        var (main, voice) = (MenuVoiceMain.Instance!, MenuVoiceMain.Instance!.Line(id));
        bool owned = voice.IsOwned, plays = main.Playing == id;
        m_kind.Name = voice.Type is Type.CharacterBirthday or Type.UserBirthday ? "Mn_VoiceType02" : "Mn_VoiceType01";
        m_title.Text = SysString.GetVoicePackageTitleName(voice.Row.voice_package_id);
        string line = (voice.Row.serif ?? "").Replace("\r", "").Replace('\n', ' ');
        m_text.Text = $"{MenuVoiceMain.YearName(voice.Year)}, “{(line.Length > Letters ? line[..Letters] + "…" : line)}”";
        (m_lit.Active, m_grey.Active, m_new.Active) = (plays, !owned, main.IsNew(voice));
        (m_lock.Active, m_play.Object.Active) = (!owned, owned);
        m_audio.Name = plays ? "Mn_BtnAudio_1" : "Mn_BtnAudio_0";
        Action press = !owned ? main.Missing : plays ? main.Hush : () => main.Play(voice);
        m_play.SetDelegate(_ => press());
        TouchEvents.Of(m_row).Click = _ => press();
    }

    public override void OutsideCallBack(int id) { }
}
