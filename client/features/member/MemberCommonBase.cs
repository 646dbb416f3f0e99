using static Quorel.Features.Cards.SortFilterCommon;
using Jump = Quorel.Features.Member.AppSceneMember.Jump;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Features.Member;

/// <summary>
/// A page of the company's screen. The classes nested here are parts that templates put on such a page: the grid of
/// cards, their number, and the buttons that sort them. How a page sorts its cards is kept while the program runs.
/// </summary>
public abstract class MemberCommonBase : WindowFit
{
    public static string SortKey => $"Member_{ListKey}_SortIndex";
    public static string OrderKey => $"Member_{ListKey}_OrderIndex";
    public static string FilterKey => $"Member_{ListKey}_FilterIndex";

    public static SortType DefaultSortType => AppSceneMember.CurrentJumpType switch
    {
        Jump.ParamUp => SortType.SpecialTrainingLevel,
        Jump.Evolution => SortType.BloomCount,
        Jump.List when AppSceneMember.listType == AppSceneMember.ListType.Evolution => SortType.BloomCount,
        Jump.None or Jump.Top or Jump.Unit => SortType.None,
        _ => SortType.Rarity,
    };

    /// <summary>
    /// The order in which a page first sorts its cards. The page that sells cards begins with the cheapest.
    /// </summary>
    public static OrderType DefaultOrderType =>
        AppSceneMember.CurrentJumpType == Jump.Sale ? OrderType.Ascending : OrderType.Descending;

    static string ListKey => AppSceneMember.CurrentJumpType switch
    {
        Jump.LevelUp => "LevelUpPartner",
        Jump.Evolution => "BloomPartner",
        Jump.List => AppSceneMember.listType == AppSceneMember.ListType.LevelUp ? "LevelUpBase" : "BloomBase",
        Jump.TabList => "List",
        var page => page.ToString(),
    };
    protected static string List => ListKey;

    /// <summary>The animated parts of the page, which move in and out with the page.</summary>
    [Authored, Plays("On", "Out")] protected Animator[] m_ctrl = [];
    Animator[] PartsOfPage => m_ctrl;

    protected static AppSceneMember Screen => AppSceneMember.Instance!;
    protected static MemberCardDataManager CardData => MemberCardDataManager.Instance!;
    protected static MemberDialogManager Dialogs => MemberDialogManager.Instance!;
    protected static CardIconManager CardGrid => CardIconManager.Instance!;

    protected static void Tell(Words title, Words text) => Dialogs.SimpleMiDialogOpen(title.Text(), text.Text());
    protected static void Ask(Words title, Words text, UIDialog.Icon icon, Action onYes, Action? onNo = null) =>
        Dialogs.SimpleNoYesDialogOpen(title.Text(), text.Text(), icon, onYes, onNo);

    /// <summary>Tells why a card that is locked or busy can't be given away.</summary>
    protected static void TellWhyKept(Words title, UCardObject card)
    {
        bool isLocked = card.favorite_flag == 1;
        if (isLocked) Tell(title, Mb_Dialog_Text27);
        else if (IsOnShift(card)) Tell(title, Mb_Dialog_Text28);
        else if (CardData.IsInLesson(card.card_no)) Tell(title, Mb_InLesson);
        else if (CardData.IsInUnit(card.card_no)) Tell(title, Mb_Dialog_Text30);
    }

    /// <summary>Whether the card is out on a shift.</summary>
    protected static bool IsOnShift(UCardObject card) => SysUser.getWorkDeck()?.Contains(card.card_no) == true;

    /// <summary>
    /// Whether the page has a grid of cards. In high windows such a page begins at the upper edge instead of standing
    /// in the middle, and its grid reaches down to the footer.
    /// </summary>
    protected virtual bool HasCards => false;

    protected sealed override void Fit(float width, float height)
    {
        if (!HasCards) return;
        Object.Position = Object.Position with { Y = (height - UiRoot.DesignHeight) / 2 - PageFrame.ExtraTopMargin };
    }

