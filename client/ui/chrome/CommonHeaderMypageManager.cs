/*
 * Shows the home page's counters and hides them again as screens change. Init hides the header and
 * ties four touch areas to their dialogs. ChangeScene then calls In or Out when the home header
 * appears or goes, and refreshes the jewels, coins and rank either way. OnUpdate refreshes the LP,
 * SP and battery counters separately. The rank panel stays untouched until the first In.
 */
namespace Quorel.Ui.Chrome;

/// <summary>The counters of the home page. A tap on a counter opens the dialog that fills it.</summary>
public sealed class CommonHeaderMypageManager : ChromePart
{
    /// <summary>The player's rank, and the progress to the next one.</summary>
    [Authored]
    public sealed class Rank
    {
        /// <summary>The mark that shows when the player has items that bring experience.</summary>
        public SceneObject m_pop = null!;
        public Sprite m_gauge = null!;
        public OthersController m_rankNumCont = null!, m_percentNumCont = null!;
        internal bool m_started;

        internal void Refresh()
        {
            // ChangeScene reaches this through OnUpdateOthers on other screens too, so calls
            // before the first In must change nothing.
            if (!m_started) return;
            m_pop.Active = SysUser.GetEXPItemList() is { Count: > 0 };
            m_rankNumCont.SetNumber(AppUser.Rank);
            // At the highest rank the gauge is empty and the number is 0, not 100.
            float progress = AppUser.Rank == AppUser.RankMax ? 0 : SysUser.ExpFillAmount;
            m_gauge.Filled = progress;
            // The cast drops the fraction: 0.996 shows as 99, and 100 needs a full gauge.
            m_percentNumCont.SetNumber((int)(progress * 100));
        }
    }

    [Authored] LpController m_lpCont = null!;
    [Authored] SpController m_spCont = null!;
    [Authored] OthersController m_jewelCont = null!, m_coinCont = null!;
    [Authored] BatteryController m_batteryCont = null!;
    [Authored] public Rank m_rankCont = new();
    [Authored] TouchArea m_colExp = null!, m_colLp = null!, m_colSp = null!, m_colJewel = null!;

    public void Init()
    {
        Off(finishDel: null, updateDel: null);
        OpenDialogOnClick(m_colExp, HeaderDialogs.OpenExpItems);
        OpenDialogOnClick(m_colLp, HeaderDialogs.OpenLpRecovery);
        OpenDialogOnClick(m_colSp, HeaderDialogs.OpenSpRecovery);
        OpenDialogOnClick(m_colJewel, static () => HeaderDialogs.OpenPearlShop());

        static void OpenDialogOnClick(TouchArea area, Action openDialog) => TouchEvents.Of(area).Click += _ =>
        {
            AppBasicCueSheet.ClickPlay();
            openDialog();
        };
    }

    public void In(ObjectDelegate? finishDel, ObjectDelegate? updateDel)
    {
        // Must be set before Refresh, which otherwise returns at once. Out leaves it set, so later
        // refreshes also reach a hidden panel.
        m_rankCont.m_started = true;
        m_rankCont.Refresh();
        showAndPlay("In", finishDel, updateDel);
    }

    public void Out(ObjectDelegate? finishDel, ObjectDelegate? updateDel) => playAndHide("Out", finishDel, updateDel);
    [ForPatches]
    public void On(ObjectDelegate? finishDel, ObjectDelegate? updateDel) => showAndPlay("On", finishDel, updateDel);
    public void Off(ObjectDelegate? finishDel, ObjectDelegate? updateDel) => playAndHide("Off", finishDel, updateDel);

    public void ChangeScene()
    {
        // Comparing both screens keeps the animation from playing again between two screens that
        // share this header. CurrentScreen must still be the screen being left.
        bool wasShown = AppScreen.GetHeader(AppSceneManager.CurrentScreen) == AppScreen.HeaderType.Mypage;
        bool willShow = AppScreen.GetHeader(AppSceneManager.NextScreen) == AppScreen.HeaderType.Mypage;
        if (willShow && !wasShown) In(finishDel: null, updateDel: null);
        else if (wasShown && !willShow) Out(finishDel: null, updateDel: null);
        OnUpdateOthers();
    }

    public void OnUpdate()
    {
        m_lpCont.OnUpdate();
        m_spCont.OnUpdate();
        m_batteryCont.OnUpdate();
    }

    public void OnUpdateOthers()
    {
        m_jewelCont.OnUpdate();
        m_coinCont.OnUpdate();
        m_rankCont.Refresh();
    }
}
