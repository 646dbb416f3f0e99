namespace Quorel.Features.Scout;

/// <summary>
/// The page of a draw: its banner and text, the cards that represent it, what the player has, and the tickets, which
/// are buttons that draw. Derived classes decide which of these are shown.
/// </summary>
public abstract class ScoutItemBase : Component
{
    /// <summary>Seconds until the next card comes to the middle by itself.</summary>
    const float m_autoScrollTime = 5;
    const float CardDistance = 176, SideCardScale = 0.72f;

    /// <summary>The indexes of the ticket for ten cards and of the ticket for one, on pages that have both.</summary>
    protected const int TenCardTicket = 0, SingleCardTicket = 1;

    [Authored] Label m_title = null!, m_text = null!, m_note = null!;
    [Authored] CommonButton m_details = null!;
    [Authored] protected ScoutItemInfo[] m_panel = [];
    [Authored] protected ScoutItemButton[] m_draw = [];

    /// <summary>The draw's cards; null on pages that show a banner.</summary>
    [Authored] Carousel? m_cards;
    [Authored] TouchArea? m_cardsTouch;
    [Authored] Picture? m_banner;
    [Authored] SceneObject? m_indicator;

    UIDialogWebView? m_scoutDetailDialog;
    float m_autoScrollTimeCount;
    Vector3? m_notePosition;

    protected MScoutObject Scout { get; private set; } = null!;

    public int ScoutId => Scout.scout_id;
    public bool IsOpen => ScoutRules.IsOpen(Scout, SysUser.User, AppUser.Date);

    public void OnStart(MScoutObject scout)
    {
        Scout = scout;
        m_title.Text = SysString.GetD_Scout(scout.scout_name_id) ?? "";
        m_text.Text = SysString.GetD_ScoutText(scout.scout_explanation_id ?? 0) ?? "";
        if (SysRequest.ReadEndDate(scout.ed_date) is { } endDate) m_text.Text += $" {Sc_InfoSet01.Text(endDate)}.";
        m_title.ShrinkToFit();
        if (m_banner != null)
            this.Run(BannerDownloadBase.BannerResorceDownload(m_banner, m_indicator, $"scoutBanner{scout.scout_id}",
                AppSceneScout.PathBannerBlank, scout.banner_url ?? "", AppSceneScout.TagName));
        m_details.SetDelegate(_ => inScoutInfoDialog());
        if (m_cards != null) ScrollViewCardCreate();
        m_note.Text = "";
        Fill();
    }

    /// <summary>Shows what the player has and may do now.</summary>
    public abstract void Fill();

    /// <param name="raisedBy">How far the note moves up, to the last visible button.</param>
    protected void ShowNote(string note, float raisedBy = 0)
    {
        m_notePosition ??= m_note.Object.Position;
        m_note.Object.Position = m_notePosition.Value + new Vector3(0, raisedBy, 0);
        m_note.Text = note;
    }

    /// <summary>Shows until when the draw is open.</summary>
    protected void SetLimitDate(DateTime end, string suffix = "") =>
        ShowNote(Sc_InfoSet01.Text(end) + suffix);

    /// <summary>Shows how many pearls the player has bought and, where there is room, how many he was given.</summary>
    protected void ShowPearls(int boughtPearlsPanel = 0, int? givenPearlsPanel = null)
    {
        var status = SysUser.User.u_status;
        const int pearlItem = (int)Sys.ItemID.Diamond;
        m_panel[boughtPearlsPanel].SetInfo(pearlItem, Common.PaidDiamomd.Text(), status?.diamond_purchase ?? 0);
        if (givenPearlsPanel is { } panel)
            m_panel[panel].SetInfo(pearlItem, Notice.Di_Pearls_Given.Text(), status?.diamond_free ?? 0);
    }

    protected void ShowItem(int panel, int? item)
    {
        if (item is { } id) m_panel[panel].SetInfo(id, SysString.GetItemName(id), ScoutPrice.CountOf(id));
        else m_panel[panel].Object.Active = false;
    }

    /// <summary>Lets a ticket draw in the given way. A ticket without a price is greyed out.</summary>
    /// <param name="guaranteedRarity">The rarity of a card that comes for certain; null for none.</param>
    protected void OfferDraw(int ticketIndex, Consume payment, bool isClosed = false,
        string? info = null, Sys.Rarity? guaranteedRarity = null)
    {
        var price = ScoutPrice.Of(Scout, payment);
        m_draw[ticketIndex].SetButton(info, price, guaranteedRarity: guaranteedRarity);
        m_draw[ticketIndex].SetGreyedOut(isClosed || price == null);
        m_draw[ticketIndex].SetDelegate(_ => ScoutManager.ScoutDialog(Scout, payment));
    }

    /// <summary>Sets up a ticket that can be used only once.</summary>
    protected void OfferDrawOnce(int ticketIndex, Consume payment, string? info = null)
    {
        bool isUsed = ScoutRules.HasUsedUp(SysUser.User.u_scout_limited, Scout.scout_id,
            ScoutRules.UsedUp.OneTimeOffer);
        OfferDraw(ticketIndex, payment, isClosed: isUsed, info);
        if (isUsed) m_draw[ticketIndex].SetButton(Sc_StBtnFinish.Text(), price: null);
    }

    void inScoutInfoDialog()
    {
        m_scoutDetailDialog ??= UIDialogManager.CreateWebViewParameter(animeFinishDel: null,
            UIDialog.ParameterType.Scout, AppWebViewManager.Instance!.scoutURL, Scout.scout_id, AppSceneScout.TagName);
        m_scoutDetailDialog.SetTitleText(Sc_Btn02.Text());
        m_scoutDetailDialog.In();
    }

    void ScrollViewCardCreate()
    {
        var cardItems = new List<SceneObject>();
        foreach (int card in Scout.card_resources ?? [])
        {
            var cardObject = AppUIManager.CreateInstance(ScoutWidgetItem.Path, m_cards!.Object, AppSceneScout.TagName);
            cardObject.Get<ScoutWidgetItem>()!.Show(card);
            cardItems.Add(cardObject);
        }
        m_cards!.SidePageScale = SideCardScale;
        m_cards.Fill(cardItems, CardDistance);
        m_cards.Turned += _ => m_autoScrollTimeCount = 0; // the new card gets its full time
        if (m_cardsTouch != null) m_cards.LetTouchesTurn(m_cardsTouch);
    }

    protected override void Shown() => m_autoScrollTimeCount = 0;

    protected override void Tick(float step)
    {
        if (m_cards == null || m_cards.IsHeld) return;
        m_autoScrollTimeCount += step;
        if (m_autoScrollTimeCount < m_autoScrollTime) return;
        m_cards.Turn(pageStep: 1);
        m_autoScrollTimeCount = 0;
    }
}
