/*
 * Presents the rewards of a gacha draw. Show hides all the items, copies the box name, count and
 * points from EventGachaMain.Instance, lays the items out and starts a coroutine that fills and
 * reveals them. It needs that page to have run OnAwake, and the lids also take their fruit from
 * it. ArrangeItems works only from m_itemCount and the window's shape, so it can run again
 * whenever the canvas is resized while the dialog is shown.
 */
namespace Quorel.Features.Event.Gacha;

/// <summary>
/// The dialog with the things that came out of the Pebble Machine, each below the lid of its capsule.
/// </summary>
public sealed class EventGachaResultDialog : Component
{
    /// <summary>
    /// Indexed by the reward's option2_id: 2 gives Rarity_R and 4 gives Rarity_SSR. An empty entry,
    /// or an index outside the array, hides the rarity sprite.
    /// </summary>
    static readonly string[] s_raritySprites = ["", "", "Rarity_R", "Rarity_SR", "Rarity_SSR"];

    [Authored] ResultItem[] m_item = [];
    [Authored] Label m_boxName = null!, m_boxCount = null!, m_point = null!;

    public sealed class ResultItem : Component
    {
        [Authored] Sprite m_lid = null!, m_rarity = null!;
        [Authored] Picture m_img = null!;
        [Authored] Label m_name = null!, m_num = null!;
        [Authored] SceneObject m_new = null!;
        [Authored, Plays("In")] Animator m_anime = null!;

        public void Set(ItemEventInfoObject reward)
        {
            m_lid.Name = "CapsuleLid_" + EventGachaMain.Instance.FruitOfChosenSlot;
            m_img.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(reward.type, reward.option_id),
                AppSceneEventGacha.TagName);
            m_name.Text = SysString.GetRewardItem(reward.type, reward.option_id,
                SysString.CardNameType.CharaNameOnly, SysString.TitleNameType.OneLine);
            m_name.ShrinkToFit();
            m_num.Text = Common.Quantity.Text(reward.num);
            m_new.Active = reward.new_flag == 1;
            string rarity = s_raritySprites.ElementAtOrDefault(reward.option2_id) ?? "";
            m_rarity.Object.Active = rarity != "";
            if (rarity != "") m_rarity.Name = rarity;
        }

        public void ComeIn()
        {
            Object.Active = true;
            m_anime.Play("In", startProgress: 0);
        }
    }

    /// <summary>The height of the middle of all rewards, in upright and in wide windows.</summary>
    const float UprightMiddleY = 76, WideMiddleY = 32;

    /// <summary>The distance between two rewards side by side, and between two lines of rewards.</summary>
    const float ItemWidth = 194, LineHeight = 176;

    /// <summary>
    /// Never more than the length of m_item, so the loops can index it directly. It is 0 until Show
    /// runs, and ArrangeItems then moves nothing.
    /// </summary>
    int m_itemCount;

    protected override void Shown() => Canvas.Current.Resized += ArrangeItems;
    protected override void Hidden() => Canvas.Current.Resized -= ArrangeItems;

    /// <summary>Centres each line of things, and all lines together.</summary>
    void ArrangeItems()
    {
        int itemsPerLine = WindowFit.IsUpright ? 3 : 5;
        float middleY = WindowFit.IsUpright ? UprightMiddleY : WideMiddleY;
        // Rounds up, so a started line counts: 11 rewards at 5 per line give 15 / 5 = 3 lines.
        int lineCount = (m_itemCount + itemsPerLine - 1) / itemsPerLine;
        for (int i = 0; i < m_itemCount; i++)
        {
            int lineIndex = i / itemsPerLine;
            int countInLine = Math.Min(itemsPerLine, m_itemCount - lineIndex * itemsPerLine);
            // Dividing by 2f keeps the halves. Two items in a line stand at -0.5 and 0.5, that is
            // 97 to the left and right of the middle.
            float columnsFromMiddle = i % itemsPerLine - (countInLine - 1) / 2f;
            float linesFromMiddle = (lineCount - 1) / 2f - lineIndex;
            m_item[i].Object.Position =
                new(columnsFromMiddle * ItemWidth, middleY + linesFromMiddle * LineHeight, 0);
        }
    }

    /// <summary>Shows the rewards of a draw, two at a time.</summary>
    public void Show(IReadOnlyList<ItemEventInfoObject> rewards)
    {
        foreach (var item in m_item) item.Object.Active = false;
        m_boxName.Text = EventGachaMain.Instance.BoxName;
        m_boxCount.Text = EventGachaMain.Instance.CountText;
        m_point.Text = EventGachaMain.Instance.PointsText;
        // Rewards beyond the authored items are left out.
        m_itemCount = Math.Min(rewards.Count, m_item.Length);
        ArrangeItems();
        Run(ShowInPairs());

        IEnumerator ShowInPairs()
        {
            for (int i = 0; i < m_itemCount; i++)
            {
                m_item[i].Set(rewards[i]);
                m_item[i].ComeIn();
                bool isSecondOfPair = i % 2 == 1;
                // Items 0 and 1 come in without a pause between them, then item 2 follows 0.12
                // seconds later.
                if (isSecondOfPair) yield return Wait.Seconds(0.12f);
            }
        }
    }
}
