/*
 * Runs the page: Create wires the slots, buttons and dialogs, then onStart opens the page either
 * normally or guided by the tutorial. The pair isn't held here: Deck reads it from SysUser at each
 * use, and a pick is written there before ShowPair redraws the page. Create needs the data of
 * ArbeitUnitSelDataManager, and must itself run before Reset, which restores the pair that Create
 * noted.
 */
namespace Quorel.Features.Work;

/// <summary>The page on which a pair is sent to work: the town's places, and the two chosen cards.</summary>
public sealed class ArbeitUnitSelMain : Component
{
    public const int AreaId = 1;

    [Authored]
    public sealed class Icon
    {
        public UICard m_card = null!;
        public SceneObject m_change = null!;
        public Sprite m_plate = null!;
        public Label m_charaName = null!;
        [Plays("Rest", "Change")] public Animator m_face = null!;
    }

    [Authored] CommonAnimatorObject m_spotList = null!, m_member = null!;
    [Authored] CommonCamScrollView m_list = null!;
    [Authored] Icon[] m_icon = [];
    [Authored] Label m_relation = null!, m_campaign = null!;
    [Authored, Plays("Beat", "Off")] Animator m_heart = null!;
    [Authored] SceneObject m_pop = null!;

    /// <summary>A sprite for each place, lit when the pair has talked there.</summary>
    [Authored] Sprite[] m_talk = [];
    [Authored] CommonButton m_btnSupport = null!, m_btnStart = null!;

    /// <summary>The distance between the sprites that tell where the pair has talked.</summary>
    const float TalkSpacing = 28;

    /// <summary>The seconds for which the text of a campaign is shown.</summary>
    const float CampaignDuration = 4;

    readonly ArbeitUnitSelDialogManager m_dialogManager = new(AppSceneArbeitUnitSel.TagName);
    int m_selectedIdx, m_campaignIndex;
    float m_campaignTime;
    (long? Left, long? Right) m_deckDefault;

    static ArbeitUnitSelData Data => ArbeitUnitSelDataManager.Instance!.Data;
    /// <summary>
    /// Gives two empty slots when there is no work deck, so that callers can index slots 0 and 1.
    /// </summary>
    static long?[] Deck => SysUser.getWorkDeck() ?? new long?[2];

    /// <summary>The character in a slot, or 0 for an empty slot.</summary>
    static int CharaOf(int slot) =>
        SysUser.GetCardObject(Deck[slot] ?? UICard.NoNumber) is { } card
            ? SysMaster.GetCardObject(card.card_id)?.chara_id ?? 0
            : 0;

    public void Create()
    {
        // Picks and Reset address deck number 1, so a user without any work deck gets one first.
        if (SysUser.User.u_deck_workspot is not { Length: > 0 })
            SysUser.User.u_deck_workspot = [new() { deck_no = 1, deck_name = "1" }];
        // Noted before the player can pick a card, as later reads of Deck give the changed pair.
        // An empty slot is kept as null.
        m_deckDefault = (Deck[0], Deck[1]);
        ArbeitUnitSelItemManager.Instance!.CreateSpotList(AreaId, m_list);
        for (int i = 0; i < m_icon.Length; i++)
        {
            // The handlers run after the loop and would all share i, which by then equals
            // m_icon.Length. This copy keeps the slot of each pass.
            int slot = i;
            foreach (var button in (SceneObject[])[m_icon[i].m_card.Object, m_icon[i].m_change])
                AppClickSoundEventClick.Get(button).Click += _ =>
                {
                    // ClickEvent receives only the number of the card, so the slot has to be
                    // remembered until then.
                    m_selectedIdx = slot;
                    m_dialogManager.Member.In(Deck[slot]);
                };
            LongTapHelper.Get(m_icon[i].m_card.Object).OnLongTap = () =>
            {
                if (SysUser.GetCardObject(Deck[slot] ?? UICard.NoNumber) is { } card)
                    StaticDialog.CardDetail_InUserCard(card);
            };
        }
        m_dialogManager.Member.ClickEvent = card =>
        {
            // The card must be in the deck before ShowPair runs, because ShowPair reads the pair
            // from there.
            SysUser.PutIntoUnit(Sys.UnitType.Work, deckNo: 1, m_selectedIdx, card);
            ShowPair();
            m_icon[m_selectedIdx].m_face.Play("Change", startProgress: 0);
        };
        // The slot is read at the press, not now. If it is empty, the dialog gets 0 and keeps the
        // actor who was shown last.
        m_btnSupport.SetDelegate(_ => m_dialogManager.TalkComp.In(AreaId, CharaOf(slot: 0)));
        ShowPair();
    }

