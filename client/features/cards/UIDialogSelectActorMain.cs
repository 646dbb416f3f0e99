/*
 * Turns the sort type, filter, order and card count that callers pass in into label texts and a
 * sprite name. Nothing is kept besides what the controls show, so callers have to call again after
 * a change.
 */
using static Quorel.Features.Cards.SortFilterCommon;

namespace Quorel.Features.Cards;

/// <summary>The content of the dialogs that pick a card: the grid, its order and the number of cards.</summary>
public class UIDialogSelectActorMain : UIDialogScrollView
{
    const string SpriteNameDown = "SortBtn_Dw", SpriteNameUp = "SortBtn_Up";

    [Authored] public TouchArea SortCollider = null!, UpDownCollider = null!;
    [Authored] public Label SortLabel = null!, CardNumLabel = null!;
    [Authored] public Sprite UpDownSprite = null!;

    public void SetOrderSprite(bool isDescending) => UpDownSprite.Name = isDescending ? SpriteNameDown : SpriteNameUp;
    [ForPatches] public void SetHaveLabel(int count) => SetHaveLabel(count, SysUser.CardCountMax);
    /// <summary>
    /// Writes both numbers as they come: 12 and 80 give "12/80".
    /// </summary>
    public void SetHaveLabel(int viewNum, int maxNum) => CardNumLabel.Text = $"{viewNum}/{maxNum}";
    [ForPatches] public void SetLabelSortFilter(SortType sortType, FilterType filterType) =>
        SortLabel.Text = SortFilterLabel(sortType, filterType);
    public void SetLabelSortFilter(SortType sortType, FilterDataBase filterData) =>
        SortLabel.Text = SortFilterLabel(sortType, filterData);
    /// <summary>
    /// Without a filter the text comes from the album's label method, not from SortFilterLabel.
    /// </summary>
    [ForPatches] public void SetLabelSortFilter(SortType sortType) =>
        SortLabel.Text = AlbumSortFilterManager.SortFilterLabel(sortType);
}
