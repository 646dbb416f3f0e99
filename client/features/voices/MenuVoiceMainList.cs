using Quorel.Ui.List;
using Type = Quorel.Core.Sys.MypageVoiceType;
using Words = Quorel.Text.FixedStringAppStringVoice.ID;

namespace Quorel.Features.Voices;

/// <summary>Everything that one person has to say.</summary>
public sealed class MenuVoiceMainList : Component
{
    [Authored] CommonCamScrollView m_list = null!;
    [Authored] CommonSortButtonSet m_sort = null!;
    [Authored] CommonButton m_owned = null!, m_back = null!;
    [Authored] Sprite m_tick = null!;
    [Authored] Label m_blank = null!;

    readonly Dictionary<int, MenuVoiceDataListSort> m_sorts = [];
    readonly HashSet<string> m_sheets = [];
    AppCueSheet? m_sheet;

    /// <summary>Who speaks; 0 while everybody is seen.</summary>
    public int CharaId { get; private set; }

    /// <summary>The line that is being said.</summary>
    public int Playing { get; private set; }

    MenuVoiceDataListSort Sort => m_sorts.TryGetValue(CharaId, out var sort) ? sort : m_sorts[CharaId] = new();

    public VoiceData Line(int id) => MenuVoiceMain.Instance!.Of(CharaId).First(voice => voice.Id == id);

    public void SetUp()
    {
        m_back.SetDelegate(static _ => MenuVoiceMain.Instance!.ShowPeople());
        m_sort.SetDelegateMain(() =>
            MenuVoiceDialogFilter.Open(Sort, MenuVoiceMain.Instance!.Of(CharaId).Select(static voice => voice.Year).Distinct(), Fill));
        m_sort.SetDelegateSub(arrow =>
        {
            Sort.LatestFirst = arrow == CommonSortButtonSet.ArrowType.Down;
            Fill();
        });
        m_owned.SetDelegate(_ =>
        {
            Sort.OwnedOnly = !Sort.OwnedOnly;
            Fill();
        });
    }

    public void Open(int chara)
    {
        CharaId = chara;
        Fill();
    }

    public void Close()
    {
        Hush();
        CharaId = 0;
    }

    void Fill()
    {
        var sort = Sort;
        int[] lines = [.. sort.GetSortList(MenuVoiceMain.Instance!.Of(CharaId)).Select(static voice => voice.Id)];
        m_list.OnStart(MenuVoiceListItemMain.Path, lines, AppSceneMenuVoice.TagName);
        m_blank.Text = lines.Length > 0 ? "" : MenuVoiceMain.Text(Words.Vo_BlankText01);
        m_tick.Name = sort.OwnedOnly ? "Check_1" : "Check_0";
        m_sort.SetLabel((sort.IsAll ? SysString.All : SysString.Mix) ?? "");
        m_sort.SetArrow(sort.LatestFirst ? CommonSortButtonSet.ArrowType.Down : CommonSortButtonSet.ArrowType.Up);
    }

    public void Play(VoiceData voice)
    {
        // Few sheets have both files.
        SysDownload.Then(this, AppSceneMenuVoice.TagName, [voice.Sheet.cueSheetBankDownloadPath, voice.Sheet.cueSheetStreamDownloadPath], () =>
            Speak(voice), () => Speak(voice));
    }

    void Speak(VoiceData voice)
    {
        Hush();
        m_sheet = AppCueSheetManager.Instance?.addCueSheetList(voice.Sheet.cueSheetName, false, voice.Sheet.cueSheetPath);
        if (m_sheet == null || CharaId != voice.Row.chara_id) return;
        m_sheets.Add(voice.Sheet.cueSheetName);
        Playing = voice.Id;
        MenuVoiceMain.Instance!.Hear(voice);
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
        if (spoke) m_list.OnRefresh();
    }

    protected override void Gone()
    {
        foreach (string sheet in m_sheets) AppCueSheetManager.Instance?.removeCueSheet(sheet);
    }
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
        var (list, voice) = (MenuVoiceMain.Instance!.List, MenuVoiceMain.Instance!.List.Line(id));
        bool owned = voice.IsOwned, plays = list.Playing == id;
        m_kind.Name = voice.Type is Type.CharacterBirthday or Type.UserBirthday ? "Mn_VoiceType02" : "Mn_VoiceType01";
        m_title.Text = SysString.GetVoicePackageTitleName(voice.Row.voice_package_id);
        string line = (voice.Row.serif ?? "").Replace("\r", "").Replace('\n', ' ');
        m_text.Text = $"{MenuVoiceDialogFilter.YearName(voice.Year)}, “{(line.Length > Letters ? line[..Letters] + "…" : line)}”";
        (m_lit.Active, m_grey.Active, m_new.Active) = (plays, !owned, MenuVoiceMain.Instance!.IsNew(voice));
        (m_lock.Active, m_play.Object.Active) = (!owned, owned);
        m_audio.Name = plays ? "Mn_BtnAudio_1" : "Mn_BtnAudio_0";
        Action press = !owned ? MenuVoiceDialogNotGet.Open : plays ? list.Hush : () => list.Play(voice);
        m_play.SetDelegate(_ => press());
        TouchEvents.Of(m_row).Click = _ => press();
    }

    public override void OutsideCallBack(int id) { }
}
