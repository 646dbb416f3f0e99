namespace Quorel.Features.Albums;

/// <summary>
/// The tabs of the pictures: one for each year of the main story, and one for all other stories, as far as there are
/// pictures of them.
/// </summary>
public sealed class MenuIllustAlbumTab : CommonTab
{
    /// <summary>The numbers of the tabs in the tables.</summary>
    enum TabId { FirstPart = 1, SecondPart, ThirdPart, OtherPart = 10 }

    static readonly TabId[] s_tabs = Enum.GetValues<TabId>();

    public static List<int> PartList(int tab) =>
        [.. (SysMaster.Instance.m_illust_album ?? []).Where(row => row.tab_id == (int)s_tabs[tab])
            .Select(static row => row.illust_album_id)];

    /// <param name="show">Called to show a tab, beginning with the first that has a picture of the player.</param>
    public void Init(Action<int> show)
    {
        for (int i = 0; i < s_tabs.Length; i++)
        {
            int tab = i;
            SetActive(i, PartList(tab).Count > 0);
            SetDelegate(i, state =>
            {
                if (state != CommonTabButton.State.On) show(tab);
            });
        }
        Reposition();
        int first = Math.Max(0,
            Array.FindIndex([0, 1, 2, 3], static tab => PartList(tab).Exists(MenuIllustAlbumMain.IsOwned)));
        SelectOneButton(first);
        show(first);
    }

    public void ShowNews(Func<int, bool> isNew)
    {
        for (int i = 0; i < s_tabs.Length; i++)
        {
            int news = PartList(i).Count(isNew);
            PopSetActive(i, news > 0);
            PopSetNum(i, news);
        }
    }
}
