namespace Quorel.Features.Lesson;

/// <summary>A chest in a lesson's result, with one kind of item and the number of these items.</summary>
public sealed class LessonFind : Component
{
    /// <summary>How high an item jumps on its way to another chest, in units of the scene.</summary>
    const float JumpHeight = 0.12f;

    [Authored] SceneObject m_thing = null!;
    [Authored] Picture m_imgDrop = null!;
    [Authored] Label m_labelNum = null!;
    [Authored, Plays("Before", "Change", "After")] Animator m_chest = null!;

    /// <summary>
    /// Puts each kind of item into a closed chest of its own, with its count. The rewards of events lie in the chests
    /// after the finds.
    /// </summary>
    /// <returns>The chests that hold something.</returns>
    public static (LessonFind[] Finds, LessonFind[] EventRewards) FillChests(LessonFind[] chests,
        ItemEventInfoObject[] foundItems, ItemEventInfoObject[] eventRewards, Tag tagName)
    {
        int eventRewardCount = Math.Min(eventRewards.Length, chests.Length);
        var foundItemChests = FillChests(chests[..^eventRewardCount], foundItems, tagName);
        var remainingChests = chests[foundItemChests.Length..];
        return (foundItemChests, FillChests(remainingChests, eventRewards, tagName));
    }

    static LessonFind[] FillChests(LessonFind[] chests, ItemEventInfoObject[] foundItems, Tag tagName)
    {
        var itemCounts = foundItems.GroupBy(static item => (item.type, item.option_id))
            .Select(static group => (group.Key.type, group.Key.option_id, num: group.Sum(static item => item.num)))
            .ToList();
        for (int i = 0; i < chests.Length; i++)
        {
            var chest = chests[i];
            chest.Object.Active = i < itemCounts.Count;
            if (i >= itemCounts.Count) continue;
            var (itemType, itemId, itemCount) = itemCounts[i];
            chest.m_imgDrop.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(itemType, itemId), tagName);
            chest.m_labelNum.Text = Common.Quantity.Text(itemCount);
            chest.m_hasSeveral = itemCount > 1;
            chest.m_foundItemName = SysString.GetRewardItem(itemType, itemId,
                SysString.CardNameType.Default, SysString.TitleNameType.OneLine);
            chest.Shut();
        }
        return chests[..Math.Min(itemCounts.Count, chests.Length)];
    }

    /// <summary>Returns the names of the things in these chests.</summary>
    public static string NamesIn(LessonFind[] chests) =>
        string.Join(", ", chests.Select(static chest => chest.m_foundItemName));

    string m_foundItemName = "";
    bool m_hasSeveral;

    /// <summary>Shows how many things were found, unless there is only one.</summary>
    public void ShowCount() => m_labelNum.Object.Active = m_hasSeveral;

    /// <returns>The seconds until the chest is open.</returns>
    public float Open()
    {
        m_chest.Play("Change", startProgress: 0);
        return m_chest.Length;
    }

    public void ShowAsOpen() => m_chest.Play("After");
    public void Shut() => m_chest.Play("Before");

    /// <summary>Moves the item on its way into another chest.</summary>
    /// <param name="startPosition">The place where the item lay in its own chest.</param>
    /// <param name="progress">How much of the jump is done, from 0 to 1.</param>
    public void MoveItemToChest(LessonFind targetChest, Vector3 startPosition, float progress)
    {
        float jumpHeight = JumpHeight * MathF.Sin(MathF.PI * progress);
        ItemPosition = Vector3.Lerp(startPosition, targetChest.Object.ScenePosition, progress)
            + new Vector3(0, jumpHeight, 0);
    }

    public Vector3 ItemPosition
    {
        get => m_thing.ScenePosition;
        private set => m_thing.ScenePosition = value;
    }
}
