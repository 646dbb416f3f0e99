using Words = Quorel.Text.FixedStringAppStringVoice.ID;

namespace Quorel.Features.Voices;

/// <summary>First everybody, troupe by troupe; then one person with all lines that there are.</summary>
public sealed class MenuVoiceMain : SingletonComponent<MenuVoiceMain>
{
    public const string Path = "Prefab/UI/Menu/Menu_Voice";

    [Authored] GuidedPage m_page = null!;
    [Authored] MenuVoiceMainSelect m_select = null!;
    [Authored] MenuVoiceMainList m_list = null!;

    readonly HashSet<int> m_heard = [];
    ILookup<int, VoiceData> m_voices = null!;

    public MenuVoiceMainList List => m_list;

    public IEnumerable<VoiceData> Of(int chara) => m_voices[chara];
    public bool IsNew(VoiceData voice) => voice.IsNew && !m_heard.Contains(voice.Id);
    public int News(int chara) => m_voices[chara].Count(IsNew);

    public void Init(int chara)
    {
        m_voices = VoiceData.ByPerson();
        m_page.Before = Report;
        m_select.SetUp();
        m_list.SetUp();
        if (chara > 0) Open(chara);
        else ShowPeople();
    }

    public void Start() => m_page.In();
    public void Leave(Action then) => m_page.Leave(then);

    /// <summary>The troupe of whoever was listened to last.</summary>
    public void ShowPeople()
    {
        int troupe = SysMaster.GetCharaObject(m_list.CharaId)?.team_type ?? 1;
        m_list.Close();
        (m_select.Object.Active, m_list.Object.Active) = (true, false);
        StaticMenu.Instance?.SetTitleBarText(Text(Words.Vo_Title01), Text(Words.Vo_Title01_FlowText01), Text(Words.Vo_Title01_FlowText02));
        m_page.Show(Text(Words.Vo_Title01_FlowText01));
        m_select.Show(troupe);
    }

    public void Open(int chara) => SysDownload.Then(this, AppSceneMenuVoice.TagName, [SysPath.GetCard20(chara, 1)], () =>
    {
        (m_select.Object.Active, m_list.Object.Active) = (false, true);
        StaticMenu.Instance?.SetTitleBarText(Text(Words.Vo_Title01), Text(Words.Vo_Title01_FlowText03), Text(Words.Vo_Title01_FlowText02));
        m_page.Show("...", chara);
        m_list.Open(chara);
    });

    /// <summary>The whole line stands in the balloon as long as it is heard.</summary>
    public void Hear(VoiceData voice)
    {
        if (voice.IsNew) m_heard.Add(voice.Id);
        m_page.Show(voice.Row.serif, voice.Row.chara_id);
    }

    void Report(Action then)
    {
        m_list.Hush();
        if (m_heard.Count == 0) then();
        else SysRequestVoice.Read([.. m_heard], SysRequest.Then(then));
    }

    public static string Text(Words id) => SysString.GetVoice(id) ?? "";
}
