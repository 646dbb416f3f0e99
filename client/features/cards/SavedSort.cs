using static Quorel.Features.Cards.SortFilterCommon;

namespace Quorel.Features.Cards;

/// <summary>The order and the filter that the player last chose for a list, kept while the program runs.</summary>
public sealed class SavedSort(string sortKey, string orderKey,
    string filterKey, SortType defaultSort, OrderType defaultOrder)
{
    const string Key_Charactor_Count = "Key_Charactor_Count_";

    public SortType SortType
    {
        get => (SortType)AppGlobalManager.GetInt(sortKey, (int)defaultSort);
        set => AppGlobalManager.SetInt(sortKey, (int)value);
    }

    public OrderType OrderType
    {
        get => (OrderType)AppGlobalManager.GetInt(orderKey, (int)defaultOrder);
        set => AppGlobalManager.SetInt(orderKey, (int)value);
    }

    /// <summary>The filter, which names all characters that pass. New characters in the game reset it.</summary>
    public FilterData FilterData
    {
        get
        {
            int characterCount = SysMaster.Instance.m_chara?.Length ?? 0;
            bool hasNewCharacters =
                AppGlobalManager.GetInt(Key_Charactor_Count + filterKey, characterCount) != characterCount;
            if (hasNewCharacters) AppGlobalManager.DeleteObject(filterKey);
            AppGlobalManager.SetInt(Key_Charactor_Count + filterKey, characterCount);
            return AppGlobalManager.GetObject(filterKey, defaultValue: null) as FilterData ?? new();
        }
        set => AppGlobalManager.SetObject(filterKey, value);
    }
}