    /// <summary>Fills the page each time it is shown, and ends with <see cref="In"/>.</summary>
    public abstract void Init();

    /// <summary>Gives back what the page has used, when it has left.</summary>
    protected virtual void Release()
    {
        Dialogs.OnCardDetailsClosed = null;
        CardGrid.OnEnd();
    }

    /// <summary>Saves what the player has changed, before the page leaves.</summary>
    /// <param name="onSaved">Called afterwards, and at once when there is nothing to save.</param>
    protected virtual void Save(Action onSaved) => onSaved();

    /// <summary>Sets the title bar, and where the ways out of the page lead.</summary>
    /// <param name="title">The title, which the three lines of information follow.</param>
    protected void SetTitleBar(Words title, Words firstLine, Words secondLine, Words thirdLine, Jump backPage)
    {
        if (StaticMenu.Instance is not { } menu) return;
        SetTitle(title, firstLine, secondLine, thirdLine);
        menu.ClearDelegate();
        menu.AddDelegate(() => Leave(backPage));
        menu.SetBeginDelegate(() => Leave(openScreen: menu.Finish));
        menu.SetPageTop(() => Leave(Jump.Top));
    }

    protected static void SetTitle(Words title, Words firstLine, Words secondLine, Words thirdLine) =>
        StaticMenu.Instance?.SetTitleBarText(title.Text(), firstLine.Text(), secondLine.Text(), thirdLine.Text());

    /// <summary>Lets the page come in. From then on it can be touched.</summary>
    protected void In(TutorialSubDef.ScreenType? help = null)
    {
        StaticMenu.Instance?.HeaderIn(AppScreen.HeaderType.Coin, finishDel: null, updateDel: null);
        Play("On", () =>
        {
            AppUICollider.UnblockTouches();
            if (help is { } page) Screen.ShowHelp(page);
        });
    }

    /// <summary>Leaves for another page of the company. Nothing can be touched until that page has come in.</summary>
    protected void Leave(Jump page) => Save(() =>
    {
        bool leadsBack = page == Jump.Top || AppSceneMember.CurrentJumpType is Jump.LevelUp or Jump.Evolution;
        AppUICollider.BlockTouches();
        PageCover.ChangePage(leadsBack ? PageCover.Direction.Down : PageCover.Direction.Up,
            () => FinishLeaving(() => Screen.JumpScene(page)));
    });

    /// <summary>Lets the page leave, and then opens another screen.</summary>
    protected void Leave(Action openScreen) => Save(() =>
    {
        AppUICollider.BlockTouches();
        PageCover.CoverPage();
        Play("Out", () => FinishLeaving(openScreen));
    });

    void FinishLeaving(Action onGone)
    {
        Release();
        Object.Active = false;
        onGone();
    }

    void Play(string state, Action onFinish)
    {
        AnimatorHelper[] partAnimators = [.. PartsOfPage.Select(AnimatorHelper.Get)];
        foreach (var animator in partAnimators) animator.Stop();
        AnimatorHelper.PlayAll(state, onFinish, partAnimators);
    }

    /// <summary>The grid of cards.</summary>
    public class ScrollViewCtrl : Component
    {
        [Authored] public SceneObject m_linkItem = null!;
        [Authored] UIScrollViewCamera m_uiScrollViewCamera = null!;

        public UIScrollViewCamera UIScrollViewCamera => m_uiScrollViewCamera;
        [ForPatches] public void Enable(bool isEnable) => Object.Active = isEnable;

