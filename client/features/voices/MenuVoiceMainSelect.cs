/*
 * Lists the main characters of one troupe at a time and opens the lines of the one pressed. Show
 * and the tab delegate both lead to FillList, which fills the scroll view with ids; a row gets its
 * id through InsideCallBack. The counts come from MenuVoiceMain.Instance.Data, so the page has to
 * create Data before it calls Show.
 */
namespace Quorel.Features.Voices;

/// <summary>The choice of a character, by troupe, with the number of lines that the player hasn't heard yet.</summary>
public sealed class MenuVoiceMainSelect : Component
{
    const int TroupeCount = 4;

    [Authored] CommonTab m_tab = null!;
    [Authored] CommonCamScrollView m_persons = null!;

    /// <summary>
    /// Characters outside troupes 1 to 4 are left out here, so they get neither a row nor a picture
    /// download.
    /// </summary>
    public static IEnumerable<int> CharaIds =>
        (SysMaster.Instance.m_chara ?? [])
            .Where(static row => row.chara_type == (int)Sys.CharaType.Main && row.team_type is >= 1 and <= TroupeCount)
            .Select(static row => row.chara_id);

    static IEnumerable<int> FindCharaIds(int troupe) =>
        CharaIds.Where(id => SysMaster.GetCharaObject(id)?.team_type == troupe);

    /// <summary>
    /// Tabs count from 0 and troupes from 1: tab 2 lists troupe 3.
    /// </summary>
    public void SetUp() => m_tab.SetDelegate(tab => FillList(tab + 1));

    public void Show(int troupe)
    {
        m_tab.SelectOneButton(troupe - 1);
        FillList(troupe);
    }

    void FillList(int troupe)
    {
        m_persons.Fill(MenuVoiceSelectItemMain.Path, [.. FindCharaIds(troupe)], AppSceneMenuVoice.TagName);
        for (int i = 0; i < TroupeCount; i++)
        {
            // The counts of all four tabs are refreshed, not just that of the open one. Two
            // characters with 2 and 3 new lines give 5; at 0 the badge is hidden.
            int newCount = FindCharaIds(i + 1).Sum(MenuVoiceMain.Instance.Data.CountNewLines);
            m_tab.PopSetActive(i, newCount > 0);
            m_tab.PopSetNum(i, newCount);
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

    /// <summary>
    /// Pads the id to three digits, so 7 ends in _007.png. The screen's download uses this method
    /// too, which keeps the loaded path equal to the fetched one.
    /// </summary>
    public static string GetPicturePath(int charaId) => $"Img/StoryPanel02/StoryPanel02_{charaId:000}.png";

    public override void InsideCallBack(int charaId)
    {
        int newCount = MenuVoiceMain.Instance.Data.CountNewLines(charaId);
        m_img.Texture = AppResourceManager.Load<Texture>(GetPicturePath(charaId), AppSceneMenuVoice.TagName);
        m_name.Text = SysString.GetCharaFirstName(charaId);
        m_num.Text = newCount.ToString();
        m_pop.Active = newCount > 0;
        // Assigned anew on each call, so a row that is given another id opens that character.
        TouchEvents.Of(m_panel).Click = _ => MenuVoiceMain.Instance.Open(charaId);
    }
}
