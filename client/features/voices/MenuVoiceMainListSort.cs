using Kind = Quorel.Features.Voices.MenuVoiceDataListSort.Kind;

namespace Quorel.Features.Voices;

/// <summary>The buttons above a character's lines, for choosing which lines are listed and in which order.</summary>
public sealed class MenuVoiceMainListSort : Component
{
    [Authored] CommonSortButtonSet m_sort = null!;
    [Authored] CommonButton m_owned = null!;
    [Authored] Sprite m_tick = null!;

    /// <param name="years">The years from which the character has lines.</param>
    public void SetUp(MenuVoiceDataListSort sorting, int[] years, Action onChange)
    {
        // A character without lines leaves nothing to sort.
        m_sort.Object.Active = m_owned.Object.Active = years.Length > 0;
        m_sort.SetDelegateMain(() => MenuVoiceDialogFilter.In(sorting, years, ApplyChange));
        m_sort.SetDelegateSub(arrow =>
        {
            sorting.IsAscend = arrow == CommonSortButtonSet.ArrowType.Up;
            ApplyChange();
        });
        m_owned.SetDelegate(_ =>
        {
            sorting.IsOnly = !sorting.IsOnly;
            ApplyChange();
        });
        ShowSettings();

        void ApplyChange()
        {
            ShowSettings();
            onChange();
        }

        void ShowSettings()
        {
            m_tick.Name = sorting.ListsOnlyOwned ? SpriteNames.TickedBox : SpriteNames.EmptyBox;
            m_sort.SetLabel((sorting.IsFilter ? SysString.Mix : SysString.All) ?? "");
            m_sort.SetArrow(sorting.IsAscend ? CommonSortButtonSet.ArrowType.Up : CommonSortButtonSet.ArrowType.Down);
        }
    }
}

/// <summary>Lets the player choose a year and an occasion.</summary>
public static class MenuVoiceDialogFilter
{
    public static void In(MenuVoiceDataListSort sorting, int[] years, Action onChange)
    {
        var rows = UIDialogManager.CreateContent<DialogMenuVoiceFilterMain>(
            DialogMenuVoiceFilterMain.Path, AppSceneMenuVoice.TagName);
        rows.gridFilter1.Init(Common.ReleaseYear.Text(), Array.IndexOf(years, sorting.OpYear) + 1,
            [SysString.All, .. years.Select(YearName)]);
        rows.gridFilter2.Init(Vo_Heading02.Text(), (int)sorting.Type,
            SysString.All, Vo_Mypage_Season.Text(), Vo_Mypage_Bday.Text());
        UIDialogManager.Open(UIDialog.Icon.None, Vo_Dialog_Title01.Text(), rows, UIDialog.Button.S_Ne_Po,
            [new(SysString.Cancel), new(SysString.OK, () =>
            {
                int year = rows.gridFilter1.LitIndex == 0 ? 0 : years[rows.gridFilter1.LitIndex - 1];
                var voiceType = (Kind)rows.gridFilter2.LitIndex;
                if ((year, voiceType) == (sorting.OpYear, sorting.Type)) return;
                sorting.OpYear = year;
                sorting.Type = voiceType;
                onChange();
            })]);
    }

    public static string YearName(int year) => Common.Year0.Text(year);
}

/// <summary>The content of the filter dialog: a row for the years and one for the occasions.</summary>
public sealed class DialogMenuVoiceFilterMain : Component
{
    public const string Path = "Prefab/UI/Menu/DialogContL_VoiceFilter";

    [Authored] public UIDialogSortBtnItem gridFilter1 = null!, gridFilter2 = null!;
}
