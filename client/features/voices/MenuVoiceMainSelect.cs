namespace Quorel.Features.Voices;

/// <summary>The choice of a character, by troupe, with the number of lines that the player hasn't heard yet.</summary>
public sealed class MenuVoiceMainSelect : Component
{
    const int Troupes = 4;

    [Authored] CommonTab m_tab = null!;
    [Authored] CommonCamScrollView m_persons = null!;

    public static IEnumerable<int> People =>
        (SysMaster.Instance.m_chara ?? [])
            .Where(static row => row.chara_type == (int)Sys.CharaType.Main && row.team_type is >= 1 and <= Troupes)
            .Select(static row => row.chara_id);

    static IEnumerable<int> Of(int troupe) => People.Where(id => SysMaster.GetCharaObject(id)?.team_type == troupe);

    public void SetUp() => m_tab.SetDelegate(tab => Fill(tab + 1));

    public void Show(int troupe)
    {
        m_tab.SelectOneButton(troupe - 1);
        Fill(troupe);
    }

    void Fill(int troupe)
    {
        m_persons.OnStart(MenuVoiceSelectItemMain.Path, [.. Of(troupe)], AppSceneMenuVoice.TagName);
        for (int i = 0; i < Troupes; i++)
        {
            int news = Of(i + 1).Sum(MenuVoiceMain.Instance.Data.NewNum);
            m_tab.PopSetActive(i, news > 0);
            m_tab.PopSetNum(i, news);
        }
    }
}

/// <summary>A character to choose, with the number of unheard lines.</summary>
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
        int news = MenuVoiceMain.Instance.Data.NewNum(chara);
        m_img.Texture = AppResourceManager.Load<Texture>(PictureOf(chara), AppSceneMenuVoice.TagName);
        (m_name.Text, m_num.Text) = (SysString.GetCharaFirstName(chara), news.ToString());
        m_pop.Active = news > 0;
        TouchEvents.Of(m_panel).Click = _ => MenuVoiceMain.Instance.Open(chara);
    }
}
