namespace Quorel.Features.Scout.Staging;

/// <summary>The list of the cards that have just arrived, with tickets to draw again.</summary>
public sealed class ScoutResultDialog : WindowFit
{
    public const string Path = "Prefab/UI/ScoutMain/DialogContW_ScoutResult";
    static Tag Tag => AppSceneScoutMain.TagName;

    /// <summary>How much larger a card is that came alone, and how far above the middle.</summary>
    const float SingleCardScale = 1.6f, SingleCardOffsetY = 66;

    const AppSound.ScoutSeCue ApplauseCue = AppSound.ScoutSeCue.Num14;

    /// <summary>Seconds until the cards have landed.</summary>
    const float LandDuration = 0.44f;

    /// <summary>Seconds until the rays behind the rarest card have spread.</summary>
    const float RaysDuration = 0.3f;

    /// <summary>Seconds for which the seal claps before the spectators join in.</summary>
    const float ClapDuration = 0.7f;

    /// <summary>
    /// The index of the card in the middle of each line in upright windows; between two indexes for an even number.
    /// </summary>
    static readonly float[] s_middleIndexes = [1, 4.5f, 8];

    [Authored] SceneObject[] m_link = [], m_place = [];
    [Authored] Label[] m_name = [];
    [Authored] SceneObject m_sun = null!, m_purse = null!;
    [Authored, Plays("In")] Animator m_cards = null!;
    [Authored, Plays("Open", "Clap")] Animator m_party = null!;

    /// <summary>Tells that there was no room for some cards.</summary>
    [Authored] Label m_overflowNote = null!;

    /// <summary>Tells which letters came along with the cards.</summary>
    [Authored] Label m_letterNote = null!;
    [Authored] Label m_owned = null!;

    [Authored] Picture m_currency = null!;
    [Authored] ScoutItemButton m_one = null!, m_ten = null!;
    int m_rarestIndex;
    bool m_hasLeft;

    static AppSceneScoutMain Screen => AppSceneScoutMain.Instance!;

    /// <param name="stage">The stage whose spectators applaud.</param>
    public static void Open(ScoutStage stage)
    {
        var list = UIDialogManager.CreateContent<ScoutResultDialog>(Path, Tag);
        list.ShowCards();
        UnseenDraw.Forget();
        var dialog = UIDialogManager.Open(UIDialog.Icon.None, Sc_Dialog_Title05.Text(), list,
            UIDialog.Button.S_Po, [new(SysString.OK, list.Leave)]);
        dialog.FinishIn += () => list.Run(list.CelebrateAndGuide(stage));
        list.OfferNextDraw(dialog);
    }

    void Leave(UIDialog dialog)
    {
        m_hasLeft = true;
        if (!SysUser.TutorialClear) TutorialMainManager.Instance?.OffFilter();
        dialog.Out(static _ => AppSceneScout.Open(Screen.ScoutId));
    }

    void ShowCards()
    {
        var cards = Screen.ScoutResultMCardObject;
        for (int i = 0; i < m_link.Length; i++)
        {
            m_name[i].Text = "";
            if (i < cards.Count) ShowCard(i, cards[i]);
        }
        // A single card stands in the middle, enlarged.
        if (Screen.IsSingle)
        {
            var cardsParent = m_place[0].Parent!;
            cardsParent.Scale = new(SingleCardScale, SingleCardScale, 1);
            cardsParent.Position = new(0, SingleCardOffsetY, 0);
        }
        // Of several equally rare cards the last one counts.
        m_rarestIndex = Enumerable.Range(0, cards.Count).Reverse().MaxBy(i => cards[i].rarity);
        FitToWindow();

        m_overflowNote.Object.Active = Screen.ItemEventInfo.over_flag == 1;
        m_letterNote.Text = "";
        if (ScoutWords.FindGift(ScoutRules.Bonus(Screen.ScoutRow, Screen.ScoutConsumeType)) is { } gift)
            SetLetterLabel(SysString.GetItemName(gift.option_id!.Value), gift.num);
    }

    /// <summary>
    /// Places the cards in two lines, or in upright windows in three, with most cards in the middle one.
    /// </summary>
    protected override void Fit(float width, float height)
    {
        bool isUpright = height > MinUprightHeight;
        for (int i = 0; i < m_place.Length; i++)
            m_place[i].Position = Screen.IsSingle ? default : FindPosition(i, isUpright);
        m_sun.Position = m_place[m_rarestIndex].Position; // rays behind the rarest card
    }

    static Vector3 FindPosition(int cardIndex, bool isUpright)
    {
        if (!isUpright)
        {
            const int cardsPerLine = 5;
            const float wideCardDistance = 178, upperLineY = 134, lowerLineY = -46;
            int columnFromMiddle = cardIndex % cardsPerLine - cardsPerLine / 2;
            return new(columnFromMiddle * wideCardDistance, cardIndex < cardsPerLine ? upperLineY : lowerLineY, 0);
        }
        const float cardDistance = 144, lineDistance = 206, firstLineY = 320;
        int line = cardIndex switch { < 3 => 0, < 7 => 1, _ => 2 }; // three cards, four, and three
        float indexFromMiddle = cardIndex - s_middleIndexes[line];
        return new(indexFromMiddle * cardDistance, firstLineY - line * lineDistance, 0);
    }