    public void onStart(ArbeitUnitSelTutorialSub help)
    {
        bool isNewPlayer = ArbeitUnitSelTutorialMain.IsTutorial();
        bool isGuided = isNewPlayer || AppUser.Instance is { IsOnGuidedTour: true };
        // The text of a campaign would distract a player who is being guided.
        m_pop.Active = !isGuided && Data.CampaignList.Count > 0;
        if (m_pop.Active) m_campaign.Text = Data.CampaignList[0];
        if (isGuided)
        {
            new ArbeitUnitSelTutorialMain(this).onStart(isNewPlayer
                ? ArbeitUnitSelTutorialMain.TutorialType.New
                : ArbeitUnitSelTutorialMain.TutorialType.Review);
            // The tutorial has already set its own action for the start button and brought the
            // page in, so the normal steps below must not run as well.
            return;
        }
        AddBtnStartEvent(() => GoToWork());
        UIIn(() =>
        {
            AppUICollider.UnblockTouches();
            help.In();
        });
    }

    public void AddBtnStartEvent(Action action) => m_btnStart.SetDelegate(_ => action());

    /// <summary>
    /// Only the member panel gets the callback, so that it runs once although two panels move.
    /// </summary>
    public void UIIn(Action? finish)
    {
        m_spotList.In(finishDel: null, thenAllowsTouches: true);
        m_member.In(finish, thenAllowsTouches: true);
    }

    public void UIOut(Action? finish)
    {
        AppUICollider.BlockTouches();
        m_spotList.Out(finishDel: null, thenAllowsTouches: true);
        m_member.Out(finish, thenAllowsTouches: true);
    }

    /// <summary>Restores the pair from before the page was opened, as no shift has begun.</summary>
    public void Reset() =>
        SysUser.SetUnitArray(Sys.UnitType.Work, deckNo: 1, [m_deckDefault.Left, m_deckDefault.Right]);

    /// <summary>Tells the server which pair was chosen, then opens the shift.</summary>
    public void GoToWork(Action? beforeStart = null)
    {
        // Blocks touches before the request, so that a second press can't send the pair again
        // while the answer is awaited.
        AppUICollider.BlockTouches();
        long[] pair = [Deck[0] ?? 0, Deck[1] ?? 0];
        ArbeitUnitSelManager.Instance!.ConnectArbeitStart(pair, () =>
        {
            // Runs after the server has accepted the pair but before the next page opens. The
            // tutorial uses this moment to remove its filter and move on to its next step.
            beforeStart?.Invoke();
            AppSceneArbeit.Open(AreaId, pair);
        });
    }

    void ShowPair()
    {
        int[] charaIds = [CharaOf(slot: 0), CharaOf(slot: 1)];
        for (int i = 0; i < m_icon.Length; i++)
        {
            m_icon[i].m_card.Init(Deck[i], AppSceneArbeitUnitSel.TagName, Sys.UnitType.Work, showsBadgeEffect: false);
            m_icon[i].m_plate.Object.Active = charaIds[i] > 0;
            m_icon[i].m_charaName.Text = charaIds[i] > 0 ? SysString.GetCharaFullName(charaIds[i]) : "";
        }
        m_relation.Text = Data.GetRelationText(charaIds[0], charaIds[1]);
        m_relation.Object.GetOrAdd<LetterByLetter>().Play();
        // Hands over the new pair and refills the rows, whose marks depend on it.
        ArbeitUnitSelItemManager.Instance!.Change(charaIds);
        bool isPairComplete = Array.TrueForAll(charaIds, static id => id > 0);
        var places = Data.GetSpotList(AreaId);
        for (int i = 0; i < m_talk.Length; i++)
        {
            // Sprite i stands for place i. An incomplete pair can't have talked anywhere, so it
            // hides them all, and the check below then keeps places[i] within range.
            m_talk[i].Object.Active = isPairComplete && i < places.Count;
            if (!m_talk[i].Object.Active) continue;
            bool isHeard = ArbeitUnitSelData.IsClearPair(AreaId, places[i].spotId, charaIds[0], charaIds[1]);
            const float unheardAlpha = 0.25f;
            m_talk[i].Alpha = isHeard ? 1 : unheardAlpha;
            // Centres the row of sprites on 0: three places give -28, 0 and 28, four give -42,
            // -14, 14 and 42. Dividing by 2f keeps the half that an even count needs.
            float x = (i - (places.Count - 1) / 2f) * TalkSpacing;
            m_talk[i].Object.Position = m_talk[i].Object.Position with { X = x };
        }
        m_heart.Play(isPairComplete ? "Beat" : "Off", startProgress: 0);
        if (isPairComplete) m_btnStart.Enable();
        else m_btnStart.Disable();
    }

    protected override void Tick(float step)
    {
        // The conditions are checked from left to right, so the time grows only while the text is
        // visible and there are at least two texts to alternate.
        if (!m_pop.Active || Data.CampaignList.Count < 2 || (m_campaignTime += step) < CampaignDuration) return;
        m_campaignTime = 0;
        // Goes back to the first text after the last: with three texts the index runs 0, 1, 2, 0.
        m_campaignIndex = (m_campaignIndex + 1) % Data.CampaignList.Count;
        m_campaign.Text = Data.CampaignList[m_campaignIndex];
    }
}