        /// <summary>
        /// Fills the grid with cards, which wear the ribbons of their units. A long tap opens the details of a card.
        /// </summary>
        /// <param name="selectUCardObj">The chosen cards, which are framed and numbered.</param>
        public void Init(List<UCardObject> uCardObjList, Action<UCardObject>? cardTapDel, Action? finishDel,
            SortType sortType, FilterData filterData, IReadOnlyList<UCardObject>? grayedOutUCardObjList,
            IReadOnlyList<UCardObject>? selectUCardObj = null, Action<UCardObject>? grayedOutClickDel = null)
        {
            var cardDataManager = MemberCardDataManager.Instance!;
            CardIconManager.Instance!.OnStart(m_linkItem, uCardObjList, sortType, filterData, m_uiScrollViewCamera,
                cardTapDel, static card => MemberDialogManager.Instance!.ProfileDialogOpen(card), MemberManager.TagName,
                finishDel, grayedOutUCardObjList, cardDataManager.LessonRibbonList,
                cardDataManager.FavoriteRibbonList, cardDataManager.LeadRibbonList, cardDataManager.SetRibbonList,
                selectFrameList: selectUCardObj, badgeCountList: selectUCardObj,
                eventBoostCardObjectList: [.. MemberManager.Instance!.MEventBoostObjList],
                clickGreyedOut: card =>
                {
                    grayedOutClickDel?.Invoke(card);
                    // A tap that opens a dialog has a sound.
                    if (UIDialog.IsAnyOpen) AppBasicCueSheet.ClickPlay();
                });
        }
    }

    /// <summary>How many cards are listed and may be kept, and a text in place of an empty list.</summary>
    public sealed class SortDisplay : Component
    {
        public enum CardType { Member, Storage }

        [Authored] SceneObject m_blankText = null!;
        [Authored] Label m_labelCardNum = null!;

        public void Init(int cardListCount, CardType cardType)
        {
            var memberManager = MemberManager.Instance!;
            CheckBrank(cardListCount); // an empty list shows a text
            var blank = m_blankText.Get<FixedStringTagForUILabel>()!;
            bool isStorageEmpty = cardType == CardType.Storage && memberManager.StorageCardCount == 0;
            const Words emptyStorageText = Mb_BlankText03, noCardFitsFilter = Mb_BlankText04;
            blank.EnumString = (int)(isStorageEmpty ? emptyStorageText : noCardFitsFilter);
            blank.Enabled = true;
            int max = cardType == CardType.Member
                ? memberManager.MaxPossessionMember
                : memberManager.MaxPossessionStorage;
            m_labelCardNum.Text = $"{cardListCount}/{max}";
        }

        public void CheckBrank(int cardCount) => Enable(cardCount == 0);
        public void Enable(bool enable) => m_blankText.Active = enable;
    }

    /// <summary>The order and filter of the present page.</summary>
    public class SortFilter : Component
    {
        /// <summary>Sorts the page's list, and returns how many cards it shows then.</summary>
        public Func<OrderType, SortType, FilterData, int>? settingSortFilterDel;

        static SavedSort PageSort => new(SortKey, OrderKey, FilterKey, DefaultSortType, DefaultOrderType);

        public OrderType OrderType { get => PageSort.OrderType; set => PageSort.OrderType = value; }
        public SortType SortType { get => PageSort.SortType; set => PageSort.SortType = value; }
        public FilterData FilterData { get => PageSort.FilterData; set => PageSort.FilterData = value; }

        public int Sort() => settingSortFilter(OrderType, SortType, FilterData);
        public void SortFromTop() => Choose(OrderType, SortType, FilterData);

        public int settingSortFilter(OrderType order, SortType sortType, FilterData filter)
        {
            (OrderType, SortType, FilterData) = (order, sortType, filter);
            return settingSortFilterDel?.Invoke(order, sortType, filter) ?? 0;
        }

        /// <summary>
        /// Sorts and filters the page's list by what the player has just chosen, and shows it from its top.
        /// </summary>
        protected void Choose(OrderType order, SortType sortType, FilterData filter)
        {
            var data = MemberCardDataManager.Instance!;
            data.ListStartsAtTop = true;
            settingSortFilter(order, sortType, filter);
            data.ListStartsAtTop = false;
        }
    }
}