    void SetLetterLabel(string itemName, int num) =>
        m_letterNote.Text = Scm_InfoSet01.Text(itemName, num);

    void ShowCard(int cardIndex, ScoutResultCardClass card)
    {
        int id = card.card_id;
        var badges = SysMaster.GetSeasonBadgeList(SysMaster.GetBoostCardObjectList(), id);
        var icon = AppUIManager.CreateInstance<UICardIcon>(SysPath.Card.Prefab.Icon, m_link[cardIndex], Tag);
        icon.Show(id, Tag, isLoadAsync: false);
        icon.EnableNew(card.new_flag);
        icon.EnableSeasonBadge(badges.Count > 0);
        if (badges.Count > 0) icon.SetSeasonBadge(badges, isEffect: false);
        m_name[cardIndex].Text = SysString.GetCharaFirstName(card.chara_id);
        if (SysUser.TutorialClear)
            LongTapHelper.Get(icon.col.Object).OnLongTap += () => StaticDialog.CardDetail_InScoutCard(
                id, seasonBadges: badges);
    }

    IEnumerator CelebrateAndGuide(ScoutStage stage)
    {
        for (var steps = CelebrateCards(stage); steps.MoveNext();) yield return null;
        if (!SysUser.TutorialClear && !m_hasLeft)
            TutorialMainManager.Instance?.InCursor(TutorialMainDef.CursorType.ScoutResult);
    }

    /// <summary>
    /// Lets new cards nod. If a rare card has come, rays open behind it, the seal claps, and then the spectators
    /// applaud.
    /// </summary>
    IEnumerator CelebrateCards(ScoutStage stage)
    {
        m_cards.Play("In", startProgress: 0);
        for (float time = 0; time < LandDuration; time += AppTime.deltaTime) yield return null;
        var cards = Screen.ScoutResultMCardObject;
        for (int i = 0; i < cards.Count; i++)
            if (cards[i].new_flag) Nod(m_link[i]);
        if (cards.Max(static card => card.rarity) < Sys.Rarity.SR) yield break;
        m_party.Play("Open", startProgress: 0); // the rays
        for (float time = 0; time < RaysDuration; time += AppTime.deltaTime) yield return null;
        m_party.Play("Clap", startProgress: 0); // the seal
        AppCueSheetManager.Instance?.getCueSheet(SysSound.TheaterSounds.cueSheetName)?.playSe("seal-claps");
        for (float time = 0; time < ClapDuration; time += AppTime.deltaTime) yield return null;
        stage.LetSpectatorsWave();
        AppCueSheetManager.Instance?.getCueSheet(SysSound.GetScoutSe().cueSheetName)
            ?.playSe(AppSound.GetCueNameScoutSe(ApplauseCue));

        const float nodDegrees = 9;
        static void Nod(SceneObject card) => ObjectTween.Play(card, TweenKind.PunchRotation,
            new Dictionary<string, object> { ["z"] = nodDegrees, ["time"] = 0.7f });
    }

    /// <summary>Offers to draw again, for draws that can be repeated.</summary>
    void OfferNextDraw(UIDialog dialog)
    {
        bool canRepeat = Screen.ScoutType
            is Sys.ScoutType.Friend or Sys.ScoutType.Premium or Sys.ScoutType.Event or Sys.ScoutType.Decision
            && Screen.ScoutConsumeType is Consume.DiamondSingle or Consume.DiamondContinuous or Consume.FreeContinuous
            && SysUser.TutorialClear;
        m_one.Object.Active = m_ten.Object.Active = m_purse.Active = canRepeat;
        if (!canRepeat) return;
        SetUpTicket(m_one, Consume.DiamondSingle);
        SetUpTicket(m_ten, Consume.DiamondContinuous);

        void SetUpTicket(ScoutItemButton ticket, Consume payment)
        {
            if (ScoutPrice.Of(Screen.ScoutRow, payment) is not { } price) return;
            m_currency.Texture = AppResourceManager.Load<Texture>(SysPath.GetItem(price.Item), Tag);
            m_owned.Text = $"{price.Owned:#,0}";
            ticket.SetButton(info: null, price, Tag);
            // A player who is short of pearls can buy some, but posies can't be bought.
            ticket.SetGreyedOut(price is { IsTooHigh: true, IsPearls: false });
            ticket.SetDelegate(_ =>
            {
                if (price.IsPearls) ScoutManager.ConfirmDraw(Screen.ScoutRow,
                    payment, chosenCard: 0, Tag, Draw, OpenShop);
                else Draw();
            });

            void Draw() => dialog.Out(_ => Screen.apiRequest(payment));
            void OpenShop() => dialog.Out(static _ => AppSceneManager.Next(ScreenType.Menu_Shop_Top));
        }
    }
}
