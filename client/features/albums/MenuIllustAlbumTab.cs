namespace Quorel.Features.Albums;

/// <summary>
/// The tabs of the pictures: one for each year of the main story, and one for all other stories, as far as there are
/// pictures of them.
/// </summary>
public sealed class MenuIllustAlbumTab : CommonTab
{
    /// <summary>The tabs of the album, with the numbers that the tables use for them.</summary>
    enum TabId { FirstPart = 1, SecondPart, ThirdPart, OtherPart = 10 }

    static readonly TabId[] s_tabs = Enum.GetValues<TabId>();

    public static List<int> PartList(int tab) =>
        [.. (SysMaster.Instance.m_illust_album ?? []).Where(row => row.tab_id == (int)s_tabs[tab])
            .Select(static row => row.illust_album_id)];

    /// <param name="showTab">Called to show a tab, beginning with the first in which the player has a picture.</param>
    public void Init(Action<int> showTab)
    {
        for (int i = 0; i < s_tabs.Length; i++)
        {
            int tab = i; // i changes before the player taps
            SetActive(i, PartList(tab).Count > 0);
            SetDelegate(i, state =>
            {
                if (state != CommonTabButton.State.On) showTab(tab);
            });
        }
        Reposition();
        int firstTab = Enumerable.Range(0, s_tabs.Length)
            .FirstOrDefault(static tab => PartList(tab).Exists(MenuIllustAlbumMain.IsOwned));
        SelectOneButton(firstTab);
        showTab(firstTab);
    }

    public void ShowNewMarks(Func<int, bool> isNew)
    {
        for (int i = 0; i < s_tabs.Length; i++)
        {
            int newCount = PartList(i).Count(isNew);
            PopSetActive(i, newCount > 0);
            PopSetNum(i, newCount);
        }
    }
}
